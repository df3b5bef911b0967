/** What a verification code is asked for; a code for one purpose serves no other. */
export type CodePurpose =
  | 'register'
  | 'perfectUserInfo'
  | 'mobilelogin'
  | 'forgetPassword'
  | 'changesuper'
  | 'cancelUser'
  | 'changemobile'
