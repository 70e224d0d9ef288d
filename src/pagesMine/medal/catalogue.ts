import type { BigCategory, MedalRecord, MyMedalPageRecord, SmallCategory } from '@/services/api/medals'

/** A medal among others, and whether it is the reader's own. */
export type Shelved = MedalRecord & { isOwnMed?: boolean }

type Shelf = Omit<SmallCategory, 'medalList'> & { medalList: Shelved[] }
export type Category = Omit<BigCategory, 'smallCategorys'> & { smallCategorys: Shelf[] }

/** All that can be earned, by category, without the shelves on which nothing stands. */
export function catalogueOf({ MyMedalList, MedalByCategoryList }: Pick<MyMedalPageRecord, 'MyMedalList' | 'MedalByCategoryList'>): Category[] {
  const own = new Set(MyMedalList.map(({ id }) => String(id)))
  return MedalByCategoryList.map(({ bigCategory }) => ({
    ...bigCategory,
    smallCategorys: bigCategory.smallCategorys.filter(({ medalList }) => medalList.length).map(({ medalList, ...shelf }) =>
      ({ ...shelf, medalList: medalList.map(medal => ({ ...medal, isOwnMed: own.has(String(medal.id)) })) })),
  }))
}
