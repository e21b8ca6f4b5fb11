import { diffChars } from 'diff';
import { IS_PLATFORM_IOS } from './settings';

/** A piece of text that stayed, came or went. Positions and lengths count 16-bit units, as text fields do. */
export interface DiffRun {
  value: string;
  count: number;
  added?: true;
  removed?: true;
  position: number;
}

export interface TextSelection {
  start: number;
  end: number;
}

type Change = Pick<DiffRun, 'value' | 'added' | 'removed'>;

/** With more edits than this, one text took the place of another, and a finer answer would take seconds. */
const MOST_EDITS = 400;

const isHighSurrogate = (unit: number) => unit >= 0xd800 && unit <= 0xdbff;
const isLowSurrogate = (unit: number) => unit >= 0xdc00 && unit <= 0xdfff;

const commonStart = (a: string, b: string) => {
  let length = 0;
  while (length < a.length && length < b.length && a.charCodeAt(length) === b.charCodeAt(length)) length++;
  return length > 0 && isHighSurrogate(a.charCodeAt(length - 1)) ? length - 1 : length;
};

const commonEnd = (a: string, b: string) => {
  let length = 0;
  while (
    length < a.length &&
    length < b.length &&
    a.charCodeAt(a.length - 1 - length) === b.charCodeAt(b.length - 1 - length)
  )
    length++;
  return length > 0 && isLowSurrogate(a.charCodeAt(a.length - length)) ? length - 1 : length;
};

const compare = (removed: string, added: string): Change[] => {
  const changes = removed && added ? diffChars(removed, added, { maxEditLength: MOST_EDITS }) : undefined;
  return (
    changes?.map((change) => ({
      value: change.value,
      ...(change.added && { added: true }),
      ...(change.removed && { removed: true }),
    })) ?? [
      { value: removed, removed: true },
      { value: added, added: true },
    ]
  );
};

/** People change texts in one place, mostly: only what lies between the common start and end is compared. */
const findChanges = (oldText: string, newText: string): Change[] => {
  const start = commonStart(oldText, newText);
  const [oldRest, newRest] = [oldText.slice(start), newText.slice(start)];
  const end = commonEnd(oldRest, newRest);
  const changes = [
    { value: oldText.slice(0, start) },
    ...compare(oldRest.slice(0, oldRest.length - end), newRest.slice(0, newRest.length - end)),
    { value: oldRest.slice(oldRest.length - end) },
  ];
  return changes.filter((change) => change.value !== '');
};

const isRepeated = (part: string, text: string) =>
  part === text.repeat(Math.round(part.length / text.length));

/** On iOS a letter typed before equal letters is found behind them; the cursor tells where it went in. */
const anchorToCursor = (position: number, run: string, newText: string, selection?: TextSelection) => {
  if (!IS_PLATFORM_IOS || !selection || selection.end === position) return position;
  return isRepeated(newText.slice(selection.end, position), run) ? selection.end : position;
};

/** What turns the old text into the new one, in the order of the text, with removed before added runs. */
export const buildPositionsFromDiff = (oldText: string, newText: string, selection?: TextSelection) => {
  let reached = 0;
  const diff = findChanges(oldText, newText).map((change): DiffRun => {
    const position = anchorToCursor(reached, change.value, newText, selection);
    reached += change.value.length;
    return { ...change, count: change.value.length, position };
  });
  const changePositions = diff.filter((run) => run.added || run.removed).map((run) => run.position);
  return { diff, changePositions };
};
