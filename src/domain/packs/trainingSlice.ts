/** The training programme keeps nothing of its own yet. */
type TrainingState = Record<string, never>;

declare module '@/runtime/store/state' {
  interface AppState {
    TRAINING?: TrainingState;
  }
}

export const INITIAL_STATE: TrainingState = {};

export const trainingReducer = (state = INITIAL_STATE): TrainingState => state;
