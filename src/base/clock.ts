import { STORAGE_KEYS, storage } from './storage';

/** The header tells whole seconds. In milliseconds, as is all here. */
const SECOND = 1000;

/** How far the services' clock is ahead of the device's: known to lie between these two. */
let bounds = { least: -Infinity, most: Infinity };
let difference: number | undefined;

const lead = () => difference ?? storage.getInt(STORAGE_KEYS.CLOCK_DIFFERENCE) ?? 0;

/**
 * Now, by the services' clock. Devices' clocks are wrong by seconds or hours, and are set while the app runs: whatever
 * is written into a record, or compared with one, goes by this. What only measures how long something takes goes by
 * `performance.now()`.
 */
export const serviceTime = () => Date.now() + lead();

let told: { time: number; at: number } | undefined;

/**
 * The same, for what is counted down or remembered for a while: however the device's clock is set, it passes evenly.
 * Where it stands still because the device sleeps, the next answer of a service moves it on.
 */
export const steadyTime = () => {
  told ??= { time: serviceTime(), at: performance.now() };
  return told.time + performance.now() - told.at;
};

/** The device's clock was set, or the device has slept. The next answer of a service tells which. */
export const isTimeInDoubt = () => Math.abs(serviceTime() - steadyTime()) > 2 * SECOND;

const clocks = () => ({ date: Date.now(), passed: performance.now() });

/** To be called before a question to a service; what it gives takes the `Date` of the answer. */
export const askTime = () => {
  const asked = clocks();
  return (date: string | null) => hearTime(date, asked);
};

const hearTime = (header: string | null, asked: ReturnType<typeof clocks>) => {
  const written = Date.parse(header ?? '');
  const now = clocks();
  const wasMoved = Math.abs(now.date - asked.date - (now.passed - asked.passed)) > SECOND;
  if (Number.isNaN(written) || wasMoved) return;
  // It was written on the way, so every quick answer narrows it down.
  const heard = { least: written - now.date, most: written + SECOND - asked.date };
  const both = { least: Math.max(bounds.least, heard.least), most: Math.min(bounds.most, heard.most) };
  // Where they contradict each other, it was set in between.
  bounds = both.least <= both.most ? both : heard;
  // Rather a little late than early: a service refuses what belongs to a minute that it has not reached.
  difference = lead() >= bounds.least && lead() <= bounds.most ? lead() : bounds.least;
  told = { time: serviceTime(), at: now.passed };
  const kept = storage.getInt(STORAGE_KEYS.CLOCK_DIFFERENCE) ?? 0;
  if (Math.abs(kept - difference) >= SECOND)
    void storage.setIntAsync(STORAGE_KEYS.CLOCK_DIFFERENCE, difference);
};
