/** Errors that nobody has caught; what the browser does about them stays as it was. */
export const onUncaughtError = (listener: (error: unknown) => void) => {
  window.addEventListener('error', ({ error, message }) => listener(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => listener(reason));
};
