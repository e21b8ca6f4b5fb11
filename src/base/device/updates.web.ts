import type { UpdateStep } from './updates';

/** A page is always as new as its server: nothing is installed over the air. */
export const fetchUpdateLabel = async (): Promise<string | null> => null;

export const syncUpdate = async (
  _deploymentKey: string | null | undefined,
  _onStep: (step: UpdateStep) => void,
): Promise<void> => undefined;

/** Begins anew, as if the app had been closed and opened. */
export const restartApp = async () => window.location.reload();
