import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** Stands in place of what could not be fetched, when nothing older is there to be shown. */
export const LoadFailure = ({ onRetry }: { onRetry(): void }) => (
  <View style={styles.block}>
    <Text type={TextClass.p3} role="status">
      {t('list_not_loaded')}
    </Text>
    <Button type={ButtonClass.tertiary} title={t('case_try_again')} onPress={onRetry} />
  </View>
);

const styles = StyleSheet.create({ block: { alignItems: 'center', padding: spacingScale.standard } });
