/*
 * Checks the order of the onboarding steps for both kinds of user: progress, the way back and the
 * next step. The flags decide whether the two affiliation steps belong to the way.
 */
import { myUserActions } from '@/domain/myUser/actions';
import { myUserReducer } from '@/domain/myUser/slice';
import { User } from '@/models/user';
import { getNextOnboardingRoute, getOnboardingRouteProgress, getPrevOnboardingRoute } from './steps';

const consumer = { APP_CONSUMER: true };
const professional = { APP_CONSUMER: false };

// The phone step is not counted and so gives 0. The closing step has no selector and is left out
// of maxStep, which makes 5 for consumers and 7 with the affiliation steps.
test.each([
  ['SpecialtiesScreen', consumer, 4, 5],
  ['SpecialtiesScreen', professional, 4, 7],
  ['ProfilePhotoScreen', professional, 7, 7],
  ['PhoneScreen', consumer, 0, 5],
])('%s counts as a step of its way (%o)', (route, flags, curStep, maxStep) => {
  expect(getOnboardingRouteProgress(route, flags)).toEqual({ curStep, maxStep, percent: curStep / maxStep });
});

// From the community step the e-mail step is skipped as an identifier, which leads to the name.
test.each([
  ['PhoneScreen', undefined],
  ['EmailScreen', 'NameScreen'],
  ['CommunityScreen', 'NameScreen'],
  ['ElsewhereScreen', undefined],
])('the way back from %s leads to %s, never to a phone number or e-mail address', (route, before) => {
  expect(getPrevOnboardingRoute(route, professional)).toBe(before);
});

test('newcomers see every step, others only what they left out', () => {
  const user = User.fromJS({ id: 7, profilePhoto: { smallUrl: '/photo.jpg' } });
  const state = { MY_USER: myUserReducer(undefined, myUserActions.getUserSuccess(user)) };
  const next = (isNew: boolean) =>
    getNextOnboardingRoute(state, 'AffiliationRoleScreen', professional, isNew);
  // The photo is already there, so just a newcomer is still shown its step.
  expect(next(true)).toBe('ProfilePhotoScreen');
  expect(next(false)).toBe('AccountCreationConfirmScreen');
});
