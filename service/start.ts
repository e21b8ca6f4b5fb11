// The service as people start it: on one known port, with a way in for them to try.
import { randomInt } from 'node:crypto';
import { startService } from './main';
import { NEWCOMER_ID, phoneNumberOf } from './seed/people';

/**
 * With `||` an empty PORT also falls back to 4010.
 */
const port = Number(process.env.PORT || 4010);
/**
 * The upper bound is exclusive, so 42 becomes "000042" and 999999 is the highest. All offered
 * numbers share this code.
 */
const code = String(randomInt(1_000_000)).padStart(6, '0');
const numbers = [7, 41, 9, NEWCOMER_ID].map(phoneNumberOf);
/**
 * Follows the order of the list above; change both together.
 */
const [member, colleague, staff, newcomer] = numbers;
const offers = numbers.map((phoneNumber) => ({ phoneNumber, code }));

startService({ port, offers, say: console.log }).then(
  ({ url }) => {
    console.log(`Corvana runs at ${process.env.APP_URL ?? url}`);
    console.log(`Log in with the phone number ${member} and the code ${code}.`);
    console.log(
      `Her colleague Kofi, for a second browser profile, is ${colleague}; a staff member is ${staff}.`,
    );
    console.log(`Sign up, and go through the first steps, with ${newcomer} and the same code.`);
  },
  (error: NodeJS.ErrnoException) => {
    const isTaken = error.code === 'EADDRINUSE';
    console.error(isTaken ? `Port ${port} is taken. Choose another one with PORT=…` : error.message);
    // Setting the exit code, rather than exiting at once, lets the message be written out first.
    process.exitCode = 1;
  },
);
