import diff from 'fast-diff';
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

const FLAGS = { [-1]: { removed: true }, 0: {}, 1: { added: true } } as const;

const isRepeated = (part: string, text: string) =>
  part === text.repeat(Math.round(part.length / text.length));

/**
 * On iOS a letter typed before equal letters is reported behind them; the cursor tells where it went in.
 */
const anchorToCursor = (position: number, run: string, newText: string, selection?: TextSelection) => {
  if (!IS_PLATFORM_IOS || !selection || selection.end === position) return position;
  return isRepeated(newText.slice(selection.end, position), run) ? selection.end : position;
};

/** What turns the old text into the new one, in the order of the text, with removed before added runs. */
export const buildPositionsFromDiff = (oldText: string, newText: string, selection?: TextSelection) => {
  let reached = 0;
  const runs = diff(oldText, newText).map(([kind, value]): DiffRun => {
    const position = anchorToCursor(reached, value, newText, selection);
    reached += value.length;
    return { value, count: value.length, ...FLAGS[kind], position };
  });
  const changePositions = runs.filter((run) => run.added || run.removed).map((run) => run.position);
  return { diff: runs, changePositions };
};
