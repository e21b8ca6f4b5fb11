/*
 * Signs users up and in with codes sent to a phone number or e-mail address, and changes those
 * identifiers later. Identifying finds or creates the user and stores a code under the identifier;
 * verifying compares the code, marks the identifier as verified, completes a new account and hands
 * out a token. A signed-in user goes a similar way for a new number or address, which joins the
 * account only in the verifying step. The map of codes links the two steps, so a code must be sent
 * before it can be checked.
 */
import { createHash, randomInt } from 'node:crypto';
import { identifierOf, readEmail, readPhoneNumber, userWithEmail, userWithPhone } from '../identifiers';
import { found, Refusal } from '../refusal';
import { type Area, type Call, post, V2, V3 } from '../router';
import { emptyUser } from '../seed/users';
import type { Service } from '../service';
import { giveSignUpBonus } from './economy/ledger';
import { nextUserId, ownUser, type User } from './users';

interface SentCode {
  code: string;
  userId: number;
  /** Where it went; with the e-mail fallback that is not the identifier it stands for. */
  sentTo: string;
  /**
   * Carried over when the same code is sent again, so asking again wins no further tries.
   */
  wrongTries: number;
}

declare module '../state' {
  interface State {
    /** Login token → user id. */
    tokens: Map<string, number>;
    /** Phone number or e-mail address → the code that proves it. */
    codes: Map<string, SentCode>;
  }
}

/**
 * Once this many wrong entries are counted, the code is refused even when typed correctly, until
 * another is sent.
 */
const MAX_WRONG_CODES = 10;

/**
 * Cutting the ISO time to 16 characters drops the seconds, so 12:34:05 and 12:34:56 UTC give the
 * same code. The app must hash the same text with the same secret.
 */
const minuteCode = (date: Date) => {
  const minute = date.toISOString().slice(0, 16).replace('T', ' ');
  const secret = process.env.MOBILE_VERIFICATION_CODE ?? 'dev-code';
  return createHash('md5').update(`${minute}:${secret}`).digest('hex');
};

/**
 * The code of the minute before is accepted too, so one made at 12:34:59 still passes at 12:35:01.
 * A missing header turns into the text "undefined", which matches neither.
 */
function checkGenuineApp(headers: Call['headers']) {
  const now = Date.now();
  const valid = [now, now - 60_000].map((time) => minuteCode(new Date(time)));
  if (!valid.includes(`${headers['mobile-verification']}`))
    throw new Refusal('App not recognised', 'Please check the clock of your device, and update the app.');
}

/** Makes a code for an identifier and "sends" it: the console shows it, and the control interface gives it. */
export function sendCode(service: Service, userId: number, identifier: string, sentTo = identifier): string {
  // An earlier code is reused only for the same user and below the limit of wrong tries; otherwise
  // the new entry starts with no wrong tries.
  const before = service.state.codes.get(identifier);
  // Who asks again may type the code of either message.
  const sameAgain = before?.userId === userId && before.wrongTries < MAX_WRONG_CODES ? before : undefined;
  // A number on offer gets its preset code, unless an earlier one is reused. Without either, the
  // code is random and filled up with zeros: 42 becomes "000042".
  const offered = service.offers.find((offer) => offer.phoneNumber === identifier)?.code;
  const code = sameAgain?.code ?? offered ?? String(randomInt(1_000_000)).padStart(6, '0');
  // The latest code stands last.
  service.state.codes.delete(identifier);
  // Setting a key that is still there would keep its old place in the map, and the verify route
  // relies on the order to find a user's latest code.
  service.state.codes.set(identifier, { code, userId, sentTo, wrongTries: sameAgain?.wrongTries ?? 0 });
  // Whoever started the service has been told the offered ones.
  if (code !== offered) service.say(`Code for ${sentTo}: ${code}`);
  return code;
}

/**
 * Returns quietly when the code fits and throws otherwise. The first ten wrong entries are each
 * answered with "Incorrect code"; after them the limit is met before the comparison.
 */
function checkCode(service: Service, userId: number, identifier: string, code: string): void {
  const sent = service.state.codes.get(identifier);
  // Without an entry the left side is undefined, so a missing code and one sent for another user
  // are refused alike.
  if (sent?.userId !== userId) throw new Refusal('No code was sent', 'Please ask for a new code.');
  if (sent.wrongTries >= MAX_WRONG_CODES)
    throw new Refusal('Too many wrong codes', 'Please press "Resend code" and use the new one.');
  // A code stays good after its first use: the answer may have been lost on the way to the phone.
  if (sent.code === code) return;
  sent.wrongTries += 1;
  throw new Refusal('Incorrect code', 'Please check the code and try again.');
}

/**
 * Both lists are searched for the identifier; one found in neither changes nothing.
 */
function markVerified(user: User, identifier: string): void {
  for (const phone of user.phone_numbers) if (phone.phone_number === identifier) phone.status = 'V';
  for (const email of user.emails) if (email.email === identifier) email.verified = true;
}

const unknownAccount = () =>
  new Refusal('We could not find your account', 'Please check what you typed, or sign up for a new account.');

/**
 * The account is stored at once, before anything is proved, with its number and address marked as
 * unverified. The verify route sets the joining date later.
 */
function signUp(service: Service, phone: string | undefined, email?: string): User {
  const user = emptyUser(nextUserId(service.state));
  if (phone) user.phone_numbers = [{ phone_number: phone, primary: true, status: 'NV' }];
  if (email) user.emails = [{ email, primary: true, verified: false }];
  service.state.users.set(user.id, user);
  return user;
}

/**
 * Staff who set include_code get the code itself as well; for others the spread adds no field at
 * all.
 */
function answerIdentify({ caller }: Pick<Call, 'caller'>, user: User, code: string, include?: boolean) {
  return {
    user_id: user.id,
    new_user: user.date_joined === null,
    has_verified_email: user.emails.some((email) => email.verified),
    ...(include && caller?.is_staff && { email_code: code }),
  };
}

/**
 * The const assertion keeps the literal types, which the handlers pass to Call to type their body.
 */
const PHONE_BODY = {
  phone_number: 'text',
  login_only: 'text?',
  include_code: 'boolean?',
  email_fallback: 'boolean?',
  build_flavor: 'text?',
} as const;
const EMAIL_BODY = { email: 'text', phone_number: 'text?', include_code: 'boolean?' } as const;

/**
 * Makes the handler for both routes: login refuses an unknown number, while sign-up creates a user
 * for it. A known number leads to its existing account either way, so signing up twice makes no
 * second one.
 */
const byPhone = (isSignUp: boolean) => (call: Call<string, Record<never, never>, typeof PHONE_BODY>) => {
  const { service, state, headers, body } = call;
  checkGenuineApp(headers);
  const phone = readPhoneNumber(body.phone_number);
  const user = userWithPhone(state, phone) ?? (isSignUp ? signUp(service, phone) : null);
  if (!user) throw unknownAccount();
  const email = user.emails.find((entry) => entry.verified)?.email;
  if (body.email_fallback && !email)
    throw new Refusal('No verified email', 'This account has no verified email address to send the code to.');
  // The code is stored under the phone number even when it goes to the e-mail address, so
  // verifying looks it up by the number.
  const code = sendCode(service, user.id, phone, body.email_fallback ? email : phone);
  return answerIdentify(call, user, code, body.include_code);
};

const byEmail = (isSignUp: boolean) => (call: Call<string, Record<never, never>, typeof EMAIL_BODY>) => {
  const { service, state, headers, body } = call;
  checkGenuineApp(headers);
  const email = readEmail(body.email);
  // Used only when a user is created: the number is stored with the account, but the code goes to
  // the e-mail address.
  const phone = body.phone_number ? readPhoneNumber(body.phone_number) : undefined;
  const user = userWithEmail(state, email, !isSignUp) ?? (isSignUp ? signUp(service, phone, email) : null);
  if (!user) throw unknownAccount();
  return answerIdentify(call, user, sendCode(service, user.id, email), body.include_code);
};

export const signIn: Area = {
  seed(state) {
    state.tokens = new Map();
    state.codes = new Map();
  },
  routes: [
    post(`${V3}/login/phone-number.json/`, { open: true, body: PHONE_BODY }, byPhone(false)),
    post(`${V3}/signup/phone-number.json/`, { open: true, body: PHONE_BODY }, byPhone(true)),
    post(`${V3}/login/email.json/`, { open: true, body: EMAIL_BODY }, byEmail(false)),
    post(`${V3}/signup/email.json/`, { open: true, body: EMAIL_BODY }, byEmail(true)),
    post(
      `${V3}/verify.json/`,
      {
        open: true,
        body: { user_id: 'number', email_code: 'text', identifier: 'text?', device_id: 'text?' },
      },
      ({ service, state, headers, body }) => {
        checkGenuineApp(headers);
        // When the call names no identifier, the user's most recent code counts.
        const latest = [...state.codes].findLast(([, sent]) => sent.userId === body.user_id)?.[0];
        const identifier = body.identifier ? identifierOf(body.identifier) : (latest ?? '');
        // Throws on a wrong code, before anything about the user is changed.
        checkCode(service, body.user_id, identifier, body.email_code);
        const user = found(state.users.get(body.user_id), 'User');
        markVerified(user, identifier);
        // Only the first verification completes the account, so a later login gives no second
        // bonus.
        if (!user.date_joined) {
          user.date_joined = new Date().toISOString();
          giveSignUpBonus(state, user);
        }
        return { logged_in: true, user, auth_token: service.signIn(user.id) };
      },
    ),
    // Both answer also to a token that has ended: a logout must not be met with "please log in again".
    post(
      `${V2}/logout.json/`,
      { open: true, body: { 'auth-token': 'text?' } },
      ({ state, body, headers }) => {
        // A token in the body goes before the one in the header. Deleting an unknown token does
        // nothing, so logging out twice gives the same answer.
        state.tokens.delete(body['auth-token'] ?? `${headers['auth-token']}`);
        return true;
      },
    ),
    post(
      `${V2}/devices/{device}/`,
      {
        open: true,
        body: { app: 'text', os_type: 'text', fcm_registration_id: 'text?', user_logged_in: 'boolean' },
      },
      // This service sends no pushes.
      () => true,
    ),
    // A new number or address takes effect once its code has come back.
    post(`${V3}/users/{id}/phone-number`, { body: { new_phone_number: 'text' } }, (call) => {
      const user = ownUser(call);
      const phone = readPhoneNumber(call.body.new_phone_number);
      const owner = userWithPhone(call.state, phone);
      // The user's own number passes, so a code can be asked for it again.
      if (owner && owner !== user)
        throw new Refusal('Number already in use', 'Another account has this phone number.');
      // The account itself is still unchanged; the identifier/verify route takes the number over.
      sendCode(call.service, user.id, phone);
      return true;
    }),
    post(`${V3}/users/{id}/email`, { body: { new_email: 'text' } }, (call) => {
      const user = ownUser(call);
      const email = readEmail(call.body.new_email);
      const owner = userWithEmail(call.state, email, true);
      if (owner && owner !== user)
        throw new Refusal('Email already in use', 'Another account has this email address.');
      sendCode(call.service, user.id, email);
      return true;
    }),
    post(`${V3}/users/{id}/identifier/verify`, { body: { code: 'text', identifier: 'text' } }, (call) => {
      const user = ownUser(call);
      const identifier = identifierOf(call.body.identifier);
      checkCode(call.service, user.id, identifier, call.body.code);
      // An address goes to the front as the primary one, and the others stay but are no longer
      // primary; the filter prevents a double entry. A phone number replaces the whole list
      // instead.
      if (identifier.includes('@'))
        user.emails = [
          { email: identifier, primary: true, verified: true },
          ...user.emails
            .filter(({ email }) => email !== identifier)
            .map((entry) => ({ ...entry, primary: false })),
        ];
      else user.phone_numbers = [{ phone_number: identifier, primary: true, status: 'V' }];
      return user;
    }),
    post(`${V2}/users/{id}/verify/email`, { body: { email: 'text' } }, (call) => {
      const user = ownUser(call);
      const email = readEmail(call.body.email);
      // Unlike the route for a new address, this one takes only an address that the account
      // already lists.
      if (!user.emails.some((entry) => entry.email === email))
        throw new Refusal('Unknown email', 'This address does not belong to your account.');
      sendCode(call.service, user.id, email);
      return true;
    }),
  ],
};
