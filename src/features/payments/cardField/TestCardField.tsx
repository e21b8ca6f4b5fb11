/*
 * Draws three plain inputs for number, expiry and code and offers the same handle as the
 * provider's field. Each keystroke is tidied before it is stored, completeness is worked out from
 * the stored text on each render, and the parent hears of it through an effect. The entered number
 * leaves only as the last four digits inside a made-up token.
 */
import { useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { KeyboardType, TextInput } from '@/ui/input/TextInput';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { CARD_FIELD_HEIGHT, type CardFieldProps } from './kit';
import { IS_VALID, isComplete, type TestCard, TIDY, tokenFor } from './testCard';

/** Stands in for the payment provider's field in builds that have no key for it. The number stays in here. */
export const TestCardField = ({ ref, onCardChange }: CardFieldProps) => {
  const styles = useStyles(getStyles);
  // Holds the text as it is shown, with its spaces and slash, so the checks must cope with those.
  const [card, setCard] = useState<TestCard>({ number: '', expiry: '', code: '' });
  const [focused, setFocused] = useState<keyof TestCard>();
  const complete = isComplete(card);

  // Reports once on mounting and then when completeness changes. A callback that is new on each
  // render would make this run each time, so the parent should pass a stable one.
  useEffect(() => onCardChange({ complete }), [complete, onCardChange]);
  // Renewed on each render so that createToken reads the card as it now stands. An incomplete card
  // resolves with an error and does not reject.
  useImperativeHandle(ref, () => ({
    createToken: async () =>
      complete
        ? { token: { id: tokenFor(card) } }
        : { error: { code: 'incomplete', message: t('credit_card_payment_card_validation_error_desc') } },
  }));

  const drawField = (name: keyof TestCard, label: StringKey) => {
    // An empty field or the one being typed in is not marked: "12/2" turns red only once the focus
    // has left it.
    const isWrong = card[name] !== '' && focused !== name && !IS_VALID[name](card[name]);
    return (
      <TextInput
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
  };

  return (
    <View>
      <View style={styles.box}>
        {drawField('number', 'credit_card_number')}
        <View style={styles.rest}>
          {drawField('expiry', 'credit_card_expiry')}
          {drawField('code', 'credit_card_code')}
        </View>
      </View>
      <Text type={TextClass.p6} style={styles.hint}>
        {t('credit_card_test_hint')}
      </Text>
    </View>
  );
};

/**
 * The keys number, expiry and code must match those of the card, since each input picks its style
 * by its field's name.
 */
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
  rest: { flexDirection: 'row' as const, gap: spacingScale[2] },
  expiry: { width: 60 },
  code: { width: 42 },
  wrong: { color: colors.red },
  hint: { marginTop: spacingScale[1], color: colors.placeholder },
});
