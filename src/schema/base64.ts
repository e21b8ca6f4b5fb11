const URL_SAFE = /^(?:[\w-]{4})*(?:[\w-]{2}(?:==)?|[\w-]{3}=?)?$/;

/** The form that may stand in links: "-" and "_" in place of "+" and "/", with the "=" at the end kept. */
export const toUrlBase64 = (bytes: ArrayLike<number>) => {
  let units = '';
  for (let at = 0; at < bytes.length; at++) units += String.fromCharCode(bytes[at] as number);
  return btoa(units).replace(/\+/g, '-').replace(/\//g, '_');
};

/** Links lose the "=" at their end easily, so it may be missing; any other departure is an error. */
export const fromUrlBase64 = (text: string) => {
  if (!URL_SAFE.test(text)) throw new TypeError('invalid URL-safe base64 text');
  const units = atob(text.replace(/-/g, '+').replace(/_/g, '/'));
  const bytes = new Uint8Array(units.length);
  for (let at = 0; at < units.length; at++) bytes[at] = units.charCodeAt(at);
  return bytes;
};
