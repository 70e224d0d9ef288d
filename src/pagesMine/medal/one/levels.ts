import type { Code } from '@/services/records'
import diamond from '@/pagesMine/medal/assets/medal/medal_level_97671001.png'
import gold from '@/pagesMine/medal/assets/medal/medal_level_97671002.png'
import silver from '@/pagesMine/medal/assets/medal/medal_level_97671003.png'
import bronze from '@/pagesMine/medal/assets/medal/medal_level_97671004.png'

const badges: Record<Code, string> = { 97671001: diamond, 97671002: gold, 97671003: silver, 97671004: bronze }

/** The badge of a medal's level; none where it has no level, or one that the app does not know. */
export const levelBadge = (level: Code | undefined): string | undefined => badges[level ?? '']
