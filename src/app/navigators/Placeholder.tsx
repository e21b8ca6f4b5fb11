import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { screenName } from './screenName';

/** Stands where a screen is still to come. */
export const Placeholder = () => {
  const navigation = useNavigation();
  const { name } = useRoute();
  return (
    <View style={[styles.screen, { backgroundColor: useTheme().colors.primaryBackground }]}>
      <Text type={TextClass.h5} role="heading">
        {screenName(name)}
      </Text>
      {navigation.canGoBack() && (
        <Button type={ButtonClass.secondary} title={t('back')} onPress={navigation.goBack} />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacingScale.standard },
});
