/*
 * Asks in two steps whether paid answers helped: first yes or no, then an explanation that may be
 * left out. The stage and the text live in a kept form under the order's own key, and the stage
 * decides title, field and buttons. Submitting tracks the answer, dispatches it and calls onSubmit
 * at once, while the form's end is left to a callback of the request.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  BENEFIT_PROMPT,
  BENEFIT_PROMPT_IS_HELPFUL_STAGE,
  BENEFIT_PROMPT_IS_NOT_HELPFUL_STAGE,
  BENEFIT_PROMPT_SUBMITTED,
} from '@/base/analyticsEvents';
import { ClassId } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { marketActions } from '@/domain/orders/actions';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { createItemIsrl } from '@/models/itemIsrl';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { ExplanationField } from '@/ui/input/ExplanationField';
import { useTypedText } from '@/ui/input/useFieldText';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useOfCase } from './hooks';

const { TRIGGERED, VIEWED } = ANALYTICS_ACTION_EVENTS;

/**
 * The placeholder does double duty: a stage without one is the yes-or-no question, a stage with
 * one shows the text field and the submit and back buttons.
 */
const STAGES = {
  IS_HELPFUL: {
    title: 'benefit_prompt_is_helpful_title',
    placeholder: undefined,
    event: BENEFIT_PROMPT_IS_HELPFUL_STAGE,
  },
  HELPFUL_EXPLANATION: {
    title: 'benefit_prompt_helpful_explanation_title',
    placeholder: 'benefit_prompt_helpful_explanation_input_placeholder',
    event: BENEFIT_PROMPT_IS_HELPFUL_STAGE,
  },
  NOT_HELPFUL_EXPLANATION: {
    title: 'benefit_prompt_not_helpful_explanation_title',
    placeholder: 'benefit_prompt_not_helpful_explanation_input_placeholder',
    event: BENEFIT_PROMPT_IS_NOT_HELPFUL_STAGE,
  },
} as const;
type Stage = keyof typeof STAGES;

interface Props {
  orderIsrl: AnyIsrl;
  topLevelItemId?: string | null;
  /** The answer was handed on. Nobody waits for the service. */
  onSubmit?(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Asks whoever paid for answers whether they helped, and why. */
export const BenefitPrompt = ({ orderIsrl, topLevelItemId, onSubmit, style, children }: Props) => {
  const dispatch = useDispatch();
  const contextIsrl = createItemIsrl(ClassId.ITEM, topLevelItemId ?? undefined);
  const setting = useOfCase(itemSettingSelectors.itemSetting, { contextIsrl });
  const order = isrlUtils.toString(orderIsrl);
  // The order is part of the key, so the drafts of two orders stay apart.
  const form = useKeptForm<{ stage: Stage; explanation: string }>(`benefit ${order}`);
  // The defaults cover a form that holds nothing yet: it starts at the question with no text.
  const { stage = 'IS_HELPFUL', explanation = '' } = form.held;
  // The card stays behind the next one, with what was handed on.
  const [handedOn, setHandedOn] = useState('');
  // True while the field holds text that has not been handed on; after a submit both are equal and
  // it turns false.
  useTypedText(explanation !== handedOn);
  const { title, placeholder } = STAGES[stage];

  // The callback keeps its identity, so the effect below reports the view once per mount, not
  // again whenever the item's setting changes.
  const tell = useStableCallback((object: string, action: string, more?: object) =>
    track(object, action, {
      context_isrl: isrlUtils.toString(contextIsrl),
      item_status: setting?.status,
      item_type: setting?.itemType,
      ...more,
    }),
  );
  useEffect(() => {
    tell(BENEFIT_PROMPT, VIEWED);
  }, [tell]);

  // Returns a handler, so it can be given to a button directly. The event reported is that of the
  // stage being entered, going back included.
  const goTo = (next: Stage) => () => {
    form.hold({ stage: next });
    tell(STAGES[next].event, TRIGGERED);
  };

  const submit = () => {
    // Submit is offered at the two explanation stages only, so anything but the helpful one means
    // no.
    const hasBenefited = stage === 'HELPFUL_EXPLANATION';
    tell(BENEFIT_PROMPT_SUBMITTED, TRIGGERED, { has_benefited: hasBenefited });
    // Trimmed for the service: a text of spaces goes out as an empty explanation, in step with the
    // button, which then reads skip.
    const answer = [order, hasBenefited, explanation.trim()] as const;
    dispatch(marketActions.postBenefitRequestAction(...answer, undefined, undefined, form.end));
    // Keeps the untrimmed text, because it is compared with the field's own; a trimmed copy would
    // differ after a trailing space and count as unsent.
    setHandedOn(explanation);
    onSubmit?.();
  };

  // Skipping and submitting run the same handler; just the title depends on whether there is text.
  const buttons = placeholder
    ? {
        primaryProps: { title: t(explanation.trim() ? 'submit' : 'skip'), onPress: submit },
        secondaryProps: { title: t('back'), onPress: goTo('IS_HELPFUL') },
      }
    : {
        primaryProps: { title: t('yes'), onPress: goTo('HELPFUL_EXPLANATION') },
        secondaryProps: { title: t('no'), onPress: goTo('NOT_HELPFUL_EXPLANATION') },
      };

  return (
    <View style={style}>
      <View style={styles.content}>
        <Text type={TextClass.p3} isBold>
          {t(title)}
        </Text>
        {placeholder && (
          <ExplanationField
            aria-label={t(title)}
            placeholder={t(placeholder)}
            value={explanation}
            onChangeText={(text) => form.hold({ explanation: text })}
          />
        )}
        <PrimarySecondaryCTARow {...buttons} />
      </View>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ content: { gap: spacingScale.small } });
