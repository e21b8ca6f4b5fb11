import { type NotificationTaskPayload, registerTaskAsync } from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { captureException } from '@/base/reports';
import { openStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { rehydrated } from '@/runtime/appInfo/selectors';
import { StoreSingletons, storeDispatch } from '@/runtime/store/handles';
import { handToReceivers } from './receivers';

const TASK = 'push-in-background';

// The system may start the app for this alone, without a screen: so the task is defined as the code loads.
defineTask<NotificationTaskPayload>(TASK, async ({ data: payload }) => {
  // A message that was pressed reaches the app itself.
  if ('actionIdentifier' in payload) return;
  const { dataString, ...fields } = payload.data;
  const { store } = StoreSingletons;
  if (!store) await openStorage();
  // After a logout without a line it is for the last user, and would wait for the next one.
  if (!storage.getString(STORAGE_KEYS.AUTH_TOKEN)) return;
  // Until it is restored, a store would forget what it is told.
  const isReady = store && rehydrated(store.getState());
  handToReceivers(dataString ? JSON.parse(dataString) : fields, isReady ? storeDispatch : () => false);
});

registerTaskAsync(TASK).catch(captureException);
