import { useState } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { landingOf } from './editableListRules';

interface Drag {
  from: number;
  to: number;
  startY: number;
  distance: number;
  height: number;
}

interface Options {
  keys: readonly string[];
  onBegin(): void;
  onEnd(from: number, to: number): void;
}

/** A row starts the drag; from the first move on the list follows the finger, wherever it goes. */
export const useRowDrag = (options: Options) => {
  const latest = useSyncedRef(options);
  const [drag, setDrag, dragRef] = useStateAndRef<Drag | undefined>(undefined);

  const [operations] = useState(() => {
    const heights = new Map<string, number>();
    const heightsInOrder = () => latest.current.keys.map((key) => heights.get(key) ?? 0);
    let isFollowed = false;

    const end = () => {
      const ended = dragRef.current;
      isFollowed = false;
      if (!ended) return;
      latest.current.onEnd(ended.from, ended.to);
      setDrag(undefined);
    };
    const follow = ({ nativeEvent }: GestureResponderEvent) => {
      const now = dragRef.current;
      if (!now) return;
      const distance = nativeEvent.pageY - now.startY;
      setDrag({ ...now, distance, to: landingOf(heightsInOrder(), now.from, distance) });
    };
    const listHandlers: ViewProps = {
      onMoveShouldSetResponderCapture: () => {
        isFollowed = Boolean(dragRef.current);
        return isFollowed;
      },
      onResponderGrant: (event) => {
        follow(event);
        // Keeps a phone's own scrolling from taking the touch.
        return true;
      },
      onResponderMove: follow,
      onResponderTerminationRequest: () => false,
      onResponderRelease: end,
      onResponderTerminate: end,
    };

    return {
      listHandlers,
      setHeight: (key: string, height: number) => void heights.set(key, height),
      begin: (from: number, { nativeEvent }: GestureResponderEvent) => {
        latest.current.onBegin();
        setDrag({
          from,
          to: from,
          startY: nativeEvent.pageY,
          distance: 0,
          height: heightsInOrder()[from] ?? 0,
        });
      },
      /** The row has lost the touch: to the list, or because the finger lifted without a move. */
      letGo: () => {
        if (!isFollowed) end();
      },
    };
  });

  /** How far a row is drawn from its place. */
  const shiftOf = (idx: number) => {
    if (!drag) return 0;
    if (idx === drag.from) return drag.distance;
    if (idx > drag.from && idx <= drag.to) return -drag.height;
    return idx < drag.from && idx >= drag.to ? drag.height : 0;
  };

  return { draggedIdx: drag?.from, shiftOf, ...operations };
};
