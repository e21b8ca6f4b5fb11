import { onAppStateChange } from './device/appState';
import { emitDeviceEvent } from './device/events';
import { fetchUniqueId } from './device/info';
import { createUuid } from './device/uuid';
import { AMPLITUDE_URL } from './settings';

type Properties = Record<string, unknown>;

interface SentEvent {
  event_type: string;
  event_properties: Properties;
  user_id: string | undefined;
  insert_id: string;
  time: number;
}

const PAUSE_BEFORE_SENDING = 5_000;
const MAX_WAITING = 1_000;
// Browsers refuse to finish larger requests for a page that is gone.
const MAX_KEPT_ALIVE = 60_000;

const TOO_MANY_REQUESTS = 429;

// The device's id tells people apart who aren't signed in. Where none can be kept, this one serves until the app ends.
const passingId = createUuid();

let apiKey = '';
let userId = '';
let waiting: SentEvent[] = [];
let isScheduled = false;

const sendWaiting = async () => {
  isScheduled = false;
  const events = waiting;
  if (events.length === 0) return;
  waiting = [];
  const deviceId = (await fetchUniqueId()) ?? passingId;
  const body = JSON.stringify({
    api_key: apiKey,
    events: events.map((event) => ({ ...event, device_id: deviceId })),
    options: { min_id_length: 1 },
  });
  const headers = { 'Content-Type': 'application/json' };
  const options = { method: 'POST', headers, body, keepalive: body.length < MAX_KEPT_ALIVE };
  const answer = await fetch(AMPLITUDE_URL, options).catch(() => null);
  // Offline, or the service is down or busy: they go out with the next event.
  if (!answer || answer.status >= 500 || answer.status === TOO_MANY_REQUESTS)
    waiting = [...events, ...waiting].slice(-MAX_WAITING);
};

export const startAnalytics = (key: string, user: string) => {
  // Who leaves the app may not come back, and then these events would never be sent.
  if (key && !apiKey) onAppStateChange((state) => state !== 'active' && sendWaiting());
  apiKey = key;
  userId = user;
};

export const setAnalyticsUser = (user: string) => {
  userId = user;
};

/** Without a key of the service the event goes no further than this device. */
export const logEvent = (name: string, properties: Properties) => {
  emitDeviceEvent('analytics', { name, properties });
  if (!apiKey) return;
  waiting.push({
    event_type: name,
    event_properties: properties,
    user_id: userId || undefined,
    insert_id: createUuid(),
    time: Date.now(),
  });
  if (!isScheduled) setTimeout(sendWaiting, PAUSE_BEFORE_SENDING);
  isScheduled = true;
};
