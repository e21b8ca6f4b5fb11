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

/** To be called before a question to a service; what it gives takes the `Date` of the answer. */
export const askTime = () => {
  const askedAt = Date.now();
  return (date: string | null) => hearTime(date, askedAt);
};

const hearTime = (date: string | null, askedAt: number) => {
  const told = Date.parse(date ?? '');
  if (Number.isNaN(told)) return;
  // It was written on the way, so every quick answer narrows it down.
  const heard = { least: told - Date.now(), most: told + SECOND - askedAt };
  // The device's clock was set back meanwhile.
  if (heard.least > heard.most) return;
  const both = { least: Math.max(bounds.least, heard.least), most: Math.min(bounds.most, heard.most) };
  // Where they contradict each other, it was set in between.
  bounds = both.least <= both.most ? both : heard;
  // Rather a little late than early: a service refuses what belongs to a minute that it has not reached.
  difference = lead() >= bounds.least && lead() <= bounds.most ? lead() : bounds.least;
  const kept = storage.getInt(STORAGE_KEYS.CLOCK_DIFFERENCE) ?? 0;
  if (Math.abs(kept - difference) >= SECOND)
    void storage.setIntAsync(STORAGE_KEYS.CLOCK_DIFFERENCE, difference);
};
