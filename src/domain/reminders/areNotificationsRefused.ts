import { checkNotificationPermission } from '@/base/device/permissions';
import { RN_PERMISSION_RESULTS } from '@/base/platform';

const REFUSALS: readonly string[] = [RN_PERMISSION_RESULTS.DENIED, RN_PERMISSION_RESULTS.BLOCKED];

/** Whether the settings could change something. Where there are no notifications at all, they could not. */
export const areNotificationsRefused = async () => REFUSALS.includes(await checkNotificationPermission());
