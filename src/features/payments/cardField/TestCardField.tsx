import { useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { KeyboardType, TextInput } from '@/ui/input/TextInput';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { CARD_FIELD_HEIGHT, type CardFieldProps } from './kit';
import { IS_VALID, isComplete, type TestCard, TIDY, tokenFor } from './testCard';

const FIELDS = [
  ['number', 'credit_card_number'],
  ['expiry', 'credit_card_expiry'],
  ['code', 'credit_card_code'],
] as const;

/** Stands in for the payment provider's field in builds that have no key for it. The number stays in here. */
export const TestCardField = ({ ref, onCardChange }: CardFieldProps) => {
  const styles = useStyles(getStyles);
  const [card, setCard] = useState<TestCard>({ number: '', expiry: '', code: '' });
  const [focused, setFocused] = useState<keyof TestCard>();
  const complete = isComplete(card);

  useEffect(() => onCardChange({ complete }), [complete, onCardChange]);
  useImperativeHandle(ref, () => ({
    createToken: async () =>
      complete
        ? { token: { id: tokenFor(card) } }
        : { error: { code: 'incomplete', message: t('credit_card_payment_card_validation_error_desc') } },
  }));

  return (
    <View>
      <View style={styles.box}>
        {FIELDS.map(([name, label]) => {
          const isWrong = card[name] !== '' && focused !== name && !IS_VALID[name](card[name]);
          return (
            <TextInput
              key={name}
              aria-label={t(label)}
              aria-invalid={isWrong}
              placeholder={t(label)}
              // A browser must not offer anybody's real card here.
              autoComplete="off"
              keyboardType={KeyboardType.NUMBER}
              textType={TextClass.p4}
              value={card[name]}
              onChangeText={(typed) => setCard((before) => ({ ...before, [name]: TIDY[name](typed) }))}
              onFocus={() => setFocused(name)}
              onBlur={() => setFocused(undefined)}
              textStyle={isWrong && styles.wrong}
              style={styles[name]}
            />
          );
        })}
      </View>
      <Text type={TextClass.p6} style={styles.hint}>
        {t('credit_card_test_hint')}
      </Text>
    </View>
  );
};

const getStyles = ({ colors }: Theme) => ({
  box: {
    minHeight: CARD_FIELD_HEIGHT,
    flexDirection: 'row' as const,
    flexWrap: 'wrap' as const,
    alignContent: 'center' as const,
    gap: spacingScale[2],
    paddingHorizontal: spacingScale[3],
    paddingVertical: spacingScale[2],
    borderRadius: BORDER_RADIUS_DEFAULT,
    backgroundColor: colors.inputBackground,
  },
  number: { flexGrow: 1, width: 175 },
  expiry: { width: 60 },
  code: { width: 42 },
  wrong: { color: colors.red },
  hint: { marginTop: spacingScale[1], color: colors.placeholder },
});
