const Linking = vi.hoisted(() => ({ canOpenURL: async () => false, openURL: vi.fn() }));
vi.mock('react-native', () => ({ Linking, Platform: { OS: 'android' } }));

// By its whole name, or the browser's file would be taken.
const { openLink } = await vi.importActual<typeof import('./openLink')>('./openLink.ts');

test('Android opens a link of which it says that it cannot, and tells when no app took it', async () => {
  expect(await openLink('mailto:help@corvana.example')).toBe(true);
  Linking.openURL.mockRejectedValueOnce(new Error('No activity found'));
  expect(await openLink('tel:911')).toBe(false);
});
