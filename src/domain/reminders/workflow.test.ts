/*
 * Runs the saga by itself through runSaga, with a faked state and a spied navigation, and checks
 * for each permission answer and source whether the permissions modal opens.
 */
import { runSaga } from 'redux-saga';
import { emitDeviceEvent } from '@/base/device/events';
import type { PermissionAnswer } from '@/base/device/permissionTypes';
import { MainNavigationService } from '@/navigation/service';
import { notificationReminderActions } from './actions';
import { _showNotificationsDisabledModal } from './workflow';

const texts = { title: 'Off', body: 'Turn them on.' };

test.each<[PermissionAnswer, string | undefined, boolean]>([
  ['granted', 'menu', false],
  ['denied', 'menu', true],
  ['blocked', undefined, true],
  ['blocked', 'refused', false],
  ['unavailable', 'menu', false],
])('with notifications %s, %s leads to the settings: %s', async (answer, source, isOpened) => {
  // Comes before the saga starts, because the saga asks for the permission as its first step.
  emitDeviceEvent('permission', { name: 'notifications', answer });
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue(undefined);
  const check = notificationReminderActions.checkOSNotificationsEnabled({ ...texts, source });
  // Only the source 'refused' has been turned down, so the fourth row stays closed although
  // notifications are blocked.
  const getState = () => ({ REMINDERS: { refused: true } });
  await runSaga({ getState }, _showNotificationsDisabledModal, check).toPromise();
  // The action creator turns a missing source into null, so the third row expects null here.
  const opened = [['PermissionsModal', { ...texts, source: source ?? null }]];
  expect(navigate.mock.calls).toEqual(isOpened ? opened : []);
  navigate.mockRestore();
});
