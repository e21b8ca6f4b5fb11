export const milliseconds = (work: () => unknown): number => {
  const start = performance.now();
  work();
  return performance.now() - start;
};

export const median = (figures: readonly number[]): number =>
  [...figures].sort((a, b) => a - b)[Math.floor(figures.length / 2)] ?? 0;

/** Of times of the processor: other work on the machine never makes them shorter. */
export const least = (figures: readonly number[]) => Math.min(...figures);

/** The mean of the quicker half: steadier than a median where single figures differ much. */
export const quickerHalf = (figures: readonly number[]) => {
  const quicker = [...figures].sort((a, b) => a - b).slice(0, Math.ceil(figures.length / 2));
  return quicker.reduce((total, figure) => total + figure, 0) / quicker.length;
};

export const most = (figures: readonly number[]) => Math.max(...figures);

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

type Measure<Name extends string> = (round: number) => Promise<Record<Name, number>>;

/** Two measurements take turns, so that a busy moment of the machine hits both. */
export const compare = async <Name extends string>(
  rounds: number,
  ...measures: [own: Measure<Name>, other: Measure<Name>]
) => {
  const sides = measures.map((measure) => ({ measure, results: [] as Record<Name, number>[] }));
  for (let round = 0; round < rounds; round += 1)
    for (const { measure, results } of sides) results.push(await measure(round));
  /** One of the figures, over all rounds of each side. */
  return (name: Name, combine: (figures: number[]) => number = median) =>
    sides.map(({ results }) => combine(results.map((result) => result[name]))) as [number, number];
};

/** For two pages that mostly wait: twice the rounds in the same time, and what else the machine does hits both alike. */
export const compareAtOnce = <Name extends string>(
  rounds: number,
  own: Measure<Name>,
  other: Measure<Name>,
) => {
  let both: [own: Record<Name, number>, other: Record<Name, number>];
  return compare(
    rounds,
    async (round) => {
      both = await Promise.all([own(round), other(round)]);
      return both[0];
    },
    async () => both[1],
  );
};
