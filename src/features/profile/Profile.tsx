/*
 * Lays out a profile as one scrolling column of header, counts, impact and details, with the
 * purchase card over it. Whether the user is the signed-in one is worked out here and decides on
 * the impact section and on what the other parts offer. `isBuying` ties the parts together: the
 * impact section or the starting prompt sets it, the card clears it, and the column makes room
 * meanwhile. Pulling down asks for the profile anew.
 */
import { useFocusEffect } from '@react-navigation/native';
import { type Ref, useCallback, useState } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PROFILE } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { profileActions } from '@/domain/profile/actions';
import type { BasicStats } from '@/domain/profile/slice';
import { PROFILE_PROMPT_PURCHASE_IMPACT } from '@/features/prompts/profilePrompts';
import type { User } from '@/models/user';
import { columnStyle } from '@/ui/card/column';
import { useScreenCardHeight } from '@/ui/card/useScreenCardHeight';
import { useRunning } from '@/ui/hooks/useRunning';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { AboutSection } from './AboutSection';
import { ImpactSection } from './ImpactSection';
import { ProfileBasicStats } from './ProfileBasicStats';
import { ProfileHeader } from './ProfileHeader';
import { PurchaseCard } from './PurchaseCard';

interface Props extends Pick<ScrollViewProps, 'style' | 'onScroll'> {
  ref?: Ref<ScrollView>;
  user: User;
  basicStats?: BasicStats;
  /** The card to begin with; read only once. */
  prompt?: string;
}

/**
 * `beginRefresh` starts the spinner and returns the callback that goes along with the request as
 * `alwaysCallback`, so that it ends after a failure as well as after a success. `refreshing` has a
 * default because the hook has no value before the first run.
 */
const useRefresh = (userId?: number) => {
  const dispatch = useDispatch();
  const [refreshing = false, beginRefresh] = useRunning();
  const onRefresh = () => {
    const alwaysCallback = beginRefresh(true);
    dispatch(profileActions.getInfoForProfile({ userId, forceUpdate: true, alwaysCallback }));
  };
  return { refreshing, onRefresh };
};

export const Profile = ({ ref, user, basicStats, prompt, style, onScroll }: Props) => {
  const { id } = user;
  const isMine = useSelector(myUserSelectors.id) === id;
  const refresh = useRefresh(id);
  const [isBuying, setIsBuying] = useState(prompt === PROFILE_PROMPT_PURCHASE_IMPACT);
  // The card reports its height, which becomes bottom padding while it is open; without that, the
  // last section could not be scrolled out from under it.
  const [cardHeight, setCardHeight] = useScreenCardHeight();

  // The effect runs again whenever its callback changes, so without `useCallback` each render
  // would count as a view. As it stands, a view is tracked when the screen gains focus, also on
  // coming back to it, and when the id or ownership changes while it is focused.
  useFocusEffect(
    useCallback(() => {
      track(PROFILE, ANALYTICS_ACTION_EVENTS.VIEWED, { is_myself: isMine, user_id: id });
    }, [isMine, id]),
  );

  // The card is a sibling of the scroll view, so it stays in place while the column moves. It
  // remains mounted when closed and is told through `isOpen`.
  return (
    <>
      <ScrollView
        ref={ref}
        style={style}
        contentContainerStyle={[columnStyle, styles.content, isBuying && { paddingBottom: cardHeight }]}
        onScroll={onScroll}
        scrollEventThrottle={16}
        refreshControl={<PullToRefresh {...refresh} buttonStyle={styles.refresh} />}
      >
        <ProfileHeader user={user} isMine={isMine} />
        <ProfileBasicStats helped={basicStats?.helped} created={basicStats?.created} />
        {isMine && <ImpactSection onPurchase={() => setIsBuying(true)} />}
        <AboutSection user={user} isMine={isMine} />
      </ScrollView>
      <PurchaseCard
        isOpen={isBuying}
        onClose={() => setIsBuying(false)}
        onHeightFinishedChanging={setCardHeight}
      />
    </>
  );
};

const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: spacingScale[2] },
  // In the middle it would touch the photo.
  refresh: { top: spacingScale[3], right: spacingScale[3] },
});
