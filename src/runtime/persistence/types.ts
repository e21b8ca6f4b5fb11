export interface Persistor {
  /** Writes at once what still waits to be written. */
  flush: () => Promise<void>;
  /** Stops writing; what waits to be written is forgotten. */
  pause: () => void;
  /** Writes the state anew, and from then on after every change. */
  resume: () => void;
  /** Removes the stored copy. */
  purge: () => Promise<void>;
}
