/*
 * Shows the saved card or a field for a new one, and lets the parent read the outcome through a
 * ref. The customer is requested on mount, while one already in the store is shown at once. A link
 * in the heading switches between the two views as long as there is a saved card. The parent reads
 * from the handle which view applies, and asks it for a token when a new card is to be used.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { usableCardOf } from '@/models/customer';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CardField } from './cardField/CardField';
import type { CardDetails, CardFieldHandle } from './cardField/kit';

export interface CreditCardInputHandle extends CardFieldHandle {
  /** A new card is being entered. */
  isEditing: boolean;
  /** There is a saved card that one can pay with. */
  isExistingCard: boolean;
  cardDetails?: CardDetails;
}

interface Props {
  ref?: Ref<CreditCardInputHandle>;
  style?: StyleProp<ViewStyle>;
}

/** The card that was paid with before, or the field for another one. */
export const CreditCardInput = ({ ref, style }: Props) => {
  const dispatch = useDispatch();
  const { blue } = useTheme().colors;
  const customer = useSelector(myUserSelectors.getCustomer);
  const [wasFetched, setWasFetched] = useState(false);
  // Once somebody has chosen to enter a card, a late answer about the saved one does not take the field away.
  const [wantsNewCard, setWantsNewCard] = useState(false);
  const [cardDetails, setCardDetails] = useState<CardDetails>();
  const field = useRef<CardFieldHandle>(null);
  const saved = usableCardOf(customer);
  // Without a usable saved card this is true whatever was chosen, even while the loading line
  // stands in the field's place. Both this and `saved` must stay constants: that lets TypeScript
  // infer below that `saved` exists once this is false.
  const isEditing = wantsNewCard || !saved;

  useEffect(() => {
    dispatch(myUserActions.getCustomer({ alwaysCallback: () => setWasFetched(true) }));
  }, [dispatch]);

  // There is no dependency list, so the handle is built anew with each render and its values keep
  // up with the state.
  useImperativeHandle(ref, () => ({
    isEditing,
    isExistingCard: Boolean(saved),
    cardDetails,
    // With no field mounted, as when the saved card is shown, this gives an empty object instead
    // of failing.
    createToken: async (request) => (await field.current?.createToken(request)) ?? {},
  }));

  const toggle = () => {
    // The field is unmounted or starts afresh with the switch, so details of what was typed before
    // must not stay in the handle.
    setCardDetails(undefined);
    setWantsNewCard(!wantsNewCard);
  };

  const drawBody = () => {
    if (!customer && !wasFetched) {
      return <Text type={TextClass.p3} style={styles.loading}>{`${t('loading')}...`}</Text>;
    }
    if (isEditing) return <CardField ref={field} onCardChange={setCardDetails} />;
    return (
      <Text type={TextClass.p3}>{`${saved.brand?.toUpperCase() ?? ''}: **** **** **** ${saved.last4}`}</Text>
    );
  };

  return (
    <View style={[styles.block, style]}>
      <View style={styles.heading}>
        <Text type={TextClass.p5} isBold>
          {t(isEditing ? 'credit_card_input_edit_title' : 'credit_card_input_view_title')}
        </Text>
        {saved ? (
          <CvnPressableOpacity hitSlop={LARGE_HIT_SLOP} onPress={toggle}>
            <Text type={TextClass.p5} isBold style={{ color: blue }}>
              {isEditing ? `${t('use')} *${saved.last4}` : t('change')}
            </Text>
          </CvnPressableOpacity>
        ) : null}
      </View>
      {drawBody()}
    </View>
  );
};

const styles = StyleSheet.create({
  block: { gap: spacingScale[1] },
  heading: { flexDirection: 'row', justifyContent: 'space-between' },
  loading: { fontStyle: 'italic' },
});
