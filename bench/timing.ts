export const milliseconds = (work: () => unknown): number => {
  const start = performance.now();
  work();
  return performance.now() - start;
};

export const median = (figures: readonly number[]): number =>
  [...figures].sort((a, b) => a - b)[Math.floor(figures.length / 2)] ?? 0;

/**
 * Medians of works that take turns, so that a busy moment of the machine hits all of them. The browser improves
 * what runs often, so the first half doesn't count.
 */
export const inTurns = <Name extends string>(
  rounds: number,
  works: Record<Name, (round: number) => number>,
): Record<Name, number> => {
  const names = Object.keys(works) as Name[];
  const figures = Array.from({ length: rounds }, (_, round) => names.map((name) => works[name](round)));
  return Object.fromEntries(
    names.map((name, column) => [name, median(figures.slice(rounds / 2).map((row) => row[column] ?? 0))]),
  ) as Record<Name, number>;
};
