interface UserAgentData {
  getHighEntropyValues(hints: string[]): Promise<{ model?: string }>
}

/** The phone's model, or as much of it as the browser tells. */
export async function deviceModel(): Promise<string> {
  const data = (navigator as { userAgentData?: UserAgentData }).userAgentData
  const told = await data?.getHighEntropyValues(['model']).catch(() => undefined)
  // "Mozilla/5.0 (Linux; Android 14; Pixel 8 Build/…)" or "Mozilla/5.0 (iPhone; CPU …)"
  const named = /Android[^;]*; ([^;)]+?)(?: Build|[;)])|(iPhone|iPad)/.exec(navigator.userAgent)
  return told?.model || named?.[1] || named?.[2] || navigator.platform
}

export function deviceType(): 'phone' | 'pad' | 'pc' {
  const agent = navigator.userAgent
  if (/iPad|Tablet|Android(?!.*Mobile)/.test(agent)) return 'pad'
  return /Mobi|iPhone|Android/.test(agent) ? 'phone' : 'pc'
}

/** What a sign-in says of the device, so that the user knows it again. */
export const thisDevice = async () => ({ equipment: await deviceModel(), type: deviceType() })

export const isAndroid = () => navigator.userAgent.includes('Android')

export const isIos = () => /iPhone|iPad|iPod/.test(navigator.userAgent)
