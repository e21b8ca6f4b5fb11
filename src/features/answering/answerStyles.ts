import { spacingScale } from '@/base/spacing';
import type { Theme } from '@/ui/theme/themes';

const { standard, small } = spacingScale;

/** Reaches the card's edges. */
const across = { marginHorizontal: -standard, paddingHorizontal: standard };

export const answerStyles = ({ colors }: Theme) =>
  ({
    // Where the card is too low for all of it, the list or the synthesis gives way and scrolls.
    prompt: { flexShrink: 1, gap: spacingScale[3] },
    listBlock: { ...across, flexShrink: 1, minHeight: 40, paddingHorizontal: 0 },
    listRow: { paddingHorizontal: standard },
    synthesis: {
      flexGrow: 0,
      flexShrink: 1,
      minHeight: 40,
      paddingStart: spacingScale[3],
      borderLeftWidth: 4,
      borderColor: colors.line,
    },
    rationale: { ...across, paddingTop: spacingScale[3], borderTopWidth: 1, borderColor: colors.divider },
    buttons: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    wide: { width: '100%' },
    wayOut: { flex: 2 },
    wayOutFace: { paddingHorizontal: 0 },
    start: { flex: 3 },
    /** The card's last block, which lends its colour to the edge below it. */
    foot: {
      ...across,
      gap: spacingScale.tiny,
      marginTop: spacingScale.tiny,
      marginBottom: -standard,
      paddingVertical: small,
      backgroundColor: colors.secondaryBackground,
    },
    /** Begins with the text above it, and scrolls to the card's edges. */
    shareBar: { marginHorizontal: -standard },
    slimFoot: { paddingVertical: spacingScale[2] },
  }) as const;
