/*
 * Lints the project in three parts: the usual presets for TypeScript and Vue, the layout of the
 * code, and a rule for each layer that keeps imports running downwards. The exported list is read
 * in order, and where two entries set the same rule for a file, the later one wins.
 */
import stylistic from '@stylistic/eslint-plugin'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** From the top down: a layer imports only from those after it. */
const layers = ['components', 'navigation', 'widgets', 'forms', 'elements', 'social', 'factories', 'filters', 'services', 'platform']

/**
 * The top layer may import from all others and gets no rule. As the first layer is cut off, i
 * counts the layers above minus one: for "widgets" i is 1, so "components" and "navigation" are
 * barred, whether by "@/navigation/…" or "../components/…". Paths that start with "./" don't
 * match. Tests are exempt.
 */
const importsRunDown = layers.slice(1).map((layer, i) => ({
  files: [`src/${layer}/**`],
  ignores: ['**/*.test.ts'],
  rules: {
    'no-restricted-imports': ['error', {
      patterns: [{
        regex: `^(@/|(\\.\\./)+)(${layers.slice(0, i + 1).join('|')})/`,
        message: `${layer}/ stands below it: see docs/architecture.md.`,
      }],
    }],
  },
}))

/** How the code is laid out: `npx eslint . --fix` applies it. */
const layout = [
  stylistic.configs.customize({ braceStyle: '1tbs', jsx: false }),
  {
    rules: {
      '@stylistic/list-style': 'off',
      '@stylistic/max-len': ['error', { code: 140, ignoreUrls: true, ignoreRegExpLiterals: true }],
      '@stylistic/multiline-ternary': 'off',
      '@stylistic/max-statements-per-line': ['error', { max: 2 }],
      '@stylistic/operator-linebreak': ['error', 'before', { overrides: { '=': 'after' } }],
    },
  },
]

/**
 * The order carries meaning: own rules come after the presets they soften, and tests are freed
 * from the line limit after it is set. An entry with nothing but "ignores" applies to the whole
 * run. In Vue files, the Vue parser hands the scripts on to the TypeScript parser.
 */
export default ts.config(
  { ignores: ['dist/', 'node_modules/', '.cache/'] },
  ...ts.configs.strict,
  ...vue.configs['flat/recommended'],
  ...layout,
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      '@typescript-eslint/no-non-null-assertion': 'off',
      '@typescript-eslint/no-invalid-void-type': 'off',
      '@typescript-eslint/no-extraneous-class': 'off',
      'no-undef': 'off',
      'vue/no-v-html': 'error',
      // A component may write into the record that it was given, never replace it.
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      'vue/require-default-prop': 'off',
      'vue/max-attributes-per-line': ['warn', { singleline: 3 }],
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/prefer-true-attribute-shorthand': 'error',
      'vue/multi-word-component-names': 'off',
      'max-lines': ['error', { max: 400, skipBlankLines: true, skipComments: true }],
    },
  },
  { files: ['**/*.test.ts'], rules: { 'max-lines': 'off' } },
  ...importsRunDown,
)
