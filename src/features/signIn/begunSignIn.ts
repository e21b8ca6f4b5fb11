// In a browser somebody may type into the form before the app is there, which then goes on from what they typed.
import type { ShownNumber } from './inputs/PhoneFields';

export interface BegunSignIn {
  isByEmail: boolean;
  phone: ShownNumber;
  email: string;
}

let begun: BegunSignIn | undefined;

export const keepBegunSignIn = (next: BegunSignIn | undefined) => {
  begun = next;
};

/** For the one screen that goes on with it. */
export const takeBegunSignIn = () => {
  const latest = begun;
  begun = undefined;
  return latest;
};
