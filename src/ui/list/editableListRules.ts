import { isNonEmptyString } from '@/base/text';

interface Row {
  text?: string;
  editable?: boolean;
}

/** What a backspace in an empty row does: whether the row goes, and where the cursor stands afterwards. */
export const afterBackspace = (rows: readonly Row[], idx: number): { deletes: boolean; target?: number } => {
  if (idx === 0) return { deletes: rows.length > 1, target: rows[1]?.editable ? 0 : undefined };
  const above = rows[idx - 1];
  const isTheRowToAddWith = idx === rows.length - 1 && isNonEmptyString(above?.text);
  return { deletes: !isTheRowToAddWith, target: above?.editable ? idx - 1 : undefined };
};

export const moved = <Entry>(entries: readonly Entry[], from: number, to: number) => {
  const result = [...entries];
  result.splice(to, 0, ...result.splice(from, 1));
  return result;
};

/** The position at which a row lands that was dragged by `distance`: it passes a neighbour at that one's middle. */
export const landingOf = (heights: readonly number[], from: number, distance: number) => {
  const step = Math.sign(distance);
  let to = from;
  let left = Math.abs(distance);
  for (
    let next = heights[to + step];
    step && next !== undefined && left > next / 2;
    next = heights[to + step]
  ) {
    left -= next;
    to += step;
  }
  return to;
};
