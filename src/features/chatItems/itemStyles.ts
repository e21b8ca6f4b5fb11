import { spacingScale } from '@/base/spacing';
import { sharesLayers } from '@/ui/motion/webStyles';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE, PARENT_RENDER_SIZE_SCALE } from './sizes';

export const PHOTO_GAP = spacingScale[3];
const INLINE_PHOTO_GAP = spacingScale[2];

const FULL = { body: TextClass.p3, name: TextClass.p4, small: TextClass.p6, scale: 1 };
const REDUCED = {
  body: TextClass.p5,
  name: TextClass.p6,
  small: TextClass.p7,
  scale: PARENT_RENDER_SIZE_SCALE,
};

/** An item that is quoted has every text two steps smaller. */
export const sizesOf = (isReduced?: boolean) => (isReduced ? REDUCED : FULL);

const row = { flexDirection: 'row', alignItems: 'center' } as const;

/** What the views of an item have in common. */
export const itemStyles = ({ colors }: Theme) => ({
  columns: { flexDirection: 'row' as const, gap: PHOTO_GAP },
  photo: { alignSelf: 'flex-start' as const },
  main: { flex: 1 },
  header: {
    flexDirection: 'row' as const,
    alignItems: 'flex-start' as const,
    gap: INLINE_PHOTO_GAP,
    // Its buttons take touches beyond their edge: over the text below, but under the links in it.
    zIndex: 1,
  },
  stack: { gap: spacingScale.tiny, ...sharesLayers },
  underInlineName: { marginLeft: CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE + INLINE_PHOTO_GAP },
  underReducedName: {
    marginLeft: CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE * PARENT_RENDER_SIZE_SCALE + INLINE_PHOTO_GAP,
  },
  row,
  spacedRow: { ...row, gap: spacingScale.tiny },
  muted: { color: colors.placeholder },
  pending: { color: colors.placeholder, fontStyle: 'italic' as const },
});
