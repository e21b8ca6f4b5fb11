/*
 * Translates a screen's navigation options into the props of the header. A table pairs each prop
 * with its option and, for some, a default; getPropsFromNavOptions walks it once, so a new option
 * needs a row there as well as a field in the interface.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CvnNavOption, type CvnNavOptions } from '@/navigation/options';

export const HeaderVisibility = { DEFAULT: 'DEFAULT', HIDDEN: 'HIDDEN' } as const;
/**
 * Taken from the keys, so each key has to equal its value.
 */
export type HeaderVisibility = keyof typeof HeaderVisibility;

type Slot = ReactNode | (() => ReactNode);

export interface NavHeaderProps {
  /** Whose parameters show and hide the header. */
  route?: { params?: object };
  title?: string | null;
  /** Small text right behind the title. */
  titleSuperscript?: string;
  hideMenu?: boolean;
  showLeft?: boolean;
  showRight?: boolean;
  showTitle?: boolean;
  customLeft?: Slot;
  customTitle?: Slot;
  customRight?: Slot;
  isModal?: boolean;
  defaultTextAndIconColor?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * The third entry stands in for an option that is null or undefined. An explicit false is kept:
 * showLeft false stays false, a missing one becomes true, and a null title becomes undefined.
 */
const sources: [property: keyof NavHeaderProps, option: keyof CvnNavOptions, unset?: boolean][] = [
  ['title', CvnNavOption.TITLE],
  ['customLeft', CvnNavOption.HEADER_LEFT],
  ['customTitle', CvnNavOption.HEADER_TITLE],
  ['customRight', CvnNavOption.HEADER_RIGHT],
  ['titleSuperscript', CvnNavOption.TITLE_SUPERSCRIPT],
  ['hideMenu', CvnNavOption.HIDE_MENU, false],
  ['showLeft', CvnNavOption.SHOW_LEFT, true],
  ['showRight', CvnNavOption.SHOW_RIGHT, true],
  ['showTitle', CvnNavOption.SHOW_TITLE, true],
  ['isModal', CvnNavOption.IS_MODAL],
  ['defaultTextAndIconColor', CvnNavOption.DEFAULT_TEXT_AND_ICON_COLOR],
  ['style', CvnNavOption.STYLE],
];

/** What a screen's options say to the header. */
export const getPropsFromNavOptions = (options?: CvnNavOptions): NavHeaderProps =>
  Object.fromEntries(sources.map(([property, option, unset]) => [property, options?.[option] ?? unset]));
