/*
 * Turns picture files into ready-made components with a fixed source, so that a caller sets style
 * and the like but not the picture. Three factories each take a source and return a component: a
 * bare image, an image behind children, and an image inside a pressable. The exports call them
 * once, while the module loads, which keeps each component's identity stable. Calling a factory
 * during a render would hand React a new type each time and remount the picture.
 */
import {
  Image,
  ImageBackground,
  type ImageBackgroundProps,
  type ImageProps,
  type ImageSourcePropType,
} from 'react-native';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from '@/ui/press/CvnPressableOpacity';
import alert from './pictures/alert.png';
import iconIndentLeft from './pictures/icon_indent_left.png';
import iconIndentRight from './pictures/icon_indent_right.png';
import iconKbDismiss from './pictures/icon_kb_dismiss.png';
import iconMedia from './pictures/icon_media.png';
import iconMediaActive from './pictures/icon_media_active.png';
import menuDots from './pictures/menu_dots.png';
import playMed from './pictures/Play_med.png';
import playSmall from './pictures/Play_small.png';
import redo from './pictures/Redo.png';
import scrollCollapse from './pictures/scroll_collapse.png';
import scrollCollapse2 from './pictures/scroll_collapse2.png';
import solveCaseInformationImage from './pictures/solve_case_information_image.png';
import starGlitter from './pictures/star_glitter.png';
import starYellow from './pictures/star_yellow.png';
import undo from './pictures/Undo.png';
import {
  SOURCE_IMAGE_ABSTRACT_BACKGROUND,
  SOURCE_IMAGE_ABSTRACT_BACKGROUND_DARKEST,
  SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHT,
  SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHTEST,
  SOURCE_IMAGE_AVATAR_BLUE,
  SOURCE_IMAGE_CREATE_INFORMATION_BACKGROUND,
  SOURCE_IMAGE_PACK_BANNER,
  SOURCE_IMAGE_WELCOME_BACKGROUND_1,
} from './sources';

type Fixed<Props> = Omit<Props, 'source'>;

/**
 * `aria-hidden` stands before the spread, so a caller may override it for a picture that carries
 * meaning. `source` stands after it, so that not even untyped props can replace the picture.
 */
const plain = (source: ImageSourcePropType) => (props: Fixed<ImageProps>) => (
  <Image aria-hidden {...props} source={source} />
);

/**
 * The caller's style comes last and wins: `{ height: 120 }` gives full width by 120 points, and no
 * style at all fills the parent.
 */
const background =
  (source: ImageSourcePropType) =>
  ({ style, ...props }: Fixed<ImageBackgroundProps>) => (
    <ImageBackground {...props} source={source} style={[{ width: '100%', height: '100%' }, style]} />
  );

/**
 * Other props of the pressable, such as `disabled`, are not accepted; `aria-label` comes in with
 * the image's own props.
 */
type TouchableProps = Fixed<ImageProps> & Pick<CvnPressableOpacityProps, 'onPress' | 'hitSlop'>;

/**
 * The label goes to the pressable because the image in it is hidden from screen readers. The
 * remaining props, `style` included, go to the image, so a size given by the caller is that of the
 * picture.
 */
const touchable =
  (source: ImageSourcePropType) =>
  ({ onPress, hitSlop, 'aria-label': label, ...props }: TouchableProps) => (
    <CvnPressableOpacity onPress={onPress} hitSlop={hitSlop} aria-label={label}>
      <Image aria-hidden {...props} source={source} />
    </CvnPressableOpacity>
  );

export const ImageAlert = plain(alert);
export const ImageMenuDots = plain(menuDots);
export const ImagePlayMedium = plain(playMed);
export const ImagePlaySmall = plain(playSmall);
export const ImageStarGlitter = plain(starGlitter);
export const ImageStarYellow = plain(starYellow);
export const ImageSolveCaseInfo = plain(solveCaseInformationImage);
export const ImageKBTMedia = plain(iconMedia);
export const ImageKBTMediaActive = plain(iconMediaActive);
export const ImageKBTLeft = plain(iconIndentLeft);
export const ImageKBTRight = plain(iconIndentRight);
export const ImageKBTUndo = plain(undo);
export const ImageKBTRedo = plain(redo);
export const ImageKBTDismiss = plain(iconKbDismiss);
export const ImageAvatarBlue = plain(SOURCE_IMAGE_AVATAR_BLUE);

export const ImageScrollCollapse = touchable(scrollCollapse);
export const ImageScrollCollapse2 = touchable(scrollCollapse2);

export const ImageBackgroundAbstract = background(SOURCE_IMAGE_ABSTRACT_BACKGROUND);
export const ImageBackgroundAbstractLight = background(SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHT);
export const ImageBackgroundAbstractLightest = background(SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHTEST);
export const ImageBackgroundAbstractDarkest = background(SOURCE_IMAGE_ABSTRACT_BACKGROUND_DARKEST);
export const ImageBackgroundWelcome1 = background(SOURCE_IMAGE_WELCOME_BACKGROUND_1);
export const PackBanner = background(SOURCE_IMAGE_PACK_BANNER);
export const ImageCreateInformationBackground = background(SOURCE_IMAGE_CREATE_INFORMATION_BACKGROUND);
