import { open } from '@/services/navigation'

interface Shown { id: string | number, type: 'buyCar' | 'driveCar', title?: string, src?: string, seriesName?: string, seriesId?: string | number }

/** A poster of the vehicle that was bought or driven. */
export const sharePoster = (data: Shown) => open('/pagesIndex/plcard-h5/plcard-h5', { data })
