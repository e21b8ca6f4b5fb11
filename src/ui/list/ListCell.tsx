import { useLayoutEffect, useRef } from 'react';
import {
  type CellRendererProps,
  InteractionManager,
  type LayoutChangeEvent,
  Platform,
  View,
} from 'react-native';
import { getFullWindowHeight } from '@/ui/dimensions';

// Lists draw further rows once the browser is idle, which it never is while somebody scrolls. So by a timer, in turns of
// so many milliseconds.
if (Platform.OS === 'web') InteractionManager.setDeadline(8);

const cells = new WeakMap<object, View>();

/** What a list draws around each row. The toolkit's own can't be asked for its place. */
export const ListCell = <Item extends object>({
  item,
  cellKey,
  index,
  onLayout,
  ...view
}: CellRendererProps<Item>) => {
  const cell = useRef<View>(null);
  useLayoutEffect(() => {
    if (cell.current) cells.set(item, cell.current);
  }, [item]);
  // Under another screen a browser measures no height. The list would take the rows for so low, and lose its place.
  const tellLayout = (event: LayoutChangeEvent) => event.nativeEvent.layout.height > 0 && onLayout?.(event);
  return <View {...view} ref={cell} onLayout={tellLayout} />;
};

const cellOf = (item?: object) => item && cells.get(item);

export const isRowDrawn = (item: object) => Boolean(cellOf(item)?.isConnected);

/** A row of which less shows tells nothing: its first line is cut. */
const FIRST_LINE = 24;

/** Above what covers the lower edge. A list is itself wrong about that in a browser, once rows have moved. */
export const isRowInView = (item?: object, covered = 0) => {
  const { top = 0, bottom = 0 } = cellOf(item)?.getBoundingClientRect?.() ?? {};
  return bottom > 0 && top + FIRST_LINE < getFullWindowHeight() - covered;
};
