import { useContext, useLayoutEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { NavContext } from '@/navigation/NavContext';
import { isRowDrawn, isRowInView } from './ListCell';

export interface ListScroll extends NativeScrollEvent {
  /** Nobody has scrolled: the list moves by itself when rows come or go above those in view. */
  isOwn?: boolean;
}

interface Row {
  id?: unknown;
}

interface Drawn<Item> {
  /** In the list's own order. */
  given?: readonly Item[];
  rows: readonly Item[];
  keys: readonly string[];
  /** Those that are not in their own place yet. */
  held: readonly Item[];
  changes: number;
  /** So many rows have to be drawn at once for those in view to be among them. */
  reach: number;
}

const NONE: readonly never[] = [];
const NOTHING: Drawn<never> = { rows: NONE, keys: NONE, held: NONE, changes: 0, reach: 0 };

/** The most rows that have kept their order among each other. */
const findSteady = <Item>(rows: readonly Item[], placeOf: (row: Item) => number) => {
  /** By length: where such a sequence can end highest. */
  const ends: Item[] = [];
  const previous = new Map<Item, Item | undefined>();
  for (const row of rows) {
    const length = ends.findLastIndex((end) => placeOf(end) < placeOf(row)) + 1;
    previous.set(row, ends[length - 1]);
    ends[length] = row;
  }
  const steady = new Set<Item>();
  for (let row = ends.at(-1); row; row = previous.get(row)) steady.add(row);
  return steady;
};

const arrange = <Item extends Row>(
  before: Drawn<Item>,
  given: readonly Item[],
  hasOwnOrder: boolean,
  isInView: (row?: Item) => boolean,
): Drawn<Item> => {
  const formerPlaces = new Map(before.rows.map(({ id }, place) => [id, place]));
  const placeOf = ({ id }: Item) => formerPlaces.get(id) ?? Infinity;
  const wasInView = (row: Item) => isInView(before.rows[placeOf(row)]);

  // Of several with one name, only one can be the row that was there.
  const named = new Map(given.map((row) => [row.id, row]));
  const known = given.filter((row) => placeOf(row) < Infinity && named.get(row.id) === row);
  const steady = findSteady(known, placeOf);
  const held = known
    .filter((row) => !hasOwnOrder && !steady.has(row) && wasInView(row))
    .sort((one, other) => placeOf(one) - placeOf(other));
  const rows = given.filter((row) => !held.includes(row));
  for (const row of held) {
    const above = rows.findLastIndex((other) => steady.has(other) && placeOf(other) < placeOf(row));
    rows.splice(above + 1, 0, row);
    steady.add(row);
  }
  // A list goes on to draw the same places, until it learns that its rows have moved.
  const lastDrawn = before.rows.findLastIndex(isRowDrawn);
  return {
    given,
    rows,
    keys: rows.map((row, at) => (steady.has(row) && before.keys[placeOf(row)]) || `${before.changes}-${at}`),
    held,
    changes: before.changes + 1,
    reach: rows.findLastIndex((row, at) => at > lastDrawn && wasInView(row)) + 1,
  };
};

/**
 * Rows in an order, and with keys, by which what is in view keeps its place, whichever rows come up, as cases with news
 * do, or come and go. One that moves past others stays for as long as it is in view. Any other is drawn as a new one:
 * browsers and phones hold on to a row in view, and would follow it.
 *
 * A list that is pulled down takes its own order. So does one under another name, as with other filters, until its first
 * answer, unless somebody has scrolled on meanwhile.
 */
export const useSteadyRows = <Item extends Row>(
  given: readonly Item[] = NONE,
  isPulled = false,
  name?: string,
  isLoading = false,
) => {
  'use no memo';
  const drawn = useRef<Drawn<Item>>(NOTHING);
  const wasPulled = useRef(false);
  const answeredName = useRef(name);
  const [, redraw] = useState({});
  const tabBar = useContext(NavContext)?.tabBarDetails;
  const isInView = (row?: Item) => isRowInView(row, tabBar?.height);
  const hasOwnOrder = () =>
    isPulled || wasPulled.current || (name !== answeredName.current && isInView(drawn.current.rows[0]));
  const now =
    given === drawn.current.given ? drawn.current : arrange(drawn.current, given, hasOwnOrder(), isInView);
  useLayoutEffect(() => {
    drawn.current = now;
    wasPulled.current = isPulled;
  });
  useLayoutEffect(() => {
    if (!isLoading) return;
    return () => {
      answeredName.current = name;
    };
  }, [isLoading, name]);

  const last = useRef({ rows: now.rows, y: 0, height: 0 });
  const follow = (event: NativeSyntheticEvent<NativeScrollEvent>): NativeSyntheticEvent<ListScroll> => {
    const { held, rows } = drawn.current;
    const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
    // Under another screen a list has no height, and nothing in view.
    if (held.length > 0 && layoutMeasurement.height > 0 && !held.some(isInView)) {
      drawn.current = { ...drawn.current, given: undefined, held: NONE };
      redraw({});
    }
    const before = last.current;
    last.current = { rows, y: contentOffset.y, height: contentSize.height };
    const way = contentOffset.y - before.y;
    // A list also moves when it learns how high the rows are that it has not drawn.
    const isOwn = way !== 0 && (rows !== before.rows || way === contentSize.height - before.height);
    return isOwn ? { ...event, nativeEvent: { ...event.nativeEvent, isOwn } } : event;
  };
  return { ...now, follow };
};
