// What every engine of the app has beyond the language's version in tsconfig.json. Phones have no `toSorted`.
interface LaterListMethods<T> {
  findLast<S extends T>(isMeant: (value: T, index: number, list: readonly T[]) => value is S): S | undefined;
  findLast(isMeant: (value: T, index: number, list: readonly T[]) => unknown): T | undefined;
  findLastIndex(isMeant: (value: T, index: number, list: readonly T[]) => unknown): number;
  toReversed(): T[];
  toSpliced(start: number, deleteCount: number, ...added: T[]): T[];
  toSpliced(start: number, deleteCount?: number): T[];
}

interface Array<T> extends LaterListMethods<T> {}
interface ReadonlyArray<T> extends LaterListMethods<T> {}
