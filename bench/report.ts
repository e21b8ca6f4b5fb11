const print = (holds: boolean, line: string) => {
  if (!holds) process.exitCode = 1;
  console.log(`${holds ? '✓' : '✗'} ${line}`);
};

const rounded = (value: number) => Number(value.toFixed(value < 10 ? 2 : value < 100 ? 1 : 0));

/** One line for each figure; any that is above its limit fails the run. */
export const report = (what: string, figure: number, limit: number, unit: string) =>
  print(figure <= limit, `${what}: ${rounded(figure)} ${unit} (at most ${rounded(limit)} ${unit})`);

/** With the two times, which tell whether a ratio matters. */
export const reportRatio = (what: string, time: number, against: number, limit: number) =>
  report(`${what} (${rounded(time)} and ${rounded(against)} ms)`, time / against, limit, 'times');

export const reportFault = (group: string, fault: unknown) =>
  print(false, `${group} could not be measured: ${fault instanceof Error ? fault.stack : fault}`);

/** Heads the rows that were measured under these conditions. */
export const reportConditions = (subject: string, conditions = 'no latency, no slowing, code loaded') =>
  console.log(`\n${subject} (${conditions})`);
