export interface Departure {
  /** Another tab asks for the app, and waits until this has ended. */
  handOver(): Promise<void>;
  /** The app is the other tab's now, handed over or taken: nothing may be written any more. */
  leave(): void;
}

/** A phone runs an app only once. */
export const becomeLiveTab = async (_departure: Departure): Promise<void> => undefined;
