/**
 * Records by key, each made when it is first asked for: the first screen shows few of those that are kept. To everybody
 * this is a plain record, in which those that can't be read are missing.
 */
export const lateRecords = <Kept extends object>(
  keys: readonly string[],
  read: (key: string) => Kept | undefined,
): Record<string, Kept> => {
  const unread = new Set<string | symbol>(keys);
  // With all keys from the beginning, so that they keep their order.
  const records: Record<string, Kept | undefined> = Object.fromEntries(keys.map((key) => [key, undefined]));

  const settle = (key: string | symbol) => {
    if (typeof key !== 'string' || !unread.delete(key)) return;
    records[key] = read(key);
    if (!records[key]) delete records[key];
  };
  return new Proxy(records as Record<string, Kept>, {
    get(target, key) {
      settle(key);
      return Reflect.get(target, key);
    },
    has(target, key) {
      settle(key);
      return Reflect.has(target, key);
    },
    getOwnPropertyDescriptor(target, key) {
      settle(key);
      return Reflect.getOwnPropertyDescriptor(target, key);
    },
    ownKeys(target) {
      unread.forEach(settle);
      return Reflect.ownKeys(target);
    },
  });
};
