/*
 * Picks the view for a file by its kind and lays the loading and failure states over or in place
 * of it. The view reports its progress through onLoadStart, onLoad and onError, which are the only
 * things besides a retry that move the status.
 */
import { type ComponentType, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import { MEDIA_TYPE } from '@/models/media';
import { useInsets } from '@/ui/hooks/useInsets';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Spinner } from '@/ui/progress/Spinner';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { kindOfUrl } from '../mediaKind';
import { useAccessUrl } from '../useAccessUrl';
import { BAR_HEIGHT, type ContentProps } from './contentProps';
import { DocumentView } from './DocumentView';
import { VideoPlayer } from './VideoPlayer';
import { ZoomableImage } from './ZoomableImage';

interface Props extends Pick<ContentProps, 'onPress' | 'onZoomChange'> {
  mediaUrl?: string | null;
  /** Off for files that need no login. */
  addAuth?: boolean;
  /** Of a picture's frame. */
  style?: StyleProp<ViewStyle>;
}

/**
 * The Record type asks for a view for each kind, so a new media type won't compile until it has
 * one here.
 */
const views: Record<MEDIA_TYPE, ComponentType<ContentProps>> = {
  IMAGE: ZoomableImage,
  VIDEO: VideoPlayer,
  PDF: DocumentView,
};

/** One page of the viewer: a picture, a video or a document. */
export const MediaPreviewItem = ({ mediaUrl, addAuth = true, style, ...handlers }: Props) => {
  const { white } = useTheme().colors;
  const insets = useInsets();
  // The address to load from. Without one the page stays empty, with neither spinner nor message.
  const url = useAccessUrl(mediaUrl, addAuth);
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading');
  if (!url) return null;

  // The failed view is taken out of the tree here. A press sets the status back to loading, which
  // mounts a new one, and that starts its load afresh.
  if (status === 'failed')
    return (
      <CvnPressableOpacity onPress={() => setStatus('loading')} style={[styles.page, styles.failure]}>
        <Text role="alert" type={TextClass.p3} style={[styles.failureText, { color: white }]}>
          {t('general_failed_to_load_image')}
        </Text>
      </CvnPressableOpacity>
    );

  // Judged by the address as it was passed in, not by the one made for access.
  const kind = kindOfUrl(mediaUrl);
  const Content = views[kind];
  // Players and documents have controls of their own, which the viewer's must not cover.
  const betweenBars = { marginTop: insets.top + BAR_HEIGHT, marginBottom: insets.bottom + BAR_HEIGHT };
  // The view is mounted while the spinner still shows, since it is the view that loads the file
  // and ends that state. The style prop applies to pictures only; the other kinds get the margins.
  return (
    <View style={[styles.page, kind === MEDIA_TYPE.IMAGE ? style : betweenBars]}>
      <Content
        {...handlers}
        url={url}
        onLoadStart={() => setStatus('loading')}
        onLoad={() => setStatus('loaded')}
        onError={() => setStatus('failed')}
      />
      {status === 'loading' && <Spinner color={white} style={commonStyles.fullAbsolute} />}
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  failure: { justifyContent: 'center' },
  failureText: { textAlign: 'center' },
});
