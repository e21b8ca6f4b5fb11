import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { restartApp } from '@/base/device/updates';
import { ThemeOption } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { hideBootSplash } from '@/runtime/bootSplash';
import { Button } from '@/ui/button/Button';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { THEMES } from '@/ui/theme/themes';
import { useColorScheme } from '@/ui/theme/useColorScheme';
import { ThemeProvider } from '@/ui/theme/useTheme';

/** Stands alone: neither the store nor anything that it holds can be counted on here. */
export const StartAgain = () => {
  const theme = THEMES[useColorScheme() === 'dark' ? ThemeOption.DARK : ThemeOption.LIGHT];
  useEffect(() => {
    hideBootSplash();
  }, []);
  return (
    <ThemeProvider theme={theme}>
      <View role="alert" style={[styles.page, { backgroundColor: theme.colors.primaryBackground }]}>
        <Text type={TextClass.h5}>{t('generic_error_title')}</Text>
        <Button title={t('update_restart_app')} onPress={restartApp} />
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
});
