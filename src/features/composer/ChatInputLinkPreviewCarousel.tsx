import { useEffect, useState } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { getPreviewData } from '@/features/linkPreviews/getPreviewData';
import { LinkPreview } from '@/features/linkPreviews/LinkPreview';
import { findLinks } from '@/features/linkPreviews/links';
import { getPreviewDataCache } from '@/features/linkPreviews/previewCache';
import { hasRenderableData, type PreviewData } from '@/features/linkPreviews/previewData';
import { SnapRow } from '@/ui/carousel/SnapRow';

interface Props {
  message?: string;
  style?: StyleProp<ViewStyle>;
  linkPreviewStyle?: StyleProp<ViewStyle>;
}

/** Each letter of an address that is being typed makes another link, and none of those is worth a fetch. */
const TYPING_PAUSE = 500;
const MAX_CARD_HEIGHT = 120;

type Previews = ReadonlyMap<string, PreviewData | null | undefined>;

/** The links that have been looked up, if any has something to show: stored ones at once, others after a pause. */
const usePreviewedLinks = (message: string): string[] => {
  const [fetched, setFetched] = useState<Previews>(new Map());
  const links = findLinks(message);
  const previewOf = (link: string) => fetched.get(link) ?? getPreviewDataCache({ unparsedLink: link });
  const unknown = links.filter((link) => !fetched.has(link) && !previewOf(link)).join(' ');

  useEffect(() => {
    if (!unknown) return;
    const timer = setTimeout(() => {
      for (const link of unknown.split(' ')) {
        getPreviewData(link).then((preview) => setFetched((before) => new Map(before).set(link, preview)));
      }
    }, TYPING_PAUSE);
    return () => clearTimeout(timer);
  }, [unknown]);

  const known = links.filter((link) => fetched.has(link) || previewOf(link));
  return known.some((link) => hasRenderableData(previewOf(link))) ? known : [];
};

/** How the links of a message will look. */
export const ChatInputLinkPreviewCarousel = ({ message = '', style, linkPreviewStyle }: Props) => {
  const links = usePreviewedLinks(message);
  if (links.length === 0) return null;
  return (
    <SnapRow style={style}>
      {links.map((link) => (
        <ScrollView key={link} keyboardShouldPersistTaps="always" style={{ maxHeight: MAX_CARD_HEIGHT }}>
          <LinkPreview linkText={link} disabled style={linkPreviewStyle} />
        </ScrollView>
      ))}
    </SnapRow>
  );
};
