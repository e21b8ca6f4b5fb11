import { createHash } from 'node:crypto';

/** The same identifier for the same name at every start, so that links and tests keep working. */
export function fixedUuid(name: string): string {
  const hex = createHash('md5').update(name).digest('hex');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`;
}
