import { User } from '@/models/user';
import { myUserActions, userActionTypes } from './actions';
import { myUserSelectors } from './selectors';
import { myUserReducer } from './slice';

const ada = User.fromJS({
  id: 7,
  fullName: 'Ada von Example',
  permissions: ['add_media'],
  availableNow: true,
  dateOfBirth: '1980-02-29',
  phoneNumbers: [
    { phoneNumber: '+1', primary: true, status: 'NV' },
    { phoneNumber: '+2', status: 'V' },
  ],
  currentAffiliation: { association: { abbreviation: 'GH' }, role: 'I' },
});
const signedIn = myUserReducer(undefined, myUserActions.getUserSuccess(ada));

test('what screens read of a user, and of nobody', () => {
  const read = (MY_USER?: typeof signedIn) =>
    (
      [
        'initials',
        'phoneNumber',
        'verifiedPhoneNumber',
        'canAddMedia',
        'isReviewer',
        'isPilotUser',
        'photoUrl',
        'yearOfBirth',
        'monthOfBirth',
        'dayOfMonthOfBirth',
      ] as const
    ).map((name) => myUserSelectors[name]({ MY_USER }));
  expect(read(signedIn)).toEqual(['AvE', '+1', '+2', true, false, false, '', '1980', '02', '29']);
  expect(read()).toEqual(['', undefined, undefined, false, false, false, '', null, null, null]);
  expect(myUserSelectors.currentAssociation({ MY_USER: signedIn })?.abbreviation).toBe('GH');
  expect(myUserSelectors.isrlStr({})).toBe('');
});

test('the directory brings the own record up to date, without emptying what it does not tell', () => {
  const update = (user: User) =>
    myUserReducer(signedIn, { type: userActionTypes.UPDATE_USERS, payload: { users: [user] } });
  expect(update(User.fromJS({ id: 8, fullName: 'Bo' }))).toBe(signedIn);

  const updated = update(User.fromApiData({ id: 7, full_name: 'Ada Newname', available_now: false }));
  expect(updated.USER).toMatchObject({
    fullName: 'Ada Newname',
    availableNow: false,
    permissions: ['add_media'],
  });
  expect(updated.USER.phoneNumbers).toHaveLength(2);
  expect(update(User.fromApiData({ id: 7, available_now: true })).USER).toBe(signedIn.USER);
  const isrl = myUserSelectors.isrl({ MY_USER: signedIn });
  expect(myUserSelectors.isrl({ MY_USER: updated })).toBe(isrl);
});

test('a new id begins a new record', () => {
  const { USER } = myUserReducer(signedIn, myUserActions.setUserId(9));
  expect(USER).toMatchObject({ id: 9, fullName: '', permissions: [] });
});
