/** What the processor did for it, also while other work held it up. */
const processorTime = (work: () => unknown): number => {
  const start = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(start);
  return user + system;
};

/**
 * How much more there is to do for eight times as much, each at its quickest: about 8 times where the work grows in
 * proportion, 64 where it grows with the square. Unlike a limit in milliseconds, that is the same on every machine.
 */
export const growth = (work: (size: number) => unknown, size: number): number => {
  work(size);
  // A phone's script engine does not tell; there it is enough that the work gets done.
  if (!process.cpuUsage) return 1;
  const quickest = (each: number) =>
    // Never the same size twice: what was read before may be remembered.
    Math.min(...Array.from({ length: 5 }, (_, run) => processorTime(() => work(each + 16 * (run + 1)))));
  return quickest(8 * size) / quickest(size);
};
