import { Dimensions, Keyboard, type KeyboardEvent, Platform } from 'react-native';
import {
  RN_EVENT_KEYBOARD_DID_HIDE,
  RN_EVENT_KEYBOARD_DID_SHOW,
  RN_EVENT_KEYBOARD_WILL_HIDE,
  RN_EVENT_KEYBOARD_WILL_SHOW,
} from '@/base/platformEventNames';

/** What is read of a keyboard event: its final frame, and how long it takes to get there (ms). */
export interface KeyboardFrameEvent {
  endCoordinates: { height: number };
  duration: number;
}

export interface KeyboardListeners {
  willShow(event: KeyboardFrameEvent): void;
  didShow(event: KeyboardFrameEvent): void;
  willHide(): void;
  didHide(): void;
}

/** Android leaves out the part that lies over its navigation buttons. Where the window ends above the keyboard it says 0. */
const frameOf = (event: KeyboardEvent): KeyboardFrameEvent => {
  const { height, screenY } = event.endCoordinates;
  if (Platform.OS !== 'android') return event;
  const covered = height > 0 ? Math.max(height, Dimensions.get('screen').height - screenY) : 0;
  return { ...event, endCoordinates: { height: covered } };
};

export const listenToKeyboard = (listeners: KeyboardListeners): (() => void) => {
  const subscriptions = [
    Keyboard.addListener(RN_EVENT_KEYBOARD_WILL_SHOW, (event: KeyboardEvent) =>
      listeners.willShow(frameOf(event)),
    ),
    Keyboard.addListener(RN_EVENT_KEYBOARD_DID_SHOW, (event: KeyboardEvent) =>
      listeners.didShow(frameOf(event)),
    ),
    Keyboard.addListener(RN_EVENT_KEYBOARD_WILL_HIDE, () => listeners.willHide()),
    Keyboard.addListener(RN_EVENT_KEYBOARD_DID_HIDE, () => listeners.didHide()),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
};
