export interface WireError {
  code?: string;
  title: string;
  desc: string;
  level: 'warning' | 'error';
}

/** The token is unknown or has ended: the only code of the service that makes the app log out. */
export const TOKEN_ENDED = 'CVN-ERR-21';
export const NO_RIGHT = 'CVN-ERR-56';

/** An answer of "no" whose texts a person reads on the screen. */
export class Refusal extends Error {
  constructor(
    readonly title: string,
    readonly desc: string,
    readonly code?: string,
    /** A browser prints every other status as an error, and a "no" is part of normal use. */
    readonly status = 200,
  ) {
    super(`${title}: ${desc}`);
  }

  toWire(): WireError {
    return { ...(this.code && { code: this.code }), title: this.title, desc: this.desc, level: 'error' };
  }
}

/** Of a request that the app would never make. */
export const malformed = (title: string, desc: string) => new Refusal(title, desc, undefined, 400);

/** What the caller is told of whatever was thrown. A fault of the service's own is printed here, not sent. */
export function asRefusal(error: unknown): Refusal {
  if (error instanceof Refusal) return error;
  console.error(error);
  return new Refusal(
    'Something went wrong',
    'The service met a fault of its own. Please try again.',
    undefined,
    500,
  );
}

export function found<T>(value: T | null | undefined, what: string): T {
  if (value === null || value === undefined)
    throw new Refusal(`${what} not found`, 'It may have been deleted, or the address is wrong.');
  return value;
}
