/*
 * Puts the viewer together: the pager with its pages below, the controls above, and a modal around
 * both. The list of pages is fixed on opening, and the index is the state that pager, controls,
 * download and deletion share. Arrow keys and arrow buttons both go through turn, which moves the
 * pager; the pager then reports the new index back. Zooming in a page switches off swiping and
 * flinging, so that a drag moves only the picture.
 */
import { useRef, useState } from 'react';
import { Platform, StatusBar, StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { MEDIA_TYPE } from '@/models/media';
import { useFling } from '@/ui/card/useFling';
import { useFocusEffectCustomAndroidNavBarColor } from '@/ui/card/useFocusEffectCustomAndroidNavBarColor';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { clipped } from '@/ui/motion/webStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { kindOfUrl } from '../mediaKind';
import type { MediaViewerParams } from '../openMediaViewer';
import { Controls } from './Controls';
import { downloadMedia } from './downloadMedia';
import { MediaPreviewItem } from './MediaPreviewItem';
import { Pager, type PagerHandle } from './Pager';
import { useBars } from './useBars';
import { useDialogKeys } from './useDialogKeys';

interface Props {
  navigation: { isFocused(): boolean; goBack(): void };
  route: { params?: Partial<MediaViewerParams> };
}

/** Not the settings' flag, to which a browser counts as Android too. */
const IS_ANDROID = Platform.OS === 'android';

/**
 * Keys that are missing here give undefined and are left to others.
 */
const STEPS: Record<string, number | undefined> = { ArrowLeft: -1, ArrowRight: 1 };

/** The pages, and which of them was asked for once the empty entries are gone. */
const pagesOf = ({ mediaUrls = [], selectedIndex = 0 }: Partial<MediaViewerParams>) => {
  // An empty array in place of a missing address makes flatMap drop it.
  const urls = mediaUrls.flatMap((url) => url || []);
  // Counts the usable entries before the selected one. For ['a', null, 'b'] with 2 selected that
  // is 1, the place of 'b' in the shortened list. A selection past the end lands on the last page,
  // and an empty list gives 0.
  const before = mediaUrls.slice(0, Math.max(selectedIndex, 0)).filter(Boolean).length;
  return { urls, first: Math.max(Math.min(before, urls.length - 1), 0) };
};

/** Pictures, videos and documents over the whole screen, one on each page. */
export const MediaPreviewModal = ({ navigation, route: { params = {} } }: Props) => {
  const { addAuth = true, showImageModalDownloadButton = true, showImageModalDeleteButton } = params;
  const { black2, black2Darker } = useTheme().colors;
  useFocusEffectCustomAndroidNavBarColor({ color: black2Darker, colorDark: black2Darker, isDark: true });

  // Worked out once, so the pages don't shift under the index if the params change. The render
  // slots and onDeletePress get an index into this shortened list, not into mediaUrls.
  const [{ urls, first }] = useState(() => pagesOf(params));
  const [index, setIndex] = useState(first);
  const [isZoomed, setIsZoomed] = useState(false);
  const url = urls[index] ?? '';
  const isDocument = kindOfUrl(url) === MEDIA_TYPE.PDF;
  const bars = useBars();

  // Goes back only while the viewer has the focus; a second call during closing would otherwise
  // take the screen beneath away too.
  const leave = () => navigation.isFocused() && navigation.goBack();
  // Tells onClose first and then leaves. The same check on the focus keeps a repeated close from
  // telling it twice.
  const close = () => {
    if (navigation.isFocused()) params.onClose?.();
    leave();
  };
  // A finger that moves an enlarged picture or a document means no more than that.
  const flingHandlers = useFling((direction) => direction === 'down' && close());
  // A fling is open only to a picture at its normal size, or a video, and not on Android.
  const canFling = !IS_ANDROID && !isZoomed && !isDocument;

  const pager = useRef<PagerHandle>(null);
  // Past either end there is no address, as for urls[-1], so the page stays. The bars come up all
  // the same, and their dimmed arrow shows why.
  const turn = (step: number) => {
    if (urls[index + step]) pager.current?.turnTo(index + step);
    bars.show();
  };
  const frame = useRef<View>(null);
  // Returns true for both arrow keys, even at an end where no page turns, to say that the key was
  // taken.
  useDialogKeys(frame, (key) => {
    const step = STEPS[key];
    if (step) turn(step);
    return Boolean(step);
  });

  // Hands over leave and not close, so making way for the permission question does not call
  // onClose.
  const download = () => downloadMedia({ url, addAuth, leave, onSuccess: params.onDownloadSuccess });

  return (
    <CvnModal
      aria-label={t('media_viewer')}
      useSafeArea={false}
      backdropColor={black2}
      // No background is left to press: Escape closes like the button, and Android's back button does not.
      closeHandler={IS_ANDROID ? undefined : close}
      popupContainerStyle={styles.whole}
      popupKeyboardAvoidingViewStyle={styles.whole}
      popupStyle={[styles.whole, styles.card, { backgroundColor: black2 }]}
    >
      {!IS_ANDROID && <StatusBar hidden />}
      <View
        ref={frame}
        {...(canFling && flingHandlers)}
        onPointerMove={({ nativeEvent }) => nativeEvent.pointerType === 'mouse' && bars.show()}
        style={[styles.whole, clipped]}
      >
        <Pager
          ref={pager}
          count={urls.length}
          index={index}
          onIndexChange={setIndex}
          isSwipeable={!isZoomed}
          renderPage={(page) => (
            <MediaPreviewItem
              mediaUrl={urls[page]}
              addAuth={addAuth}
              onPress={bars.toggle}
              onZoomChange={setIsZoomed}
            />
          )}
        />
        <Controls
          renderHeaderLeft={params.renderHeaderLeft}
          renderFooterLeft={params.renderFooterLeft}
          renderFooterMiddle={params.renderFooterMiddle}
          index={index}
          count={urls.length}
          // A browser keeps the taps on a document to itself, so nothing would bring the bars back.
          areShown={bars.areShown || (isDocument && Platform.OS === 'web')}
          onPress={bars.toggle}
          onTurn={turn}
          onClose={close}
          onDownload={showImageModalDownloadButton ? download : undefined}
          onDelete={showImageModalDeleteButton ? () => params.onDeletePress?.(index, url) : undefined}
        />
      </View>
    </CvnModal>
  );
};

const styles = StyleSheet.create({
  whole: { width: '100%', height: '100%' },
  card: { margin: 0, padding: 0, maxWidth: '100%', maxHeight: '100%', borderRadius: 0 },
});
