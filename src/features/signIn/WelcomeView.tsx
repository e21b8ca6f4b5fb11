/*
 * Draws the welcome screen: a background, a carousel of pages, a header with the ways in and a
 * footer that steers the carousel. Content comes in stages: at first just the initial page, then
 * its neighbours after painting, and further pictures once somebody lingers or turns the page.
 * Footer presses go to the carousel through its handle, and the carousel reports back. The page
 * state follows those reports, so header and footer change when the carousel says so, not at the
 * press itself.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { afterPainting } from '@/base/afterPainting';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { SOURCE_IMAGE_WELCOME_BACKGROUND_3 } from '@/ui/background/sources';
import { Carousel, type CarouselHandle } from '@/ui/carousel/Carousel';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useInsets } from '@/ui/hooks/useInsets';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme } from '@/ui/theme/useTheme';
import { CrossfadeImage } from './CrossfadeImage';
import { useFooterHeight, WelcomeFooter } from './WelcomeFooter';
import { type WelcomePage, welcomePages } from './welcomePages';

/**
 * Also the mark of a large layout: a window must be at least this wide plus both margins before
 * the bigger heading is considered.
 */
const WIDEST_PICTURE = 500;
const PICTURE_MARGIN = spacingScale[7];
/** Below this the words need the room, above the other there is some to spare. */
const LOW_WINDOW = 600;
const HIGH_WINDOW = 1000;
/**
 * Serves as the height of the header and as padding above each page, so that a page's content
 * starts below the buttons.
 */
export const BAR_HEIGHT = 44;
/** In ms. Who stays this long may turn the page; before, the network is needed for the way in. */
const LINGERING = 1500;
const SEPARATOR = '|';

interface WelcomeViewProps {
  onLogIn(): void;
  onSignUp(): void;
  onPlayVideo(address: string): void;
  /** Hears of the page in view, or of the one that is on its way. */
  onPageChange?(page: number): void;
  initialPage?: number;
  children?: ReactNode;
}

const HeaderButton = ({ title, onPress }: { title: string; onPress(): void }) => (
  <CvnPressableOpacity hitSlop={LARGE_HIT_SLOP} onPress={onPress} style={styles.headerButton}>
    <PlainText type={TextClass.p4} isBold style={{ color: useTheme().colors.black }}>
      {title}
    </PlainText>
  </CvnPressableOpacity>
);

interface PageProps extends Pick<WelcomeViewProps, 'onPlayVideo'> {
  page: WelcomePage;
  hasPicture: boolean;
}

/**
 * The picture's box keeps its size while the picture is withheld, so the heading does not jump
 * when it comes. With a video the box becomes a button, which can be pressed even before the
 * picture is there.
 */
const Page = ({ page, hasPicture, onPlayVideo }: PageProps) => {
  const { text, picture, video } = page;
  const { black } = useTheme().colors;
  const { width: windowWidth, height: windowHeight } = useWindowDimensions();
  const { top } = useInsets();
  const width = Math.min(windowWidth - 2 * PICTURE_MARGIN, WIDEST_PICTURE);
  // Both conditions count: a window 1200 wide and 600 high is not large, as the height must exceed
  // 600.
  const isLarge = width === WIDEST_PICTURE && windowHeight > LOW_WINDOW;
  // A large window 1100 high leaves 128 below the text in addition to the footer, one 900 high
  // leaves 32.
  const spaceBelow = useFooterHeight() + (isLarge && windowHeight > HIGH_WINDOW ? 128 : 32);
  const image = hasPicture && <Image source={picture} resizeMode="contain" aria-hidden style={styles.fill} />;
  return (
    <View style={[styles.page, { paddingTop: top + BAR_HEIGHT, paddingBottom: spaceBelow }]}>
      <View style={[styles.picture, { width, height: (width * 4) / 5 }]}>
        {video ? (
          <CvnPressable
            aria-label={t('intro_play_video')}
            onPress={() => onPlayVideo(video)}
            style={styles.fill}
          >
            {image}
          </CvnPressable>
        ) : (
          image
        )}
      </View>
      <PlainText
        type={isLarge ? TextClass.h3 : TextClass.h4}
        isBold
        role="heading"
        style={[styles.text, { color: black }, isLarge ? { width } : styles.narrowText]}
      >
        {t(text)}
      </PlainText>
    </View>
  );
};

/** What the app is for, and the ways in. Knows nothing of the rest of the app, which may still be on its way. */
export const WelcomeView = ({
  onLogIn,
  onSignUp,
  onPlayVideo,
  onPageChange,
  initialPage = 0,
  children,
}: WelcomeViewProps) => {
  const { black, lightGradient } = useTheme().colors;
  const { top } = useInsets();
  const [page, setPage] = useState(initialPage);
  // Until this is set, the other pages are passed to the carousel as false instead of being left
  // out, so that each page keeps its index.
  const [isSeen, setIsSeen] = useState(false);
  useEffect(() => afterPainting(() => setIsSeen(true)), []);
  // The highest index whose picture may load. Starting at page 0 this is 0, so only the first
  // picture loads; starting at page 2 it is the page count, which lets them all load.
  const [lastPicture, setLastPicture] = useState(initialPage && welcomePages.length);
  useEffect(() => {
    // Raises the limit to 1, for the second picture. Math.max keeps a higher limit that a page
    // turn has set in the meantime.
    const timer = setTimeout(() => setLastPicture((last) => Math.max(last, 1)), LINGERING);
    return () => clearTimeout(timer);
  }, []);
  // Runs when the carousel aims at a page and again when it reports the change, so onPageChange
  // can hear of the same page twice. Lifting the limit at the aim lets the pictures start loading
  // before the page arrives.
  const headFor = (next: number) => {
    setLastPicture(welcomePages.length);
    onPageChange?.(next);
  };
  const carousel = useRef<CarouselHandle>(null);
  // On the last page the header drops its sign-up button and the separator; the footer is given
  // the same onSignUp callback as onJoin.
  const isLastPage = page === welcomePages.length - 1;

  return (
    // Light like the picture, on which the dark letters stand until it has come.
    <View style={[styles.screen, gradientStyle(lightGradient, 180)]}>
      {children}
      <CrossfadeImage
        source={SOURCE_IMAGE_WELCOME_BACKGROUND_3}
        resizeMode="cover"
        style={StyleSheet.absoluteFill}
      />
      <Carousel
        ref={carousel}
        initialPage={initialPage}
        onPageChange={(next) => {
          // Set here and not in headFor, so a page that is merely aimed at does not yet count as
          // the current one.
          setPage(next);
          headFor(next);
        }}
        onAim={headFor}
        style={styles.carousel}
        pages={welcomePages.map(
          (each, index) =>
            (isSeen || index === initialPage) && (
              <Page key={each.text} page={each} hasPicture={index <= lastPicture} onPlayVideo={onPlayVideo} />
            ),
        )}
      />
      <View style={[styles.header, { top }]}>
        <HeaderButton title={t('intro_log_in')} onPress={onLogIn} />
        {!isLastPage && (
          <>
            <PlainText type={TextClass.p4} style={{ color: black }}>
              {SEPARATOR}
            </PlainText>
            <HeaderButton title={t('sign_up')} onPress={onSignUp} />
          </>
        )}
      </View>
      <WelcomeFooter
        pageCount={welcomePages.length}
        page={page}
        onPagePress={(index) => carousel.current?.scrollToPage(index)}
        onNext={() => carousel.current?.next()}
        onJoin={onSignUp}
      />
    </View>
  );
};

/**
 * The picture may shrink when a page is too low for it, and "contain" then keeps its proportions.
 * Pages are aligned to their lower end, just above the space kept for the footer.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  fill: { width: '100%', height: '100%' },
  carousel: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', gap: spacingScale.standard },
  picture: { flexShrink: 1, filter: 'drop-shadow(0 8px 16px rgba(0, 0, 0, 0.12))' },
  text: { textAlign: 'center' },
  narrowText: { width: '100%', paddingHorizontal: spacingScale.standard },
  header: {
    position: 'absolute',
    right: spacingScale.standard,
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[2],
  },
  headerButton: { paddingVertical: spacingScale[2] },
});
