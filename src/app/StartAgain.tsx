/*
 * Draws a page of its own with a reason and a restart button, for when the rest of the app can't
 * go on. The theme is picked from the colour scheme alone and handed down through its own
 * provider. Once mounted, the page clears away whatever still covers it.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { dropCover } from '@/base/device/cover';
import { ThemeOption } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { hideBootSplash } from '@/runtime/bootSplash';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { THEMES } from '@/ui/theme/themes';
import { useColorScheme } from '@/ui/theme/useColorScheme';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { RestartButton } from './RestartButton';

/** Stands alone: neither the store nor anything that it holds can be counted on here. */
export const StartAgain = ({
  reason = t('generic_error_title'),
  action,
}: {
  reason?: string;
  action?: string;
}) => {
  const theme = THEMES[useColorScheme() === 'dark' ? ThemeOption.DARK : ThemeOption.LIGHT];
  // Runs once, after the page is mounted. The launch screen or the welcome cover may still be up
  // then, and the restart button would stay hidden beneath it.
  useEffect(() => {
    hideBootSplash();
    dropCover();
  }, []);
  return (
    <ThemeProvider theme={theme}>
      <View role="alert" style={[styles.page, { backgroundColor: theme.colors.primaryBackground }]}>
        <Text type={TextClass.h5} style={styles.reason}>
          {reason}
        </Text>
        <RestartButton title={action} />
      </View>
    </ThemeProvider>
  );
};

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacingScale.standard,
    padding: spacingScale.large,
  },
  reason: { textAlign: 'center' },
});
