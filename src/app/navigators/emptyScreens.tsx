/*
 * Plain screens that fill a place in a navigator: a coloured surface, the app's background,
 * nothing at all, or a splash with a hint. None of them takes props.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * The colour comes from a hook, so this has to be mounted as a component, not called outside of a
 * render.
 */
export const EmptyScreen = () => (
  <View style={{ flex: 1, backgroundColor: useTheme().colors.primaryBackground }} />
);

export const EmptyBackgroundScreen = () => <BackgroundScreen />;

/**
 * Leaves out even the background that the two above draw.
 */
export const NullScreen = () => null;

/** What the right pane shows until something is opened there. */
export const DetailSplashScreen = () => (
  <BackgroundScreen style={styles.fill}>
    <View style={styles.column}>
      <Icon type={IconType.CVN_SYMBOL} iconSize={80} />
      <Text type={TextClass.p3} style={styles.text}>
        {`${t('detail_splash_1')} ${t('detail_splash_2')}`}
      </Text>
    </View>
  </BackgroundScreen>
);

/**
 * The 230 keeps the hint in a narrow column however wide the pane is.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacingScale.standard },
  text: { textAlign: 'center', maxWidth: 230 },
});
