/*
 * Builds mailto links with a prepared subject and body. generateEmailUrl puts N/A for a missing
 * name, id or phone number, passes the particulars to the template that `mails` holds for the kind
 * of mail, and escapes what comes back. The templates can therefore insert those three without
 * checking them.
 */
import { deviceType, systemName, systemVersion } from './device/info';
import { SUPPORT_MAILBOX_ADDRESS, VERSION } from './settings';

export const EmailType = {
  REPORT_ISSUE: 'REPORT_ISSUE',
  REQUEST_PILOT: 'REQUEST_PILOT',
  REQUEST_CASE_ACCESS: 'REQUEST_CASE_ACCESS',
  SHARE_ITEM: 'SHARE_ITEM',
} as const;

/**
 * Shares its name with the object above, so one import gives both the values and the union of
 * their keys.
 */
export type EmailType = keyof typeof EmailType;

interface Particulars {
  subject?: string;
  body?: string;
  userId?: string | number;
  fullName?: string;
  phoneNumber?: string;
  contextIsrl?: string;
}

interface Mail {
  recipient: string;
  subject: string;
  body: string;
}

const closing = ({ fullName, userId }: Particulars) =>
  `Thanks,\n${fullName}\n\n----------\n\nUser ID: ${userId}\n`;

/**
 * The Record type demands a template for each kind: one added to EmailType alone doesn't compile.
 */
const mails: Record<EmailType, (particulars: Particulars) => Mail> = {
  // The empty last entry makes the joined text end with a line break.
  REPORT_ISSUE: ({ fullName, userId, phoneNumber }) => ({
    recipient: SUPPORT_MAILBOX_ADDRESS,
    subject: 'Report an issue',
    body: [
      'Can you describe what the issue is and/or how to reproduce the issue? \n\n\n',
      'Can we log into your account? [y/n] ',
      `User Name: ${fullName}`,
      `User ID: ${userId}`,
      `User Phone Number: ${phoneNumber}`,
      `Device Type: ${deviceType}`,
      `Operating System Info: ${systemName}, ${systemVersion}`,
      `Application Version: ${VERSION}`,
      '',
    ].join('\n'),
  }),
  REQUEST_PILOT: (particulars) => ({
    recipient: SUPPORT_MAILBOX_ADDRESS,
    subject: 'Request to join Corvana Pilot Program',
    body: `Hi, I'd like to join the Corvana Pilot Program. Can you help me with next steps?\n\n${closing(particulars)}`,
  }),
  REQUEST_CASE_ACCESS: (particulars) => ({
    recipient: SUPPORT_MAILBOX_ADDRESS,
    subject: 'Request to access a case',
    body: `Hi, I'd like to access the case with ISRL: ${particulars.contextIsrl}. Can you help me with next steps?\n\n${closing(particulars)}`,
  }),
  // Without a recipient: the user chooses whom to send it to.
  SHARE_ITEM: ({ subject = 'Check this Corvana item out!', body = '' }) => ({ recipient: '', subject, body }),
};

/** A link that opens the mail composer with a prepared message. */
export const generateEmailUrl = ({ emailType, ...given }: Particulars & { emailType: EmailType }): string => {
  // The replacements follow the spread, or an undefined that was passed in would overwrite them.
  // An id of 0 is kept, as `??` replaces only null and undefined, while `||` turns an empty name
  // or number into N/A as well.
  const { recipient, subject, body } = mails[emailType]({
    ...given,
    userId: given.userId ?? 'N/A',
    fullName: given.fullName || 'N/A',
    phoneNumber: given.phoneNumber || 'N/A',
  });
  // Without the escaping, the ampersand in "Bo & Co?" would end the body early; it goes out as
  // Bo%20%26%20Co%3F.
  return `mailto:${recipient}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
};
