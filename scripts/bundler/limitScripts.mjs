// Lets the built page run no scripts but its own and the payment provider's, whoever serves it.
import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const PAYMENT_PROVIDER = ['https://js.stripe.com', 'https://*.js.stripe.com'];

export const limitScripts = (folder) => {
  const file = join(folder, 'index.html');
  const page = readFileSync(file, 'utf8');
  const inline = [...page.matchAll(/<script(?![^>]*\ssrc=)[^>]*>(.*?)<\/script>/gs)].map(
    // A browser reads every line's end as a line feed.
    ([, code]) => `'sha256-${createHash('sha256').update(code.replaceAll('\r\n', '\n')).digest('base64')}'`,
  );
  const scripts = ["'self'", ...inline, ...PAYMENT_PROVIDER].join(' ');
  const policy = `script-src ${scripts}; object-src 'none'; base-uri 'none'`;
  const tag = `<meta http-equiv="Content-Security-Policy" content="${policy}" />`;
  writeFileSync(file, page.replace(/<meta charset[^>]*>/, `$&${tag}`));
};
