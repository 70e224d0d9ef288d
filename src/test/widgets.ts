import type { Component } from 'vue'
import { config } from '@vue/test-utils'

// Templates find the shared widgets by their tags. Tests that mount components import this; it loads all of them.
for (const [path, widget] of Object.entries(import.meta.glob<Component>('../components/*/*.vue', { eager: true, import: 'default' }))) {
  const [folder, file] = path.split('/').slice(-2)
  if (file === `${folder}.vue`)
    config.global.components[folder] = widget
}
