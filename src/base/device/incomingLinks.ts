import { Linking } from 'react-native';

let isOpeningLinkTold = false;

/** Tells of the link that started the app, once, and of every later one. Returns how to stop the listening. */
export const onIncomingLink = (listener: (url: string, hasStartedApp: boolean) => void) => {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url, false));
  if (!isOpeningLinkTold) {
    isOpeningLinkTold = true;
    Linking.getInitialURL().then(
      (url) => url && listener(url, true),
      () => undefined,
    );
  }
  return () => subscription.remove();
};

/** Only a browser knows it before it is asked. */
export const isOpenedByLink: boolean = false;

/** The system starts the app with its link again. */
export const keepLink = (_link: string | null): void => {};
