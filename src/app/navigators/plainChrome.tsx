import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import type { DrawerContentComponentProps } from '@react-navigation/drawer';
import { CommonActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { CvnNavOptions } from '@/navigation/options';
import { MainNavigationService } from '@/navigation/service';
import { useInsets } from '@/ui/hooks/useInsets';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { screenName } from './screenName';

interface HeaderProps {
  route?: object;
  title?: string | null;
  showLeft?: boolean;
  showRight?: boolean;
}

export const getPropsFromNavOptions = (options?: CvnNavOptions): HeaderProps => ({
  title: options?.title as string | null | undefined,
  showLeft: (options?.CVnNav__showLeft as boolean | null) ?? true,
  showRight: (options?.CVnNav__showRight as boolean | null) ?? true,
});

export const NavHeader = ({ title, showLeft, showRight }: HeaderProps) => {
  const { colors } = useTheme();
  const { goBack } = useNavigation();
  return (
    <View style={[styles.bar, { paddingTop: useInsets().top, backgroundColor: colors.primaryBackground }]}>
      <View style={styles.slot}>
        {showLeft && (
          <CvnPressableOpacity testID={TestId.BACK} aria-label={t('back')} onPress={goBack}>
            <Text type={TextClass.p3}>{t('back')}</Text>
          </CvnPressableOpacity>
        )}
      </View>
      <Text type={TextClass.p3} isBold role="heading">
        {title || 'Corvana'}
      </Text>
      <View style={styles.slot}>
        {showRight && (
          <CvnPressableOpacity
            aria-label={t('tab_settings_title')}
            onPress={MainNavigationService.openDrawer}
          >
            <Text type={TextClass.p3}>{t('tab_settings_title')}</Text>
          </CvnPressableOpacity>
        )}
      </View>
    </View>
  );
};

export const NavTabBar = ({ state, navigation }: BottomTabBarProps) => (
  <View role="tablist" style={styles.bar}>
    {state.routes.slice(0, 5).map((route, index) => (
      <CvnPressableOpacity
        key={route.key}
        role="tab"
        aria-selected={state.index === index}
        onPress={() => navigation.dispatch(CommonActions.navigate(route.name))}
      >
        <Text type={TextClass.p4} isBold={state.index === index}>
          {screenName(route.name)}
        </Text>
      </CvnPressableOpacity>
    ))}
  </View>
);

export const Sidebar = (_: DrawerContentComponentProps) => (
  <View style={styles.menu}>
    <Text type={TextClass.h5}>{t('tab_settings_title')}</Text>
  </View>
);

const styles = StyleSheet.create({
  bar: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacingScale.standard,
  },
  slot: { minWidth: 60 },
  menu: { flex: 1, padding: spacingScale.standard },
});
