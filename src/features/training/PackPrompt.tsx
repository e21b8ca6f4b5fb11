/*
 * Shows the card that ties a case to its pack, with a compact view of the pack and one button.
 * Before solving, the button starts the solve; afterwards, or when there is no question, it leads
 * back to the pack. The pack is read from the store by its isrl and not requested here, so the
 * card has to work while it is undefined. Starting a solve goes through a dispatched action whose
 * callbacks tell the parent, show an error, and release the guard and the progress bar.
 */
import { type ReactNode, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PACK_PROMPT_RETURN_TO_PACK, PACK_PROMPT_SOLVE } from '@/base/analyticsEvents';
import { hasTwoPanes } from '@/base/device/panes';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CONFETTI_EMOJI_UNICODE } from '@/base/text';
import { packSelectors } from '@/domain/packs/selectors';
import { solveActions } from '@/domain/solving/actions';
import { formatCount } from '@/features/feeds/entryRules';
import { IconBadge } from '@/features/feeds/IconBadge';
import type { ISRL } from '@/models/isrl';
import { Pack } from '@/models/pack';
import { activeNavigationService } from '@/navigation/service';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { Button } from '@/ui/button/Button';
import { alertOkay } from '@/ui/overlay/failures';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { ProgressBar } from '@/ui/progress/ProgressBar';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { PackShieldImage } from './PackShieldImage';
import { openPack } from './packRoute';
import { progressText } from './packTexts';

/**
 * Accepts a missing pack: the frame, shield, bar and figures are still drawn, with the pack handed
 * on as undefined to the helpers. The card therefore keeps its place and fills in once the store
 * holds the pack.
 */
export const PackPresentation = ({ pack }: { pack?: Pack }) => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.presentation}>
      <PackShieldImage pack={pack} size={40} />
      <View style={styles.facts}>
        <Text type={TextClass.p4} isBold>
          {pack?.title}
        </Text>
        <ProgressBar progress={Pack.getAgentPackProgress({ pack })} />
        <View style={styles.figures}>
          <Text type={TextClass.p5} isBold>
            {progressText(pack)}
          </Text>
          <Text type={TextClass.p5} isBold>
            {`${formatCount(pack?.agentNumInteracted)} / ${formatCount(pack?.numItems)} ${t('cases').toLowerCase()}`}
          </Text>
        </View>
      </View>
    </View>
  );
};

interface Props {
  /**
   * Takes precedence over hasQuestion: once set, the title speaks of completion and the button
   * leads back, whether there is a question or not.
   */
  postSolve?: boolean;
  /** Without one there is nothing to solve. */
  hasQuestion?: boolean;
  /**
   * Serves both as the key for finding the pack in the store and as the target when the card or
   * the return button opens it. Navigation therefore does not depend on the pack being held.
   */
  packIsrl?: ISRL | null;
  /**
   * The case to solve. It is passed on unchanged to the solve action and plays no part in finding
   * the pack.
   */
  itemIsrl: ISRL;
  /** The solve has started. */
  onSubmit?(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The card of a case that stands in a pack: it invites to solve, and afterwards leads back to the pack. */
export const PackPrompt = ({
  postSolve,
  hasQuestion = true,
  packIsrl,
  itemIsrl,
  onSubmit,
  style,
  children,
}: Props) => {
  const dispatch = useDispatch();
  const styles = useStyles(getStyles);
  const { primaryGradient } = useTheme().colors;
  const pack = useSelector((state: AppState) => packSelectors.getPack(state, { packIsrl }));
  const isPackDone = Pack.isCompletedByAgent({ pack });
  // A ref and not state, because a second tap can come before the next render. The ref changes at
  // once, so that tap already sees true, whereas a state value would still read false in the same
  // closure.
  const isStarting = useRef(false);

  // The guard is set before anything is dispatched, so a double tap gives one tracking event, one
  // progress bar and one start. It is released in alwaysCallback.
  const solve = () => {
    if (isStarting.current) return;
    isStarting.current = true;
    track(PACK_PROMPT_SOLVE, ANALYTICS_ACTION_EVENTS.CLICKED);
    dispatch(showProgressBar());
    dispatch(
      solveActions.startSolveCase({
        itemIsrl,
        // The parent hears of the solve from the success callback and not from the tap, so a
        // failed start does not call onSubmit.
        successCallback: () => onSubmit?.(),
        // Title and description fall back separately: an error with a title but an empty
        // description keeps its title and gets the general description. A missing or empty error
        // list gives both general texts.
        failureCallback: ({ errors }) =>
          alertOkay(
            errors?.[0]?.title || t('solve_case_start_generic_error_title'),
            errors?.[0]?.desc || t('solve_case_start_generic_error_desc'),
          ),
        // Has to undo both things that solve() set up. If the ref stayed true, each later tap on
        // this mounted card would return at the guard; if the bar were not hidden, it would
        // outlast the request.
        alwaysCallback: () => {
          isStarting.current = false;
          dispatch(hideProgressBar());
        },
      }),
    );
  };

  // With two panes it first goes back through the active navigation service, and then opens the
  // pack in either layout. Pressing the pack's own frame skips the going back and the tracking,
  // and just opens the pack.
  const returnToPack = () => {
    track(PACK_PROMPT_RETURN_TO_PACK, ANALYTICS_ACTION_EVENTS.CLICKED, { source: 'PackPrompt' });
    // The pack may stand beside the case all the time.
    if (hasTwoPanes()) activeNavigationService.goBack();
    openPack(packIsrl);
  };

  // Worked out on each render but shown only after solving. When the whole pack is complete, the
  // confetti text replaces both the plain text and the badge beside it.
  const done = isPackDone
    ? `${CONFETTI_EMOJI_UNICODE} ${t('pack_prompt_title_pack_completed')}`
    : t('pack_prompt_title_case_completed');
  // Decides title, gradient and action together, so that the button's label fits what it does.
  // With neither postSolve nor a question this is false and the title row is left out too, which
  // leaves the pack and a button back to it.
  const isToSolve = !postSolve && hasQuestion;
  return (
    <View style={[styles.card, style]}>
      {(postSolve || hasQuestion) && (
        <View style={styles.title}>
          {postSolve && !isPackDone && <IconBadge strokeWidth={2.5} />}
          <Text type={TextClass.p3} isBold style={styles.titleText}>
            {postSolve ? done : t('pack_prompt_solve_this_case')}
          </Text>
        </View>
      )}
      <CvnPressableHighlight onPress={() => openPack(packIsrl)} style={styles.round}>
        <PackPresentation pack={pack} />
      </CvnPressableHighlight>
      <Button
        title={t(isToSolve ? 'solve' : 'pack_prompt_return_to_pack')}
        gradient={isToSolve ? primaryGradient : undefined}
        onPress={isToSolve ? solve : returnToPack}
        containerStyle={styles.wide}
      />
      {children}
    </View>
  );
};

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    card: { gap: spacingScale[3] },
    title: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    titleText: { flex: 1 },
    round: { borderRadius: BORDER_RADIUS_DEFAULT },
    presentation: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[3],
      padding: spacingScale[3],
      borderWidth: 1.5,
      borderColor: colors.gray,
      borderRadius: BORDER_RADIUS_DEFAULT,
    },
    facts: { flex: 1, gap: spacingScale[1] },
    figures: { flexDirection: 'row', justifyContent: 'space-between' },
    wide: { width: '100%' },
  });
