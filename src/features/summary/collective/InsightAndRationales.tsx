/*
 * Draws one collective answer as a row that opens on a press. Closed, it shows the label, the
 * photos of those who gave the answer and a bar for its score; open, it adds the details and the
 * explanations. The garnish decides the notes around it: the user's own rank, the mark for a
 * correct answer and the position in the list. Whether the row is open is its own state, and each
 * toggle is tracked.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { IE_EXPLANATION } from '@/base/analyticsEvents';
import { numberToOrdinal } from '@/base/ordinals';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { AgentImageList } from '@/features/agents/AgentImageList';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { Agent } from '@/models/agent';
import type { Element, Garnish } from '@/models/collective';
import { isrlUtils } from '@/models/isrl';
import type { Rationale } from '@/models/rationale';
import type { User } from '@/models/user';
import { UserSummaryData } from '@/models/userSummary';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { ProgressBar } from '@/ui/progress/ProgressBar';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { type OfCase, useOfCase } from '../hooks';
import { AnswerDetails } from './AnswerDetails';
import { RATIONALE_SOURCE, Rationales } from './Rationales';
import { MAX_PHOTOS, maximumOf, scoreOf } from './rules';

export interface InsightAndRationalesProps extends OfCase {
  element: Element;
  /**
   * Holds the ranks that belong to this answer. A missing user or solution rank hides the note
   * that goes with it.
   */
  garnish: Garnish;
  rationales: Rationale[];
  userIdToObject: Record<number, UserSummaryData>;
  user?: User | null;
  showRank?: boolean;
  /** Where the service gives none. */
  defaultListRanking: number;
  /**
   * Read once, as the starting state; after that only presses open or close the row.
   */
  isExpanded?: boolean;
  index: number;
  /**
   * Gets the row's index and not its ranking, which can differ when the service gives a ranking of
   * its own.
   */
  onLongPress?(index: number): void;
  /** What the long press offers, for those who can't make one. */
  onMerge?(index: number): void;
}

/**
 * Says which place the user gave this answer. The user's photo has its press switched off, since
 * it sits inside the pressable row.
 */
const OwnChoice = ({ contextIsrl, user, rank }: OfCase & { user?: User | null; rank: number }) => {
  const styles = useStyles(createStyles);
  const isAnonymous = useOfCase(itemSettingSelectors.myItemMembershipIsAnonymous, { contextIsrl });
  // The words are joined by spaces further down. If the user's membership is anonymous, a
  // bracketed word follows, telling them how they take part.
  const words = [t('my'), numberToOrdinal(rank), t('answer').toLowerCase(), t('choice').toLowerCase()];
  return (
    <View style={styles.note}>
      <AgentPhoto agent={user} size={13} border={Agent.hasJoinedPilot(user)} isPressDisabledOverride />
      <Text type={TextClass.p6}>{[...words, ...(isAnonymous ? [`(${t('anonymous')})`] : [])].join(' ')}</Text>
    </View>
  );
};

const MarkedCorrect = () => {
  const styles = useStyles(createStyles);
  const { green } = useTheme().colors;
  return (
    <View style={styles.note}>
      <View style={styles.ring}>
        <Icon type={IconType.CHECK} size={SIZES.SMALL} color={green} />
      </View>
      <Text type={TextClass.p4} style={styles.correct}>
        {t('case_creator_correct')}
      </Text>
    </View>
  );
};

export const InsightAndRationales = (props: InsightAndRationalesProps) => {
  const { contextIsrl, element, garnish, rationales, userIdToObject, index, onLongPress, onMerge } = props;
  const styles = useStyles(createStyles);
  const flags = useFeatureFlags({ contextIsrl });
  const [isOpen, setIsOpen] = useState(props.isExpanded ?? false);
  const { label, collaboratorIds } = element;
  // Counted from 0, so a ranking of 2 is shown as "3." and 0 gets the top heading. Because `||`
  // tests for truth, a 0 from the service also falls back to the default, just like a missing
  // value.
  const ranking = garnish.listRanking || props.defaultListRanking;
  // Ids without a known respondent become an empty array and vanish: of three ids with two known,
  // two photos remain. The conversion is needed because the photo list takes agents and not
  // summary data.
  const solvers = collaboratorIds
    .flatMap((id) => userIdToObject[id] ?? [])
    .map((solver) => UserSummaryData.toUser(solver));

  // Shared by the whole row and by the label inside it, so both react alike, while the label alone
  // carries the expanded state for assistive technology. Without a handler from the caller,
  // `onLongPress` stays undefined instead of becoming a function that does nothing.
  const presses = {
    onPress: () => {
      // `isOpen` keeps its old value within this press, so `!isOpen` in the event below is the
      // state that the row is going to.
      setIsOpen(!isOpen);
      track(IE_EXPLANATION, ANALYTICS_ACTION_EVENTS.CLICKED, {
        collaborator_ids: collaboratorIds,
        context_isrl_string: isrlUtils.toString(contextIsrl),
        is_expanding: !isOpen,
        label,
        source: RATIONALE_SOURCE,
      });
    },
    onLongPress: onLongPress && (() => onLongPress(index)),
  };

  // The explanations stand outside the pressable, so a press on them doesn't close the row, while
  // the details are inside it. The ranks are compared with null because 0 is a rank too. The bar
  // takes a percentage, so a score of 3 out of 4 becomes 75, while the meter's aria values stay in
  // points.
  return (
    <View style={styles.column}>
      {flags.COLLECTIVE_TOP_VS_OTHER && ranking >= 0 && (
        <Text type={TextClass.p4} isBold style={styles.heading}>
          {t(ranking === 0 ? 'case_top_insight' : 'case_other_insights').toUpperCase()}
        </Text>
      )}
      <CvnPressableOpacity {...AROUND_CONTROLS} {...presses} style={styles.column}>
        {garnish.userRanking != null && (
          <OwnChoice contextIsrl={contextIsrl} user={props.user} rank={garnish.userRanking} />
        )}
        <View style={[styles.top, isOpen && styles.wrapping]}>
          <CvnPressableOpacity {...presses} aria-expanded={isOpen} style={styles.label}>
            <Text type={TextClass.p3} isBold numberOfLines={isOpen ? undefined : 1}>
              {props.showRank ? `${ranking + 1}. ${label}` : label}
            </Text>
          </CvnPressableOpacity>
          <View style={[styles.top, styles.end]}>
            <AgentImageList
              agents={solvers}
              minImageCount={Math.min(solvers.length, MAX_PHOTOS)}
              maxImageCount={MAX_PHOTOS}
            />
            <Icon type={isOpen ? IconType.CHEVRON_DOWN : IconType.CHEVRON_RIGHT} iconSize={12} />
          </View>
        </View>
        <ProgressBar
          role="meter"
          aria-label={label}
          aria-valuenow={scoreOf(element)}
          aria-valuemax={maximumOf(element)}
          height={8}
          progress={(scoreOf(element) / maximumOf(element)) * 100}
        />
        {isOpen && (
          <AnswerDetails
            element={element}
            explanationCount={rationales.length}
            onMerge={onMerge && (() => onMerge(index))}
          />
        )}
        {garnish.solutionRanking != null && <MarkedCorrect />}
      </CvnPressableOpacity>
      {isOpen && <Rationales element={element} rationales={rationales} userIdToObject={userIdToObject} />}
    </View>
  );
};

/**
 * `column` spaces both the outer view and the pressable inside it. The automatic margin in `end`
 * keeps the photos and the chevron at the right edge, also when an open row wraps them below the
 * label.
 */
const createStyles = ({ colors }: Theme) =>
  ({
    column: { gap: spacingScale[2] },
    heading: { color: colors.gray2 },
    note: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.tiny },
    top: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.tiny },
    // An open row shows its whole label; the photos make way for it.
    wrapping: { flexWrap: 'wrap' },
    end: { marginLeft: 'auto' },
    label: { flexGrow: 1, flexShrink: 1 },
    ring: {
      width: 16,
      height: 16,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: colors.green,
      alignItems: 'center',
      justifyContent: 'center',
    },
    correct: { flexShrink: 1, color: colors.green },
  }) as const;
