/*
 * Shows the reactions to one item in a dialog, with a tab for all of them and one for each emoji.
 * The item comes with the route, and its reactions are grouped anew on each render, while the
 * state holds only the chosen tab's label. Agents behind the reactions are requested once the
 * dialog is open, and rows fill in as the store learns about them. Removing a reaction closes the
 * dialog and dispatches the deletion.
 */
import { useEffect, useState } from 'react';
import { LayoutAnimation, ScrollView, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { agentActions } from '@/domain/agents/actions';
import { agent as selectAgent } from '@/domain/agents/selectors';
import { chatActions } from '@/domain/chats/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { AgentRow } from '@/features/agents/AgentRow';
import { Agent } from '@/models/agent';
import type { ChatItem } from '@/models/chatItem';
import type { ChatItemReaction } from '@/models/reaction';
import type { AppState } from '@/runtime/store/state';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { ContentPill } from '@/ui/widgets/ContentPill';
import { groupReactions, isBy } from './groupReactions';

interface RowProps {
  reaction: ChatItemReaction;
  isOwn: boolean;
  /** Not in a closed case. */
  onRemove?(): void;
  /**
   * Called when the press on a row leads away from the dialog, which then closes.
   */
  onLeave(): void;
}

const ReactionRow = ({ reaction, isOwn, onRemove, onLeave }: RowProps) => {
  const styles = useStyles(getStyles);
  const { createdByIsrl: isrl, createdByName: fullName } = reaction;
  // An anonymous reaction hides its author from everybody but the author.
  const isHidden = reaction.isAnonymous && !isOwn;
  // For a hidden author the store isn't even asked, so a profile that happens to be loaded can't
  // put a name to the reaction.
  const known = useSelector((state: AppState) => (isHidden ? null : selectAgent(state, { isrl })));
  // Until the store knows the agent, or when it must not be asked, the row is built from what the
  // reaction itself carries.
  const agent =
    known ?? Agent.fromJS({ id: isrl?.objectId, isrl, fullName, isAnonymous: reaction.isAnonymous });
  // One's own row doesn't react to presses itself, which leaves them to the pressable that is
  // wrapped around it below.
  const row = (
    <AgentRow
      agent={agent}
      isAnonymous={reaction.isAnonymous}
      disablePress={isOwn}
      onPress={onLeave}
      photoSize={36}
      textClassName={TextClass.p4}
      textClassDetail={TextClass.p5}
      detailComponent={
        onRemove && (
          <Text type={TextClass.p5} style={styles.hint}>
            {t('chat_tap_to_remove')}
          </Text>
        )
      }
      rightComponent={<Text type={TextClass.p2}>{reaction.reaction}</Text>}
    />
  );
  // Both conditions are needed: other people's reactions can't be removed, and in a read-only
  // dialog neither can one's own.
  if (!isOwn || !onRemove) return row;
  return (
    <CvnPressableOpacity hitSlop={DEFAULT_HIT_SLOP} onPress={onRemove}>
      {row}
    </CvnPressableOpacity>
  );
};

/** Who reacted to an item, and with what. The user's own reactions are taken back here. */
export const ChatItemReactionModal = ({
  navigation,
  route,
}: DialogRoute<{ chatItem: ChatItem; isReadOnly?: boolean }>) => {
  const dispatch = useDispatch();
  const close = useClosing(navigation);
  const { blue } = useTheme().colors;
  const styles = useStyles(getStyles);
  const myIsrl = useSelector(myUserSelectors.isrl);
  // The defaults let the dialog open without an item: there are then no reactions, and only the
  // tab for all is left with a count of 0.
  const { id: itemId = 0, chatUuid = '', reactions } = route?.params?.chatItem ?? {};
  const isReadOnly = route?.params?.isReadOnly;

  const groups = groupReactions(reactions, myIsrl);
  // Flattened from the groups, not taken from the item, so this tab lists reactions in the order
  // of the tabs. With groups of 3 and 2 it shows 5.
  const all = { emoji: t('all'), reactions: groups.flatMap((group) => group.reactions) };
  // Holds the label and not the group, because the groups are new objects on each render. The
  // translated word for all serves as the label of the first tab.
  const [selected, setSelected] = useState(all.emoji);
  // Falls back to all when no group has the chosen label, which is how the first tab works and
  // what happens if a group disappears.
  const shown = groups.find(({ emoji }) => emoji === selected) ?? all;

  useEffect(() => {
    // Anonymous authors are left out of the request: an empty array in flatMap adds nothing.
    // Somebody with two reactions is listed twice.
    const agentIsrls = reactions?.flatMap(
      ({ createdByIsrl, isAnonymous }) => (!isAnonymous && createdByIsrl) || [],
    );
    // Nothing is requested when all reactions are anonymous or there are none.
    if (agentIsrls?.length) dispatch(agentActions.getAgents({ agentIsrls }));
  }, [reactions, dispatch]);

  // The deletion is handed to close as a callback. A reaction that doesn't name its item falls
  // back to the id of the item in the route.
  const remove = ({ id, chatItemId, clientGeneratedId }: ChatItemReaction) =>
    close(() => dispatch(chatActions.deleteReaction(id, chatItemId ?? itemId, chatUuid, clientGeneratedId)));

  // The comparison of a tab with the one shown is by identity, which works because both come from
  // the same render. Reactions are keyed by the id generated on the client.
  return (
    <CvnOverlay aria-label={t('chat_reactions')} onBackdropPress={() => close()} overlayStyle={styles.box}>
      <View style={styles.header}>
        <ScrollView
          horizontal
          role="tablist"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.tabs}
        >
          {[all, ...groups].map((tab) => (
            <CvnPressableOpacity
              key={tab.emoji}
              role="tab"
              aria-selected={tab === shown}
              onPress={() => {
                // Has to come before the state changes, since it animates the next layout only.
                LayoutAnimation.easeInEaseOut();
                setSelected(tab.emoji);
              }}
            >
              <ContentPill
                text={`${tab.emoji}  ${tab.reactions.length}`}
                textClass={TextClass.p4}
                style={[styles.pill, tab !== shown && styles.idlePill]}
                textStyle={tab !== shown && styles.idleText}
              />
            </CvnPressableOpacity>
          ))}
        </ScrollView>
        <Icon
          type={IconType.CLOSE}
          color={blue}
          testID={TestId.CLOSE}
          onPress={() => close()}
          style={styles.close}
        />
      </View>
      <ScrollView contentContainerStyle={styles.rows}>
        {shown.reactions.map((reaction) => (
          <ReactionRow
            key={reaction.clientGeneratedId}
            reaction={reaction}
            isOwn={isBy(reaction, myIsrl)}
            onRemove={isReadOnly ? undefined : () => remove(reaction)}
            onLeave={() => close()}
          />
        ))}
      </ScrollView>
    </CvnOverlay>
  );
};

/**
 * The height is limited to 60%, and a longer list scrolls inside the box while the tabs stay in
 * place above it.
 */
const getStyles = ({ colors }: Theme) => ({
  box: { width: 400, maxHeight: '60%' as const, padding: spacingScale.small },
  header: { flexDirection: 'row' as const, alignItems: 'center' as const },
  tabs: { gap: spacingScale[2] },
  pill: { paddingHorizontal: spacingScale[3] },
  idlePill: { backgroundColor: colors.blueLightest },
  idleText: { color: colors.black },
  close: { marginRight: -spacingScale[2] },
  rows: { gap: spacingScale[3], paddingTop: spacingScale.small, paddingBottom: 5, paddingHorizontal: 5 },
  hint: { fontStyle: 'italic' as const },
});
