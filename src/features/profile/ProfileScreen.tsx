/*
 * Shows the profile of the user whose id is in the route, be it the signed-in user or somebody
 * else. The record is read from the store, while useProfileLoad sets off the fetch and returns the
 * counts. Until there is a record, only the background and a title are drawn. A failed load ends
 * in an alert whose single button leads back.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { userForId } from '@/domain/agents/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { User } from '@/models/user';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import type { AppState } from '@/runtime/store/state';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { Profile } from './Profile';
import { useProfileLoad } from './useProfileLoad';

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: { params?: { userId?: number; userName?: string; prompt?: string } };
}

/** Anybody's profile. */
export const ProfileScreen = ({ navigation, route }: Props) => {
  const { userId, userName, prompt } = route.params ?? {};
  const isMe = useSelector(myUserSelectors.id) === userId;
  const user = useSelector((state: AppState) =>
    isMe ? myUserSelectors.getUser(state) : userForId(state, { userId }),
  );

  // Where there is nothing to go back to, closing the alert is all that happens.
  const goBack = () => {
    CvnAlertModal.dismiss();
    if (navigation.canGoBack()) navigation.goBack();
  };
  const basicStats = useProfileLoad(userId, (error) =>
    CvnAlertModal.alert(
      error?.title || t('profile_default_no_user_error_title'),
      error?.desc || t('profile_default_no_user_error_desc'),
      [{ title: t('go_back'), type: ButtonClass.primary, onPress: goBack }],
    ),
  );

  // The route's userName only bridges the wait: with 'Maya' in the route and no record yet the
  // title is 'Maya', and once the record is there its preferred name takes over.
  const title = user || !userName ? User.getPreferredName({ user, isMe }) : userName;
  // A layout effect runs before the screen is painted, so the header doesn't first flash another
  // title.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  return (
    <BackgroundScreen>
      {user ? <Profile user={user} basicStats={basicStats} prompt={prompt} /> : null}
    </BackgroundScreen>
  );
};
