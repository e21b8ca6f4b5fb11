const Linking = vi.hoisted(() => ({ openURL: vi.fn(async () => true) }));
vi.mock('react-native', () => ({ Linking }));

// By its whole name, or the browser's file would be taken.
const { openLink } = await vi.importActual<typeof import('./openLink')>('./openLink.ts');

test('a phone opens a link, and tells when no app took it', async () => {
  expect(await openLink('mailto:help@corvana.example')).toBe(true);
  Linking.openURL.mockRejectedValueOnce(new Error('No activity found'));
  expect(await openLink('tel:911')).toBe(false);
});
