/**
 * Stands for the service's own origin in stored addresses. The answer gets the origin by which the caller
 * reached the service, since a page from "localhost" may not treat "127.0.0.1" as its own.
 */
export const HERE = 'http://service.corvana.invalid';

const LOOPBACK_HOST = /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/;

export const isLoopbackHost = (host: string | undefined): host is string => LOOPBACK_HOST.test(host ?? '');

export const originOf = (host: string | undefined): string =>
  isLoopbackHost(host) ? `http://${host}` : 'http://127.0.0.1';
