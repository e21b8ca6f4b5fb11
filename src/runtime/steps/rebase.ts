type Fields = Record<string, unknown>;
type Identify = (entry: never) => unknown;

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** As far as a device can keep them: there, an absent field is gone, and a date is its text. */
export const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

const contentOf = (entry: unknown) =>
  JSON.stringify(entry, (name, value) => (name === 'clientGeneratedUuid' ? undefined : value));

/** An entry that comes without such an identifier gets another one each time that it is read. */
export const isUnchanged = (a: unknown, b: unknown) => contentOf(a) === contentOf(b);

/** Both orders in one: what only the second has stands behind whatever it follows there. */
const weave = (first: readonly unknown[], second: readonly unknown[]) => {
  const keys = [...first];
  for (const [place, key] of second.entries()) {
    if (keys.includes(key)) continue;
    let at = place ? keys.indexOf(second[place - 1]) + 1 : 0;
    while (at < keys.length && !second.includes(keys[at])) at += 1;
    keys.splice(at, 0, key);
  }
  return keys;
};

export interface Manner {
  /** What has gone out from here, merged with the work of others, and what its author saw then. */
  attempts?: readonly { value: unknown; to: unknown }[];
  /** What makes an entry of a list the same one after it was changed. */
  identify?: Identify;
  /** Chooses where both sides have changed the same. */
  onClash?(ours: unknown, theirs: unknown): unknown;
}

const byId = ({ identify }: Manner, list: unknown) => {
  const idOf = (identify ?? contentOf) as (entry: unknown) => unknown;
  return new Map(Array.isArray(list) ? list.map((entry) => [idOf(entry), entry]) : []);
};

/** The manner for what `find` gives of a record or list. */
const within = (manner: Manner, find: (whole: unknown) => unknown): Manner => ({
  ...manner,
  attempts: manner.attempts
    ?.map(({ value, to }) => ({ value: find(value), to: find(to) }))
    .filter(({ value }) => value !== undefined),
});

type Entries = Map<unknown, unknown>;

const isReordered = (seen: Entries, made: Entries) => {
  const inOrderOf = (one: Entries) => [...one.keys()].filter((id) => seen.has(id) && made.has(id));
  return !isSame(inOrderOf(seen), inOrderOf(made));
};

const rebaseList = (from: unknown, to: unknown[], now: unknown[], manner: Manner) => {
  const [seen, ours, theirs] = [byId(manner, from), byId(manner, to), byId(manner, now)];
  const [first, second] = isReordered(seen, ours) ? [ours, theirs] : [theirs, ours];
  return weave([...first.keys()], [...second.keys()]).flatMap((id) => {
    const [before, mine, other] = [seen.get(id), ours.get(id), theirs.get(id)];
    if (ours.has(id) && theirs.has(id)) {
      const own = within(manner, (list) => byId(manner, list).get(id));
      const isKnown = seen.has(id) || own.attempts?.some(({ value }) => isUnchanged(value, other));
      return [isKnown && !isUnchanged(before, mine) ? rebase(before, mine, other, own) : other];
    }
    const left = mine ?? other;
    // Who removed it has not seen what was made of it meanwhile.
    return seen.has(id) && isUnchanged(before, left) ? [] : [left];
  });
};

/**
 * Somebody saw `from` and made `to` of it, while others made `now` of it. Gives what holds the work of all: entries
 * that either side has added or removed, and each field as it was changed. Where both have changed the same, ours stands,
 * unless `onClash` says otherwise.
 */
export const rebase = <Value>(seen: Value, to: Value, now: Value, manner: Manner = {}): Value => {
  // Where others hold what was sent from here, they have changed nothing since.
  const arrived = manner.attempts?.findLast(({ value }) => isUnchanged(value, now));
  const from = arrived ? (arrived.to as Value) : seen;
  if (isSame(from, to)) return now;
  if (isSame(from, now) || isSame(to, now)) return to;
  if (isUnchanged(to, now)) return now;
  if (Array.isArray(to) && Array.isArray(now)) return rebaseList(from, to, now, manner) as Value;
  // What has a name, as a choice has, is one thing: half of ours with half of theirs would be neither.
  if (isRecord(from) && isRecord(to) && isRecord(now) && !('name' in to)) {
    const names = Object.keys({ ...now, ...to });
    const fields = names.map((name) => [
      name,
      rebase(
        from[name],
        to[name],
        now[name],
        within(manner, (one) => (isRecord(one) ? one[name] : undefined)),
      ),
    ]);
    return Object.fromEntries(fields) as Value;
  }
  return manner.onClash ? (manner.onClash(to, now) as Value) : to;
};
