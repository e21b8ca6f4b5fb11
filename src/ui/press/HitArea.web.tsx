import { type Insets, StyleSheet, View } from 'react-native';

/** Browsers know no hit slop: a clear layer behind the content, larger than its parent, takes the touches. */
export const HitArea = ({ slop }: { slop: Insets }) => (
  <View
    aria-hidden
    style={[
      styles.area,
      {
        top: -(slop.top ?? 0),
        bottom: -(slop.bottom ?? 0),
        left: -(slop.left ?? 0),
        right: -(slop.right ?? 0),
      },
    ]}
  />
);

const styles = StyleSheet.create({ area: { position: 'absolute' } });
