import { Platform, type ViewStyle } from 'react-native';

const inBrowser = (style: Record<string, string>) =>
  Platform.OS === 'web' ? (style as unknown as ViewStyle) : undefined;

/** For views that are dragged: the browser would scroll the page instead, and take the touch away. */
export const ownTouches = inBrowser({ touchAction: 'none', userSelect: 'none' });

/** Keeps its place, but is out of reach of the keyboard and of screen readers. */
export const outOfReach = inBrowser({ visibility: 'hidden' });

/** As wide as its content, however near it stands to the right edge. */
export const contentWidth = inBrowser({ width: 'max-content' });

/** Is left out when the text around it is copied or dragged away. */
export const neverCopied = inBrowser({ userSelect: 'none' });

export const noOutline = inBrowser({ outlineStyle: 'none' });

/** Unlike hidden content, clipped content cannot be scrolled to when something in it takes the focus. */
export const clipped = inBrowser({ overflow: 'clip' });

export const scrollsWhenTooHigh = inBrowser({ overflowY: 'auto' });

/** What is in it may lie over, and take touches before, what stands beside it. */
export const sharesLayers = inBrowser({ zIndex: 'auto' });

/** For what gets out of reach with the end of a bar's glide, and comes back with its start. */
export const staysWhileItGlides = inBrowser({
  transitionProperty: 'visibility',
  transitionDuration: '300ms',
});

/** Stays in view while what stands below it is scrolled. */
export const staysAtTop = inBrowser({ position: 'sticky', top: '0' });

/** For what is dragged sideways: the browser keeps scrolling up and down to itself, and selects no text. */
export const sidewaysTouches = inBrowser({ touchAction: 'pan-y', userSelect: 'none' });

/** For a field of one line whose text may be longer than it. */
export const endsInDots = inBrowser({ textOverflow: 'ellipsis' });

/** The browser's own ring, for a box around the field that has the focus. */
export const focusRing = inBrowser({ outlineStyle: 'auto', outlineWidth: '1px' });

export const fadesAtBottom = inBrowser({
  maskImage: 'linear-gradient(to top, transparent 12px, black 48px)',
});

/** For pages: a quick swipe would otherwise fly past several. */
export const stopsEverySwipe = inBrowser({ scrollSnapAlign: 'start', scrollSnapStop: 'always' });

/** For a list whose end lies under a card: what takes the focus is scrolled clear of it. */
export const coveredAtBottom = (height: number) => inBrowser({ scrollPaddingBottom: `${height}px` });
