import { useLayoutEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { isRowInView } from './ListCell';

export interface ListScroll extends NativeScrollEvent {
  /** Nobody has scrolled: the list moves by itself when rows come or go above those in view. */
  isOwn?: boolean;
}

interface Row {
  id?: unknown;
}

interface Drawn<Item> {
  /** In the list's own order. */
  given: readonly Item[];
  rows: readonly Item[];
  keys: readonly string[];
  changes: number;
  /** So many rows have to be drawn at once for those in view to be among them. */
  reach: number;
}

const NONE: readonly never[] = [];
const NOTHING: Drawn<never> = { given: NONE, rows: NONE, keys: NONE, changes: 0, reach: 0 };

/** In rows: what a list draws beyond those in view, at least. */
const SPARE = 5;

/** `hasOwnOrder`: nothing is held in the place that it had. */
const arrange = <Item extends Row>(
  before: Drawn<Item>,
  given: readonly Item[],
  hasOwnOrder: boolean,
): Drawn<Item> => {
  const formerPlaces = new Map(before.rows.map(({ id }, place) => [id, place]));
  const placeOf = ({ id }: Item) => formerPlaces.get(id) ?? -1;
  const known = given.filter((row) => placeOf(row) >= 0);
  // As when a row is marked, or the next page comes: then none needs to be measured.
  const isCalm =
    known[0] === given[0] &&
    known.every((row, at) => at === 0 || placeOf(row) > placeOf(known[at - 1] as Item));
  const seen = isCalm ? NONE : known.filter((row) => isRowInView(before.rows[placeOf(row)] as Item));
  const inView = [...seen].sort((one, other) => placeOf(one) - placeOf(other));
  const isInView = (row: Item) => inView.includes(row);

  const end = given.findLastIndex(isInView) + 1;
  const among = given.slice(given.findIndex(isInView), end).filter((row) => known.includes(row));
  const isDisturbed = !hasOwnOrder && among.some((row, at) => row !== inView[at]);
  const rows = isDisturbed
    ? [...given.slice(0, end).filter((row) => !isInView(row)), ...inView, ...given.slice(end)]
    : given;

  const start = rows.findIndex(isInView);
  const formerStart = inView[0] ? placeOf(inView[0]) : 0;
  const taken = new Set<string>();
  const keys = rows.map((row, at) => {
    const hasRisen = at < start && placeOf(row) > formerStart;
    const former = hasRisen ? undefined : before.keys[placeOf(row)];
    const key = former && !taken.has(former) ? former : `${before.changes}-${at}`;
    taken.add(key);
    return key;
  });
  const reach = start - formerStart > SPARE ? rows.findLastIndex(isInView) + 1 : 0;
  return { given, rows, keys, changes: before.changes + 1, reach };
};

/**
 * Rows in an order, and with keys, by which what is in view keeps its place, whichever rows rise, come or go. One in view
 * that has risen, as a case with news does, stays until it is out of view. Browsers and phones hold on to a row in view,
 * and follow it wherever it goes: any other that has risen is therefore drawn as a new one, so that they hold on to one
 * that stays.
 */
export const useSteadyRows = <Item extends Row>(given: readonly Item[] = NONE, isPulled = false) => {
  'use no memo';
  const drawn = useRef<Drawn<Item>>(NOTHING);
  const wasPulled = useRef(false);
  /** Until it has moved. */
  const mayMove = useRef(false);
  const offset = useRef(0);
  const now =
    given === drawn.current.given
      ? drawn.current
      : arrange(drawn.current, given, isPulled || wasPulled.current);
  useLayoutEffect(() => {
    if (drawn.current !== now) mayMove.current = true;
    drawn.current = now;
    wasPulled.current = isPulled;
  });
  const markOwn = (event: NativeSyntheticEvent<NativeScrollEvent>): NativeSyntheticEvent<ListScroll> => {
    const { y } = event.nativeEvent.contentOffset;
    const isOwn = mayMove.current;
    if (y !== offset.current) mayMove.current = false;
    offset.current = y;
    return isOwn ? { ...event, nativeEvent: { ...event.nativeEvent, isOwn } } : event;
  };
  return { ...now, markOwn };
};
