import { Keyboard, type KeyboardEvent } from 'react-native';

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

export const listenToKeyboard = (listeners: KeyboardListeners): (() => void) => {
  const subscriptions = [
    Keyboard.addListener('keyboardWillShow', (event: KeyboardEvent) => listeners.willShow(event)),
    Keyboard.addListener('keyboardDidShow', (event: KeyboardEvent) => listeners.didShow(event)),
    Keyboard.addListener('keyboardWillHide', () => listeners.willHide()),
    Keyboard.addListener('keyboardDidHide', () => listeners.didHide()),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
};
