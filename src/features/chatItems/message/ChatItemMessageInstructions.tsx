/*
 * Draws a button for each instruction that came with an item, provided it is known here and makes
 * sense at the moment. The item, the case's settings and the question's status are condensed into
 * a situation, and each entry of the table judges by that alone. A press reports an interaction to
 * the chat, which does the work, and is then tracked.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  CHAT_MESSAGE_ASK_FOLLOW_UP,
  CHAT_MESSAGE_JUMP_TO_SYNTHESIS,
  CHAT_MESSAGE_REQUEST_EXPERTS,
} from '@/base/analyticsEvents';
import { INSIGHT_STATUS_ENUM, InstructionType } from '@/base/enums';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import type { AppState } from '@/runtime/store/state';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useQuestion } from '../content/useQuestion';
import type { ContentProps } from '../contentProps';
import { ChatItemInteractionType } from '../interactions';

interface Situation {
  /** The conversation can be taken further from here, and by this user. */
  canGoOn: boolean;
  /** Experts may be asked, as nobody has ordered their answers yet. */
  canOrder: boolean;
}

interface Instruction {
  /**
   * Translated when this module loads, not at each render.
   */
  title: string;
  look: ButtonClass;
  interaction: ChatItemInteractionType;
  analyticsObject: string;
  /**
   * Asked on every render, so a button comes and goes with the situation.
   */
  isOffered(situation: Situation): boolean;
}

/**
 * An instruction type without an entry here draws nothing, so the service can send types that this
 * view doesn't know.
 */
const instructions: Partial<Record<InstructionType, Instruction>> = {
  [InstructionType.REQUEST_EXPERTS]: {
    title: t('request_experts'),
    look: ButtonClass.quaternary,
    interaction: ChatItemInteractionType.REQUEST_EXPERTS,
    analyticsObject: CHAT_MESSAGE_REQUEST_EXPERTS,
    isOffered: ({ canGoOn, canOrder }) => canGoOn && canOrder,
  },
  [InstructionType.ASK_FOLLOW_UP]: {
    title: t('ask_follow_up'),
    look: ButtonClass.primary,
    interaction: ChatItemInteractionType.ASK_FOLLOW_UP,
    analyticsObject: CHAT_MESSAGE_ASK_FOLLOW_UP,
    isOffered: ({ canGoOn }) => canGoOn,
  },
  [InstructionType.JUMP_TO_SYNTHESIS]: {
    title: t('view_synthesis'),
    look: ButtonClass.quinary,
    interaction: ChatItemInteractionType.JUMP_TO_SYNTHESIS,
    analyticsObject: CHAT_MESSAGE_JUMP_TO_SYNTHESIS,
    // Looking at a synthesis changes nothing, so it is offered to readers and in closed cases as
    // well.
    isOffered: () => true,
  },
};

/**
 * Typed loosely so that includes accepts whatever status the question has, even an undefined one.
 */
const OPEN_STATUSES: unknown[] = [INSIGHT_STATUS_ENUM.DRAFT, INSIGHT_STATUS_ENUM.IN_PROGRESS];

/** The buttons that the service asks for under an item. */
export const ChatItemMessageInstructions = ({
  item,
  contextIsrl,
  facts,
  report,
  renderReducedSize,
}: ContentProps) => {
  const question = useQuestion(item, contextIsrl);
  const isPublic = useSelector((state: AppState) =>
    itemSettingSelectors.isOpenOrPublished(state, { contextIsrl }),
  );
  // An order makes it public. One that failed leaves it a draft, though its question is finalized by then.
  const isDraft = useSelector((state: AppState) => itemSettingSelectors.isDraft(state, { contextIsrl }));
  // Quoted items show no buttons. The return has to stay below the hooks above, which must run on
  // every render.
  if (renderReducedSize) return null;

  // Only the last item of a thread can lead on, so older ones lose their buttons as the
  // conversation grows. For experts a question must be named in the processed data, but it needn't
  // be loaded: a missing one counts as open. With a finalized question, canOrder is true in a
  // draft and false otherwise.
  const situation = {
    canGoOn: !isPublic && Boolean(item.isLastThreadSibling) && facts.isCollaborator && !facts.isClosed,
    canOrder:
      Boolean(item.processedInstMsgData?.questionIsrl) &&
      (isDraft || !question || OPEN_STATUSES.includes(question.status)),
  };
  // Every instruction is judged by itself, so one item may show several buttons or none.
  return item.instructionMessages?.map(({ instructionType }, index) => {
    const instruction = instructionType && instructions[instructionType];
    if (!instruction?.isOffered(situation)) return null;
    const press = () => {
      report(instruction.interaction);
      track(instruction.analyticsObject, ANALYTICS_ACTION_EVENTS.CLICKED, {
        contextIsrl,
        source: 'ChatItemMessageInstructions',
      });
    };
    return (
      <Button
        // biome-ignore lint/suspicious/noArrayIndexKey: instructions have no ids, and one may come twice
        key={index}
        title={instruction.title}
        type={instruction.look}
        textClass={TextClass.p4}
        onPress={press}
        containerStyle={[styles.size, commonStyles.noShadow]}
        innerStyle={styles.face}
        outerStyle={styles.place}
      />
    );
  });
};

const styles = StyleSheet.create({
  size: { minHeight: 0 },
  face: { paddingHorizontal: 16, paddingVertical: 7 },
  place: { alignSelf: 'flex-end', marginTop: 4 },
});
