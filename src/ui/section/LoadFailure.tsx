import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { useOnReconnect } from '@/ui/hooks/useOnReconnect';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** Stands in place of what could not be fetched, when nothing older is there. It tries again once the network is back. */
export const LoadFailure = ({ text = t('list_not_loaded'), onRetry }: { text?: string; onRetry(): void }) => {
  useOnReconnect(onRetry);
  return (
    <View style={styles.block}>
      <Text type={TextClass.p3} role="status">
        {text}
      </Text>
      <Button type={ButtonClass.tertiary} title={t('case_try_again')} onPress={onRetry} />
    </View>
  );
};

const styles = StyleSheet.create({ block: { alignItems: 'center', padding: spacingScale.standard } });
