/*
 * Turns the parameters of the order routes into props for the form. Identifiers travel as strings
 * and are parsed here, while the remaining parameters pass through unchanged. The popup and the
 * screen both call it, so they read a route alike.
 */
import { isrlUtils } from '@/models/isrl';
import type { ItemOrderProps } from './itemOrderProps';

export interface OrderParams
  extends Pick<
    ItemOrderProps,
    'title' | 'chatItems' | 'createNewItem' | 'createNewItemType' | 'onItemCreated' | 'onOrderSuccess'
  > {
  collaboratorIsrlStrs?: readonly string[];
  questionIsrlStr?: string;
  noteIsrlStr?: string;
  itemIsrlStr?: string;
}

declare module '@/navigation/params' {
  interface RouteParams {
    ItemOrderScreen: OrderParams;
    ItemOrderScreenModal: OrderParams;
    ItemOrderModalPopup: OrderParams;
  }
}

/**
 * Missing and empty texts give undefined without reaching the parser.
 */
const read = (text?: string) => (text ? isrlUtils.fromAny(text) : undefined);

/**
 * createNewItem becomes true only if it is undefined; an explicit false stays. A collaborator that
 * reads as undefined turns into [] and flatMap drops it, while a missing list stays undefined and
 * doesn't become an empty one.
 */
export const propsOfRoute = ({
  collaboratorIsrlStrs,
  questionIsrlStr,
  noteIsrlStr,
  itemIsrlStr,
  createNewItem = true,
  ...rest
}: OrderParams = {}): ItemOrderProps => ({
  ...rest,
  createNewItem,
  collaboratorIsrls: collaboratorIsrlStrs?.flatMap((text) => read(text) ?? []),
  questionIsrl: read(questionIsrlStr),
  noteIsrl: read(noteIsrlStr),
  itemIsrl: read(itemIsrlStr),
});
