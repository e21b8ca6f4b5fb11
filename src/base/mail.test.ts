/*
 * Checks the links that generateEmailUrl makes by parsing them back into recipient, subject and
 * body, so that the tests compare what a mail composer would read and not the escaped text.
 */
import { generateEmailUrl } from './mail';
import { SUPPORT_MAILBOX_ADDRESS } from './settings';

const read = (url: string) => {
  // URLSearchParams would read a plus as a space, which it doesn't mean in a mailto link, so it is
  // escaped to survive as itself.
  const { pathname, searchParams } = new URL(url.replaceAll('+', '%2B'));
  return { to: pathname, subject: searchParams.get('subject'), body: searchParams.get('body') };
};

test('a mail to the support names the user, also one whose name looks like a link', () => {
  const mail = read(generateEmailUrl({ emailType: 'REPORT_ISSUE', fullName: 'Bo & Co?', userId: 7 }));
  expect(mail).toMatchObject({ to: SUPPORT_MAILBOX_ADDRESS, subject: 'Report an issue' });
  // Of the four line breaks three end the question itself; the fourth comes from joining the
  // lines.
  expect(mail.body).toContain('reproduce the issue? \n\n\n\nCan we log into your account? [y/n] \n');
  expect(mail.body).toContain(
    'User Name: Bo & Co?\nUser ID: 7\nUser Phone Number: N/A\nDevice Type: Handset\n',
  );
});

test('a shared item has no recipient yet', () => {
  const mail = read(generateEmailUrl({ emailType: 'SHARE_ITEM', body: 'https://a.example/x?a=1&b=2' }));
  expect(mail).toEqual({
    to: '',
    subject: 'Check this Corvana item out!',
    body: 'https://a.example/x?a=1&b=2',
  });
});
