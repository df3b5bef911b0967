import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

export default ts.config(
  { ignores: ['dist', 'data', 'node_modules', 'test-results'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      // `{ secret, ...rest }` leaves a field out.
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
      // A page is named by its route, which the links of the whole system use.
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      // Several controls keep the names that the pages have always given them.
      'vue/prop-name-casing': 'off',
      'vue/custom-event-name-casing': 'off',
    },
  },
  prettier,
)
