import { config } from '@/services/config'

/** The report's own pictures and music, on the file host. */
export const asset = (file: string) => `${config.fileUrl}/prod-static/nb/${file}`
export const defaultBg = `${config.fileUrl}/test/1.png`
