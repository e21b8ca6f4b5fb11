import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { TINT_FADE, type TintProps } from './tintProps';

const { delay, duration } = TINT_FADE;
const TIME = delay + duration;
/** Shortly before an animation ends by itself, a browser draws frame after frame. So it is ended long before that. */
const WHOLE_TIME = 100 * TIME;
/** To end one costs a frame as well, unless the next fade replaces it. That comes soon where a message is read at once. */
const TIME_UNTIL_READ = 1500;

/** A transition would have to be drawn clear first, and would tell the page of its every stage. */
export const Tint = ({ isOn, style }: TintProps) => {
  const layer = useRef<View & Partial<Element>>(null);
  useLayoutEffect(() => {
    const [from, to] = isOn ? [0, 1] : [1, 0];
    const fade = {
      opacity: [from, from, to, to],
      // The delay is part of the fade: while a browser waits for one to begin, it draws frame after frame too.
      offset: [0, delay / WHOLE_TIME, TIME / WHOLE_TIME, 1],
      easing: ['linear', 'ease', 'linear'],
    };
    const animation = layer.current?.animate?.(fade, WHOLE_TIME);
    const end = () => animation?.cancel();
    // A busy browser begins late.
    const timer = setTimeout(end, isOn ? TIME_UNTIL_READ : TIME + 100);
    return () => {
      clearTimeout(timer);
      end();
    };
  }, [isOn]);
  return <View ref={layer} style={[style, styles.layer, { opacity: isOn ? 1 : 0 }]} />;
};

// Where a fade would make and remove the layer, the whole page would be painted anew for each.
const styles = StyleSheet.create({ layer: { willChange: 'opacity' } as ViewStyle });
