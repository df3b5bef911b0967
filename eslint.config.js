import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import accessibility from 'eslint-plugin-vuejs-accessibility'
import ts from 'typescript-eslint'

/**
 * Keeps a layer from importing what stands on it.
 * @param {string[]} files
 * @param {string[]} layers
 * @param {string} message
 * @returns {import('typescript-eslint').ConfigArray[number]}
 */
const below = (files, layers, message) => ({
  files,
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ group: layers.flatMap((layer) => [`@/${layer}/**`, `**/../${layer}/**`]), message }] },
    ],
  },
})

export default ts.config(
  { ignores: ['dist', 'data', 'node_modules', 'test-results'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    plugins: { 'vuejs-accessibility': accessibility },
    rules: {
      // What can be tapped is a button, or says what it is and can be reached by key: role="link" tabindex="0".
      'vuejs-accessibility/no-static-element-interactions': 'error',
      'vuejs-accessibility/interactive-supports-focus': 'error',
      'vuejs-accessibility/alt-text': 'error',
    },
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
  below(['src/areas/**'], ['pages'], 'Pages import areas, never the other way round.'),
  below(
    ['src/areas/forms/**', 'server/areas/forms/**'],
    ['pages', 'areas/records', 'records'],
    'Records are made of forms, so a form knows no record book.',
  ),
  below(['server/core/**'], ['areas'], 'Areas stand on the core, which knows none of them.'),
  below(
    ['src/components/**'],
    ['areas', 'pages'],
    'A control knows no area: move it into src/areas, or hand it what it needs.',
  ),
  below(
    ['src/platform/**', 'src/service/**'],
    ['areas', 'components', 'pages'],
    'The platform and the client know no part of the screen.',
  ),
  prettier,
)
