import { NAVIGATOR_ROUTE_NAMES, type RouteName } from './routes';

const { NEW_ITEM_SCREEN, NEW_ITEM_SCREEN_MODAL, NEW_ITEM_SCREEN_TRANSPARENT_MODAL } = NAVIGATOR_ROUTE_NAMES;

/** Where a new message is written. It waits below the cases that are opened over it. */
export const COMPOSERS: RouteName[] = [
  NEW_ITEM_SCREEN,
  NEW_ITEM_SCREEN_MODAL,
  NEW_ITEM_SCREEN_TRANSPARENT_MODAL,
];

export const isComposer = ({ name }: { name: string }) => COMPOSERS.some((composer) => composer === name);
