/** The page may run and be filled in, but not reach into the app or take its place. */
const ALLOWED = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

export const Page = ({ url, title }: { url: string; title?: string }) => (
  <iframe
    src={url}
    title={title ?? url}
    sandbox={ALLOWED}
    referrerPolicy="no-referrer"
    style={{ flex: 1, width: '100%', border: 0, backgroundColor: 'white' }}
  />
);
