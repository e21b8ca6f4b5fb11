/*
 * Draws a pill with an impact amount on its left and a user's photo on its right. The amount comes
 * from the store, whichever user is passed in; the user only affects the photo. A flag chooses
 * between a component that counts to the amount and one that simply shows it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { getImpactNet } from '@/domain/economy/selectors';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { User } from '@/models/user';
import { AnimatedImpactValue } from '@/ui/impact/AnimatedImpactValue';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { ContentPill } from '@/ui/widgets/ContentPill';

export const USER_IMAGE_SIZE = 20;
/** In ms, between a change of the amount and its count. */
export const IMPACT_CHANGE_ANIM_DELAY = 1000;

/**
 * The user has three cases: null asks for the anonymous look outright, undefined leaves
 * showAnonymous unset, and a User is drawn with a border if hasJoinedPilot says so.
 */
interface Props {
  /** Null for somebody who stays anonymous. */
  user?: User | null;
  /** Hears of the end of each count. */
  onAnimationComplete?(): void;
  /**
   * Draws the plain value, which gets neither the delay nor onAnimationComplete, so the caller
   * hears of no count.
   */
  disableAnimateOnChange?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The balance of the signed-in user beside a user's photo. */
export const UserImpactButton = ({
  user,
  onAnimationComplete,
  disableAnimateOnChange = false,
  style,
}: Props) => {
  const { colors } = useTheme();
  const net = useSelector(getImpactNet);
  // Shared by both ways of drawing the amount, so that the flag changes the motion and not the
  // appearance.
  const look = { textClass: TextClass.p5, isBold: true, textColor: colors.impactGradient };
  return (
    <ContentPill
      useGradient
      textElement={null}
      style={[styles.pill, style]}
      leftElement={
        <View style={styles.amount}>
          {disableAnimateOnChange ? (
            <ImpactValue {...look} val={net} />
          ) : (
            <AnimatedImpactValue
              {...look}
              endVal={net}
              delayAnimation={IMPACT_CHANGE_ANIM_DELAY}
              onComplete={onAnimationComplete}
            />
          )}
        </View>
      }
      rightElement={
        <AgentPhoto
          agent={user}
          size={USER_IMAGE_SIZE}
          border={User.hasJoinedPilot(user)}
          showAnonymous={user === null ? true : undefined}
          altTextColor={colors.white}
          altTextBackgroundColor={colors.black}
        />
      }
    />
  );
};

const styles = StyleSheet.create({
  pill: { boxShadow: '0px 0px 6px rgba(0, 0, 0, 0.1)' },
  amount: { paddingHorizontal: spacingScale.tiny, paddingBottom: 0.5 },
});
