/*
 * Chooses the field for entering a card and, for the provider's one, loads it on demand. A shimmer
 * shows while the import and setup run, then the loaded component takes its place and gets the
 * same props. If either step fails, a message with a retry button shows instead.
 */
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { captureException } from '@/base/reports';
import { IS_PROD, STRIPE_API_KEY } from '@/base/settings';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { CARD_FIELD_HEIGHT, type CardFieldProps } from './kit';
import { TestCardField } from './TestCardField';

/**
 * Empty means still loading. The component sits inside an object because React would call a bare
 * function given to the setter as an updater.
 */
type Loading = { Field?: ComponentType<CardFieldProps>; hasFailed?: boolean };

/** The provider's kit is fetched with the first card that somebody wants to enter. */
const LoadedCardField = (props: CardFieldProps) => {
  const [{ Field, hasFailed }, setLoading] = useState<Loading>({});

  useEffect(() => {
    // A failure changes hasFailed and runs the effect again, which must stop here or it would
    // retry without end. The retry button empties the state, which starts a new attempt.
    if (hasFailed) return;
    import('./ProviderCardField')
      .then(({ loadProviderCardField }) => loadProviderCardField())
      .then((loaded) => setLoading({ Field: loaded }))
      .catch((error) => {
        captureException(error, { level: 'warning' });
        setLoading({ hasFailed: true });
      });
  }, [hasFailed]);

  if (Field) return <Field {...props} />;
  if (!hasFailed) return <ShimmerBar style={styles.waiting} />;
  return (
    <View role="alert" style={styles.failure}>
      <Text type={TextClass.p4} style={styles.text}>
        {t('credit_card_unavailable')}
      </Text>
      <Button
        title={t('retry')}
        type={ButtonClass.tertiary}
        textClass={TextClass.p4}
        onPress={() => setLoading({})}
      />
    </View>
  );
};

/** Where a card is entered. A released build never falls back on the test field. */
export const CardField = STRIPE_API_KEY || IS_PROD ? LoadedCardField : TestCardField;

/**
 * The shimmer is as high as the field, so nothing jumps when it is replaced.
 */
const styles = StyleSheet.create({
  waiting: { height: CARD_FIELD_HEIGHT, borderRadius: BORDER_RADIUS_DEFAULT },
  failure: { flexDirection: 'row', alignItems: 'center' },
  text: { flex: 1 },
});
