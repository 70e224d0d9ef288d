import antfu from '@antfu/eslint-config'

export default antfu({
  typescript: true,
  vue: {
    files: ['**/*.vue', '**/*.nvue'],
    overrides: {
      'vue/singleline-html-element-content-newline': 'off',
      'vue/max-attributes-per-line': 'off',
      // Every address passes the one place that judges it.
      'vue/no-restricted-html-elements': ['error', { element: 'web-view', message: 'Use <web-frame>.' }],
      'vue/no-v-text-v-html-on-component': ['error', { allow: ['view'] }],
    },
  },
  rules: {
    'node/prefer-global/process': 'off',
    'no-console': 'off',
    // The type-check knows more names.
    'no-undef': 'off',
    'ts/no-use-before-define': ['error', { functions: false, variables: false }],
  },
  ignores: ['src/static/**', '**/*.md'],
}, {
  // What a file says of itself stays at its top, and does not move with the import below it.
  settings: { perfectionist: { partitionByComment: { block: '^\\*' } } },
}, {
  files: ['src/components/web-frame/web-frame.vue'],
  rules: { 'vue/no-restricted-html-elements': 'off' },
})
