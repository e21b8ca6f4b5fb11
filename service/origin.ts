/**
 * Stands for the service's own origin in stored addresses. The answer gets the origin by which the caller
 * reached the service, since a page from "localhost" may not treat "127.0.0.1" as its own.
 */
export const HERE = 'http://service.corvana.invalid';

/** Stands for the host of short links: the other name of this machine. */
export const SHORT_LINKS = 'http://short.corvana.invalid';

const LOOPBACK_HOST = /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/;

export const isLoopbackHost = (host: string | undefined): host is string => LOOPBACK_HOST.test(host ?? '');

const otherName = (host: string) =>
  host.startsWith('localhost')
    ? host.replace('localhost', '127.0.0.1')
    : host.replace(/^(127[.0-9]+|\[::1\])/, 'localhost');

/** Writes whole addresses for whoever reached the service under the name `host`. */
export function fillOrigins(text: string, host: string | undefined): string {
  const own = isLoopbackHost(host) ? host : '127.0.0.1';
  return text.replaceAll(HERE, `http://${own}`).replaceAll(SHORT_LINKS, `http://${otherName(own)}`);
}

/** Where a short link leads, for whoever came by the host of the short links. */
export const fillLinkTarget = (link: string, host: string | undefined): string =>
  fillOrigins(link.replace(HERE, SHORT_LINKS), host);
