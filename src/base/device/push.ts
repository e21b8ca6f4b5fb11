import {
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  dismissAllNotificationsAsync,
  getDevicePushTokenAsync,
  getLastNotificationResponse,
  type Notification,
  setNotificationChannelAsync,
  setNotificationHandler,
  unregisterForNotificationsAsync,
} from 'expo-notifications';
import { AppState, Platform } from 'react-native';
import { t } from '@/base/strings';
import type { PushArrival } from './events';

// While the app is in use it tells of messages itself.
setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: false,
    shouldShowList: false,
    shouldPlaySound: false,
    shouldSetBadge: false,
  }),
});

// Without a channel of the app's own, Android shows its messages among others, and none on top of the screen.
if (Platform.OS === 'android') {
  void setNotificationChannelAsync(t('default_notification_channel_id'), {
    name: t('default_notification_channel_name'),
    importance: AndroidImportance.HIGH,
  });
}

/** On iOS the content holds no fields but those that the toolkit's own push service wraps; the trigger has all. */
const fieldsOf = ({ content, trigger }: Notification['request']) =>
  content.data ?? (trigger && 'payload' in trigger ? trigger.payload : undefined);

const toMessage = ({ request }: Notification): PushArrival['message'] => ({
  data: fieldsOf(request),
  notification: { title: request.content.title, body: request.content.body },
});

/** Also tells of the message that started the app, once. Returns how to stop the listening. */
export const onPush = (listener: (arrival: PushArrival) => void) => {
  const initial = getLastNotificationResponse()?.notification;
  clearLastNotificationResponse();
  if (initial) listener({ message: toMessage(initial), how: 'initial' });

  const arrivals = addNotificationReceivedListener((notification) =>
    listener({ message: toMessage(notification), how: 'foreground' }),
  );
  const openings = addNotificationResponseReceivedListener(({ notification }) => {
    // Or the next window would open it once more.
    clearLastNotificationResponse();
    // The system may report the message that started the app a second time.
    if (notification.request.identifier === initial?.request.identifier) return;
    const how = AppState.currentState === 'active' ? 'pressed' : 'opened';
    listener({ message: toMessage(notification), how });
  });
  return () => {
    arrivals.remove();
    openings.remove();
  };
};

const isEmulator =
  Platform.OS === 'android' && /generic|emulator|sdk_gphone/.test(Platform.constants.Fingerprint);

let stopping: Promise<unknown> | undefined;

/** Where messages for this device have to be sent to; nothing where none can arrive. */
export const fetchPushToken = async (): Promise<string | null> => {
  if (isEmulator) return null;
  // What is still being taken back would be handed out again.
  await stopping;
  return (await getDevicePushTokenAsync()).data;
};

/** What was sent to this device, and still lies there, is for nobody else. */
export const stopPushes = async (): Promise<void> => {
  const ending = Promise.all([dismissAllNotificationsAsync(), unregisterForNotificationsAsync()]);
  stopping = ending.catch(() => undefined);
  await ending;
};
