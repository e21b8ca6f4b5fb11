type Handler = (error: unknown, isFatal?: boolean) => void;

const { ErrorUtils } = globalThis as unknown as {
  ErrorUtils: { getGlobalHandler(): Handler; setGlobalHandler(handler: Handler): void };
};

/** Errors that nobody has caught; what the system does about them stays as it was. */
export const onUncaughtError = (listener: (error: unknown) => void) => {
  const systemHandler = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    listener(error);
    systemHandler(error, isFatal);
  });
};
