import { vi } from 'vitest'

// Files share a process, and nothing else: each finds the app's modules as they begin.
vi.resetModules()
vi.useRealTimers()
