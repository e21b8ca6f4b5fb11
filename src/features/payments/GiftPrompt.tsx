/*
 * Shows a card in which the user picks an amount of Impact, may add a message and switch
 * anonymity, and gives it to somebody. What is entered sits in a kept form under a key made of
 * context and giftee, so it outlives the mounted card. Submitting dispatches the gift and returns;
 * the answer comes later through callbacks, which look up by the same key the card that should
 * hear of it, if there is one. A success or a cancel ends the kept form and has the outer
 * component put a fresh inner one in its place.
 */
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { GIFT_ANONYMITY_TOGGLE, GIFT_CANCEL, GIFT_SUBMIT } from '@/base/analyticsEvents';
import type { ServiceError } from '@/base/apiErrors';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { giftActions, impactSummaryActions } from '@/domain/economy/actions';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { useIsMounted, useSyncedRef } from '@/ui/hooks/refs';
import { Icon, IconType } from '@/ui/icons/Icon';
import { isImpactInputAmountValid } from '@/ui/impact/ImpactValue';
import { boxedField } from '@/ui/input/boxedField';
import { TextInput } from '@/ui/input/TextInput';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { alertOkay, showError, showSuccess } from '@/ui/overlay/failures';
import { usePause } from '@/ui/press/usePause';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { AnonymityFooter } from '@/ui/widgets/AnonymityFooter';
import { AmountStrip } from './AmountStrip';
import { useAmountChoice } from './useAmountChoice';

const DEFAULT_AMOUNTS = [1, 2, 5, 10];

interface Gift {
  amount: number;
  message: string;
  isAnonymous: boolean;
}

export interface GiftPromptProps {
  gifteeIsrl?: AnyIsrl;
  contextIsrl?: AnyIsrl;
  /** The case around what the gift is for; needless where it is for the case itself. */
  itemIsrl?: AnyIsrl;
  title?: string;
  subtitle?: string;
  cancelButtonText?: string;
  defaultImpactGiftAmounts?: readonly number[];
  onCancel?(): void;
  onSuccess?(gift: { amount: number }): void;
  onFailure?(failure: { amount: number; errors: ServiceError[] }): void;
  analyticsLocation?: string;
  children?: ReactNode;
}

/**
 * What a late answer needs of a card: the gift it is about, a way to end it, and the callbacks of
 * whoever shows it now.
 */
interface Card extends Pick<GiftPromptProps, 'onSuccess' | 'onFailure'> {
  /**
   * Compared by identity, not by content, to tell whether two cards are about the same gift.
   */
  gift: Partial<Gift>;
  end(): void;
}

/** Those that are there, by whom and what they are for. */
const cards = new Map<string, RefObject<Card>>();

/**
 * By the time of a late answer, the card may be about the next gift, which has nothing to do with it; or it was put away
 * and opened again for the same one, which must not be paid twice. Gives the card that the answer is for.
 */
const useCardOfGift = (about: string, card: Card) => {
  const latest = useSyncedRef(card);
  const isMounted = useIsMounted();
  useEffect(() => {
    cards.set(about, latest);
    return () => {
      // Two cards for one key can be mounted at once, and the later one overwrites the entry. The
      // earlier one must then not delete it on leaving, hence the comparison.
      if (cards.get(about) === latest) cards.delete(about);
    };
  }, [about, latest]);
  return () => {
    // A mounted card answers for itself, even if a second one with its key has come and gone and
    // taken the map's entry with it. Once unmounted, it looks for a successor under the key.
    const shown = isMounted.current ? latest.current : cards.get(about)?.current;
    // A successor counts if it holds the very gift object that the departed card last had; a fresh
    // form with the same amount does not.
    return shown?.gift === latest.current.gift ? shown : undefined;
  };
};

const GiftForm = ({
  gifteeIsrl,
  contextIsrl,
  itemIsrl = contextIsrl,
  title = t('gift_prompt_title'),
  subtitle = t('gift_prompt_subtitle'),
  cancelButtonText = t('cancel'),
  defaultImpactGiftAmounts = DEFAULT_AMOUNTS,
  onCancel,
  onSuccess,
  onFailure,
  analyticsLocation = 'GiftPrompt',
  children,
  onEnd,
}: GiftPromptProps & { onEnd(): void }) => {
  const dispatch = useDispatch();
  const styles = useStyles(giftPromptStyles);
  const { primaryGradient } = useTheme().colors;
  // Both the kept form and the map of cards use this key. The item is not part of it, so cards
  // that differ in that alone share what was entered.
  const about = `gift ${isrlUtils.toString(contextIsrl)} ${isrlUtils.toString(gifteeIsrl)}`;
  const form = useKeptForm<Gift>(about);
  const choice = useAmountChoice(defaultImpactGiftAmounts, 1, form);
  // The selector runs on each render, but useState keeps its first result. Memberships that load
  // or change later therefore don't flip the switch under the user's hand; they must be in the
  // store before the card mounts.
  const [wasAnonymous] = useState(
    useSelector((state: AppState) =>
      itemSettingSelectors.myItemMembershipIsAnonymous(state, { itemIsrl: isrlUtils.fromAny(itemIsrl) }),
    ),
  );
  // The defaults fill in only what is undefined, so a held false wins over a membership that is
  // anonymous.
  const { message = '', isAnonymous = wasAnonymous } = form.held;
  // A ref and not state, so that a second press sees it at once, before any render.
  const isSubmitting = useRef(false);
  const pause = usePause();
  const findCard = useCardOfGift(about, {
    gift: form.held,
    end: () => pause.begin(onEnd),
    onSuccess,
    onFailure,
  });

  const trackClick = (object: string, properties?: object) =>
    track(object, ANALYTICS_ACTION_EVENTS.CLICKED, {
      source: analyticsLocation,
      context_isrl: isrlUtils.toString(contextIsrl) || null,
      giftee_isrl: isrlUtils.toString(gifteeIsrl) || null,
      cancel_button_text: cancelButtonText,
      ...properties,
    });

  // Sends the chosen amount unless a gift is on its way or the pause after an ended one is on. An
  // invalid amount returns before the flag is set, so the user can correct it and press again.
  const submit = () => {
    if (isSubmitting.current || pause.isOn()) return;
    const { amount } = choice;
    if (amount === undefined || !isImpactInputAmountValid({ amount })) {
      alertOkay(t('gift_amount_validation_error_title'), t('gift_amount_validation_error_desc'));
      return;
    }
    isSubmitting.current = true;
    // Remembered so that the bar is hidden on the panel where it was shown, whichever is the
    // detail panel by then.
    const panel = getDetailPanel();
    dispatch(showProgressBar(panel));
    dispatch(
      giftActions.postGift({
        amount,
        gifteeIsrl,
        contextIsrl,
        message,
        isAnonymous: isAnonymous ?? undefined,
        // With wasFound the balance is left as it is and the notice says more. Otherwise the local
        // balance is lowered without a fetch: 12 less a gift of 5 shows 7.
        successCallback: ({ wasFound }) => {
          // Done whether or not a card is still there, so that one opened later does not start
          // with the gift that was paid.
          form.end();
          if (!wasFound) dispatch(impactSummaryActions.incrementImpactSummaryData(-amount));
          // Looked up once, before end() sets off the replacement of the form, so that both calls
          // reach the same card.
          const card = findCard();
          card?.end();
          card?.onSuccess?.({ amount });
          showSuccess(t('gift_submit_success_title'), wasFound ? t('payment_found') : undefined);
        },
        // The form is not ended here: amount and message stay for another try. An empty error
        // list, or a blank title or text, falls back on the generic words.
        failureCallback: ({ errors }) => {
          findCard()?.onFailure?.({ amount, errors });
          showError(
            errors[0]?.title || t('gift_submit_generic_error_title'),
            errors[0]?.desc || t('gift_submit_generic_error_desc'),
          );
        },
        // Without this reset a failed gift could not be sent again from the same card.
        alwaysCallback: () => {
          isSubmitting.current = false;
          dispatch(hideProgressBar(panel));
        },
      }),
    );
    // Counted when the gift is sent, so failed ones are included. Of the message only its presence
    // is told, not its words.
    trackClick(GIFT_SUBMIT, { is_anonymous: isAnonymous, has_message: message !== '' });
  };

  return (
    <View>
      <View style={styles.form}>
        <View style={styles.header}>
          <Icon type={IconType.GIFT_WITH_IMPACT_GRADIENT} iconSize={35} strokeWidth={1.5} />
          <View style={styles.titles}>
            <Text type={TextClass.p3} isBold role="heading">
              {title}
            </Text>
            <Text type={TextClass.p3}>{subtitle}</Text>
          </View>
        </View>
        <AmountStrip choice={choice} />
        <TextInput
          aria-label={t('gift_prompt_message_placeholder')}
          placeholder={t('gift_prompt_message_placeholder')}
          value={message}
          onChangeText={(text) => form.hold({ message: text })}
          customStyle={boxedField}
          style={styles.message}
        />
        <PrimarySecondaryCTARow
          secondaryProps={{ title: cancelButtonText }}
          onSecondaryPress={() => {
            // The pause also makes submit ignore presses while it is on. The kept form is ended
            // too, or the cancelled entries would come back with the next card for this key.
            pause.begin(onEnd);
            form.end();
            onCancel?.();
            trackClick(GIFT_CANCEL);
          }}
          primaryProps={{ title: `${t('gift')}!`, gradient: primaryGradient }}
          onPrimaryPress={submit}
        />
      </View>
      <AnonymityFooter
        text={t('gift_prompt_anonymity')}
        defaultAnonymity={isAnonymous ?? false}
        onChange={(next) => {
          form.hold({ isAnonymous: next });
          trackClick(GIFT_ANONYMITY_TOGGLE, { is_anonymous: next });
        }}
        style={styles.anonymityRow}
      />
      {children}
    </View>
  );
};

/** Gives some of the user's Impact to somebody in a case. */
export const GiftPrompt = (props: GiftPromptProps) => {
  // Serves as the key of the form: going from 0 to 1 makes React drop the old form with its state
  // and refs and mount a new one.
  const [ended, setEnded] = useState(0);
  // The card may stay behind others: what was sent must not stand there again, ready to be paid twice.
  return <GiftForm key={ended} {...props} onEnd={() => setEnded(ended + 1)} />;
};

export const giftPromptStyles = ({ colors }: Theme) => ({
  form: { gap: spacingScale[3], paddingHorizontal: spacingScale.standard, paddingBottom: spacingScale[4] },
  header: { flexDirection: 'row' as const, alignItems: 'center' as const, gap: spacingScale[3] },
  titles: { flex: 1 },
  message: { borderRadius: BORDER_RADIUS_DEFAULT, backgroundColor: colors.inputBackground },
  anonymityRow: { backgroundColor: colors.secondaryBackground },
});
