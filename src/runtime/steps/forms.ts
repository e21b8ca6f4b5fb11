import type { AppState } from '@/runtime/store/state';
import { type Step, stepChanged, stepNamed, stepTaken } from './slice';

/** The record of all steps that hold what is half filled in. Nothing of it is sent, and it ends with the login. */
export const FORMS = 'forms';

export const keptForm = (state: AppState, about: string) => stepNamed(state, { of: FORMS, key: about });

export const formFilledIn = (about: string, to: object) => stepTaken({ of: FORMS, key: about, to });

/** Does nothing where it was written on since. */
export const formEnded = (form: Step) => stepChanged(form);
