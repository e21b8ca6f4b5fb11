/*
 * Lists the explanations that were given for one answer, each with its writer. Rationales looks up
 * the writer of each rationale by user id and hands both to RationaleRow, which adds how that
 * person ranked the answer, the text and the attached media. Author closes the row and opens the
 * writer's profile where there is one to open. A writer who can't be found is passed along as
 * undefined, and each step copes with that.
 */
import { View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { VIEW_PROFILE } from '@/base/analyticsEvents';
import { THUMBNAIL_SIZE } from '@/base/constants';
import { numberToOrdinalMixed } from '@/base/ordinals';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { openProfile } from '@/features/agents/openProfile';
import { TeachingPointsMedia } from '@/features/media/TeachingPointsMedia';
import type { Element } from '@/models/collective';
import { RESERVED_USER_IDS } from '@/models/fixedAgents';
import type { Rationale } from '@/models/rationale';
import type { UserSummaryData } from '@/models/userSummary';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { describeSolver } from './rules';

/** For analytics. */
export const RATIONALE_SOURCE = 'rationale_row';

const Author = ({ solver }: { solver?: UserSummaryData }) => {
  const styles = useStyles(createStyles);
  // An unknown solver gets no name at all, while a known solver with an empty name is called
  // anonymous.
  const name = solver ? solver.name || t('anonymous_solver') : '';
  const description = describeSolver(solver);
  // Reserved ids and anonymous solvers have no profile to visit, nor does a missing id or an id of
  // 0. The result can be undefined or 0 as well as a boolean, so use it only for its truthiness.
  const hasProfile = solver?.id && !RESERVED_USER_IDS.has(solver.id) && !solver.isAnonymous;
  const open = () => {
    track(VIEW_PROFILE, ANALYTICS_ACTION_EVENTS.CLICKED, { source: RATIONALE_SOURCE });
    openProfile(solver?.id, name);
  };
  return (
    <CvnPressableOpacity disabled={!hasProfile} onPress={hasProfile ? open : undefined} style={styles.author}>
      <AgentPhoto
        size={24}
        url={solver?.mediaUrl}
        altText={solver?.mediaAltText}
        showAnonymous={!solver || solver.isAnonymous}
        border={solver?.hasJoinedPilot}
      />
      <View style={styles.names}>
        <Text type={TextClass.p5}>{name}</Text>
        {description ? (
          <Text type={TextClass.p6} style={styles.description}>
            {description}
          </Text>
        ) : null}
      </View>
    </CvnPressableOpacity>
  );
};

interface RowProps {
  element: Element;
  /**
   * Position within the list as it was passed in; it tells TeachingPointsMedia which row its
   * pictures belong to.
   */
  index: number;
  rationale: Rationale;
  solver?: UserSummaryData;
}

export const RationaleRow = ({ element, index, rationale, solver }: RowProps) => {
  const styles = useStyles(createStyles);
  // Both records are keyed by user id, with 0 standing in for an unknown solver. The first rank
  // counts if there are several. Rank and count are compared with undefined below, so a 0 would
  // still be shown, and the label is left out unless both are known: "2nd choice (of 4)" needs the
  // place and the total.
  const rank = element.idToRanks[solver?.id ?? 0]?.[0];
  const count = element.idToNumAnswers[solver?.id ?? 0];
  return (
    <View style={styles.row}>
      {rank !== undefined && count !== undefined && (
        <Text type={TextClass.p5} boldness={TEXT_BOLDNESS.MEDIUM} style={styles.choice}>
          {`${numberToOrdinalMixed(rank)} ${t('choice')} ${fill(t('case_collective_of_line'), { '%s': count })}`}
        </Text>
      )}
      <Text type={TextClass.p5} enableParsingData>
        {rationale.text?.trim() ?? ''}
      </Text>
      <TeachingPointsMedia imageSize={THUMBNAIL_SIZE} entity={rationale.entity} mediaWrapperIndex={index} />
      <Author solver={solver} />
    </View>
  );
};

interface Props {
  element: Element;
  rationales: Rationale[];
  userIdToObject: Record<number, UserSummaryData>;
}

/**
 * The rows keep the order of the rationales given. A rationale without a creator is looked up
 * under 0, and a lookup that finds nothing leaves the solver undefined despite the record's type.
 */
export const Rationales = ({ element, rationales, userIdToObject }: Props) =>
  rationales.map((rationale, index) => (
    <RationaleRow
      key={rationale.id}
      index={index}
      rationale={rationale}
      element={element}
      solver={userIdToObject[rationale.createdByIsrl?.objectId ?? 0]}
    />
  ));

const createStyles = ({ colors }: Theme) =>
  ({
    row: {
      gap: spacingScale[2],
      paddingTop: spacingScale[3],
      marginTop: spacingScale.tiny,
      borderTopWidth: 1,
      borderTopColor: colors.line,
    },
    choice: {
      alignSelf: 'flex-start',
      paddingVertical: spacingScale[0],
      paddingHorizontal: spacingScale[2],
      borderRadius: BORDER_RADIUS_SMALL,
      backgroundColor: colors.secondaryBackground,
    },
    author: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    names: { flex: 1 },
    description: { opacity: 0.5 },
  }) as const;
