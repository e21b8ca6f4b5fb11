/** Under these names the native toolkit reports to the app. */
export const EVENT_CHANGE = 'change';
export const RN_EVENT_KEYBOARD_WILL_SHOW = 'keyboardWillShow';
export const RN_EVENT_KEYBOARD_WILL_HIDE = 'keyboardWillHide';
export const RN_EVENT_KEYBOARD_DID_SHOW = 'keyboardDidShow';
export const RN_EVENT_KEYBOARD_DID_HIDE = 'keyboardDidHide';
