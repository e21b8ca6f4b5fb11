/*
 * Draws the strip of reaction chips on a chat item and, while the user has no reaction there, the
 * button that opens the chooser. The reactions are grouped anew on each render, and whether a
 * group holds the user's own decides if the add button is shown and where the focus goes. One step
 * state links the parts: it mounts the chooser, a choice dispatches an add or a delete and
 * unmounts it, and a press on the chips navigates to the modal with the list. A choice changes no
 * reactions locally, so the chips follow the chat item passed in.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ChatItem } from '@/models/chatItem';
import { MainNavigationService } from '@/navigation/service';
import { useChangeEffect } from '@/ui/hooks/refs';
import { IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { RowButton } from '../RowButton';
import { groupReactions, type ReactionGroup } from './groupReactions';
import { ReactionChooser } from './ReactionChooser';

declare module '@/navigation/params' {
  interface RouteParams {
    ChatItemReactionsModal: { chatItem: ChatItem; isReadOnly?: boolean };
  }
}

const Chips = ({
  groups,
  takesFocus,
  onOpen,
}: {
  groups: ReactionGroup[];
  takesFocus: boolean;
  onOpen(): void;
}) => {
  const styles = useStyles(getStyles);
  const button = useRef<View>(null);
  useEffect(() => {
    // Runs on mount too, so chips that first appear together with the user's own reaction also get
    // the focus.
    if (takesFocus) button.current?.focus();
  }, [takesFocus]);

  // Sorts a copy, since sort works in place and groups belongs to the parent. The sort is stable,
  // so equal counts keep the order of first use: A 1, B 3, C 1 becomes B, A, C.
  const byCount = [...groups].sort((a, b) => b.reactions.length - a.reactions.length);
  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        style={styles.strip}
      >
        <CvnPressableOpacity
          ref={button}
          aria-label={`${t('chat_reactions')}: ${byCount.map(({ emoji, reactions }) => `${emoji} ${reactions.length}`).join(', ')}`}
          onPress={() => onOpen()}
          style={styles.chips}
        >
          {byCount.map(({ emoji, reactions, own }) => (
            <View key={emoji} style={styles.chip}>
              <Text style={styles.emoji}>{emoji}</Text>
              <Text type={TextClass.p6} isBold style={own && styles.own}>
                {reactions.length}
              </Text>
            </View>
          ))}
        </CvnPressableOpacity>
      </ScrollView>
      <View style={styles.divider} />
    </>
  );
};

/** An item's reactions in short, and a button to react for as long as the user hasn't. */
export const ChatItemReactionView = ({
  chatItem,
  isReadOnly,
}: {
  chatItem: ChatItem;
  isReadOnly?: boolean;
}) => {
  const dispatch = useDispatch();
  const myIsrl = useSelector(myUserSelectors.isrl);
  const anchor = useRef<View>(null);
  // Undefined is the idle state. 'chosen' and 'listed' outlast the chooser and the call to
  // navigate, because they tell later renders which control the user came from and so where the
  // focus belongs.
  const [step, setStep] = useState<'choosing' | 'chosen' | 'listed'>();
  const groups = groupReactions(chatItem.reactions, myIsrl);
  const hasReacted = groups.some(({ own }) => own);

  // The chips that had the focus may go with a reaction that is taken back in the list.
  useChangeEffect(hasReacted, () => {
    // When the own reaction goes, the add button is drawn again and anchor points to it. When
    // read-only, or when a reaction was added instead, there is no button, anchor is null and
    // nothing happens.
    if (step === 'listed') anchor.current?.focus();
  });
  const list = () => {
    setStep('listed');
    MainNavigationService.navigate('ChatItemReactionsModal', { chatItem, isReadOnly });
  };

  const choose = (emoji: string) => {
    // Set before the check below, so the chooser closes even when the item has no id or chat and
    // nothing is dispatched.
    setStep('chosen');
    const { id, chatUuid } = chatItem;
    if (!id || !chatUuid) return;
    // The chooser hangs on step alone, so it may still be open when an own reaction arrives.
    // Picking that same emoji then takes it back instead of adding it twice.
    const own = groups.find((group) => group.emoji === emoji)?.own;
    dispatch(
      own
        ? chatActions.deleteReaction(own.id, id, chatUuid, own.clientGeneratedId)
        : chatActions.addReaction(id, chatUuid, emoji),
    );
  };

  return (
    <>
      {/* The button that had the focus goes with the choice. */}
      {groups.length > 0 && (
        <Chips onOpen={list} groups={groups} takesFocus={step === 'chosen' && hasReacted} />
      )}
      {!hasReacted && !isReadOnly && (
        <RowButton
          ref={anchor}
          icon={IconType.AddReaction}
          iconSize={14}
          aria-label={t('chat_add_reaction')}
          testID={TestId.ADD_REACTION}
          onPress={() => setStep(step === 'choosing' ? undefined : 'choosing')}
        />
      )}
      {step === 'choosing' && (
        <ReactionChooser anchor={anchor} onChoose={choose} onCancel={() => setStep(undefined)} />
      )}
    </>
  );
};

const getStyles = ({ colors }: Theme) => ({
  strip: { flexGrow: 0, maxWidth: 120 },
  chips: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: 6,
    minHeight: 24,
    paddingHorizontal: spacingScale.tiny,
  },
  chip: { flexDirection: 'row' as const, alignItems: 'center' as const, gap: spacingScale[0] },
  emoji: { fontSize: 11.5 },
  own: { color: colors.blue },
  divider: { width: 1, height: 17, marginHorizontal: spacingScale[0], backgroundColor: colors.divider },
});
