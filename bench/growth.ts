/** What the processor did for it, also while other work held it up. */
const processorTime = (work: () => unknown): number => {
  const start = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(start);
  return user + system;
};

/** Many, as the processor may also clear up memory meanwhile. */
const RUNS = 20;

/**
 * How much more there is to do for eight times as much, each at its quickest: about 8 times where the work grows in
 * proportion, 64 where it grows with the square. Unlike a limit in milliseconds, that is the same on every machine.
 */
export const growth = (work: (size: number) => unknown, size: number): number => {
  work(size);
  // A phone's script engine does not tell; there it is enough that the work gets done.
  if (!process.cpuUsage) return 1;
  const less: number[] = [];
  const more: number[] = [];
  // In turns, so that a busy moment hits both. Never the same size twice: what was read before may be remembered.
  for (let run = 1; run <= RUNS; run += 1) {
    less.push(processorTime(() => work(size + 16 * run)));
    more.push(processorTime(() => work(8 * size + 16 * run)));
  }
  return Math.min(...more) / Math.min(...less);
};
