import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { openURL } from '@/base/platform';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { serverAppVersionData } from '@/runtime/appInfo/selectors';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { Button } from '@/ui/button/Button';
import { CvnSafeAreaView } from '@/ui/card/CvnSafeAreaView';
import { columnStyle } from '@/ui/card/column';
import { useInsets } from '@/ui/hooks/useInsets';
import { ScrollArea } from '@/ui/section/ScrollArea';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { useBlockAndroidHardwareBack } from './useBlockAndroidHardwareBack';

const linesOf = (changeLog?: string[] | null) => (changeLog ?? []).flatMap((entry) => entry.split(/\r?\n/));

/** The only screen there is while the service asks for a newer app. */
export const ForceUpdateScreen = () => {
  useBlockAndroidHardwareBack();
  const { changeLog, url } = useSelector(serverAppVersionData) ?? {};
  const lines = useMemo(() => linesOf(changeLog), [changeLog]);
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { bottom } = useInsets();
  return (
    <BackgroundScreen>
      <CvnSafeAreaView edges={['left', 'right']} style={styles.fill}>
        <ScrollArea style={styles.fill} contentContainerStyle={styles.column}>
          <Text type={TextClass.h4}>{t('forced_update_title')}</Text>
          <Text type={TextClass.p3} enableParsingData>
            {t('forced_update_subtitle')}
          </Text>
          {lines.length > 0 && <Text type={TextClass.p3}>{t('forced_update_new_adds')}</Text>}
          {lines.map((line, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two lines may be the same, and none ever moves
            <View key={index} style={styles.row}>
              <Text type={TextClass.p3}>•</Text>
              <Text type={TextClass.p3} style={styles.line}>
                {line}
              </Text>
            </View>
          ))}
        </ScrollArea>
        <View
          style={[
            styles.panel,
            isDark ? commonStyles.promptDropShadowDarkMode : commonStyles.promptDropShadow,
            {
              backgroundColor: theme.colors.primaryBackground,
              paddingBottom: bottom || spacingScale.standard,
            },
          ]}
        >
          <Button
            title={t('update')}
            onPress={() => {
              if (url) openURL(url);
            }}
            containerStyle={styles.wide}
          />
        </View>
      </CvnSafeAreaView>
    </BackgroundScreen>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { ...columnStyle, padding: spacingScale.standard, gap: spacingScale.small },
  row: { flexDirection: 'row', gap: spacingScale.tiny },
  line: { flex: 1 },
  panel: {
    ...columnStyle,
    padding: spacingScale.standard,
    borderTopLeftRadius: BORDER_RADIUS_MEDIUM,
    borderTopRightRadius: BORDER_RADIUS_MEDIUM,
  },
  wide: { width: '100%' },
});
