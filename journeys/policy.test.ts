/*
 * Checks two limits on the served page, that it runs no foreign script and cannot be framed by
 * another origin, and that a plain request without a browser still gets it.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { address, openApp } from './app';
import { isHome, logIn } from './signIn';

test('the page runs no script that is not its own', async () => {
  const page = await logIn();
  await isHome(page);
  // The foreign script is answered properly here, so the failure below cannot come from an
  // unreachable host.
  await page.route('https://elsewhere.example/*', (route) =>
    route.fulfill({ body: '', contentType: 'text/javascript' }),
  );
  await expect(page.addScriptTag({ content: 'window.hasRun = true' })).rejects.toThrow(
    /Content Security Policy/,
  );
  await expect(page.addScriptTag({ url: 'https://elsewhere.example/a.js' })).rejects.toThrow();
});

test('another origin cannot frame the app', async () => {
  const foreign = createServer((_, response) =>
    response.setHeader('Content-Type', 'text/html').end(`<iframe src="${address()}"></iframe>`),
  );
  await new Promise<void>((resolve) => foreign.listen(0, '127.0.0.1', resolve));
  const page = await openApp('/ping');
  await page.goto(`http://127.0.0.1:${(foreign.address() as AddressInfo).port}`);
  foreign.close();
  expect(page.frames()[1]?.url()).not.toBe(address());
});

test('the page is served also to who does not say what they accept', async () => {
  expect((await fetch(address())).status).toBe(200);
});
