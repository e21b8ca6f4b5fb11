/** Errors that nobody has caught; what the browser does about them stays as it was. */
export const onUncaughtError = (listener: (error: unknown) => void) => {
  // Without an error it is a notice of the browser's own, such as that a layout took two turns.
  window.addEventListener('error', ({ error }) => error && listener(error));
  window.addEventListener('unhandledrejection', ({ reason }) => listener(reason));
};
