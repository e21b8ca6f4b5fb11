import MaskedView from '@react-native-masked-view/masked-view';
import { Text as NativeText, StyleSheet, type TextProps, View } from 'react-native';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Gradient } from '@/ui/theme/themes';

/** Letters filled with a gradient: the text is the mask, and a clear copy of it gives the colours their size. */
export const GradientText = ({ colors, style, ...rest }: TextProps & { colors: Gradient }) => (
  <View style={styles.asWideAsText}>
    <MaskedView maskElement={<NativeText {...rest} style={style} />}>
      <View style={gradientStyle(colors)}>
        <NativeText {...rest} style={[style, styles.clear]} />
      </View>
    </MaskedView>
  </View>
);

const styles = StyleSheet.create({
  asWideAsText: { alignItems: 'flex-start' },
  clear: { opacity: 0 },
});
