/**
 * Which rows the list may hold still when its rows change. An answer takes a whole conversation to the end of
 * the chat, and a list that held on to one of those would take the reader along. So it is those that go the way
 * of most rows in view; of two such ways, the shorter one.
 */
export const anchorsFor = (inView: readonly string[], before: readonly string[], now: readonly string[]) => {
  const shiftOf = (key: string) => now.lastIndexOf(key) - before.lastIndexOf(key);
  const shifts = inView.filter((key) => before.includes(key) && now.includes(key)).map(shiftOf);
  const votesFor = (shift: number) => shifts.filter((one) => one === shift).length;
  const [usual] = [...shifts].sort((a, b) => votesFor(b) - votesFor(a) || Math.abs(a) - Math.abs(b));
  return (key: string) => usual === undefined || shiftOf(key) === usual;
};
