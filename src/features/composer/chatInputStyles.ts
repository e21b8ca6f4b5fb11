/*
 * Holds the styles that the parts of the composer share, built from the colours of a theme.
 * Components get the theme themselves and pass it to `chatInputStyles`, as the field and the
 * selection cards do.
 */
import { spacingScale } from '@/base/spacing';
import { BORDER_DEFAULT_THIN, BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { stylesFor } from '@/ui/theme/useTheme';

/**
 * Shared by the selection and the link previews, so that their coloured bars line up at the left
 * edge.
 */
const BAR_WIDTH = 4;

/**
 * The closing `as const` keeps values such as 'row' and 'none' as literals; widened to string they
 * would not fit the style types.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    wrapper: {
      flexShrink: 1,
      borderTopWidth: BORDER_DEFAULT_THIN,
      borderTopColor: colors.divider,
      backgroundColor: colors.primaryBackground,
    },
    withShareBar: { backgroundColor: colors.inputBackground },
    growing: { flexGrow: 1, flexShrink: 1 },
    hidden: { display: 'none' },
    content: { flexShrink: 1, paddingHorizontal: spacingScale.small },
    inputRow: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    field: { flex: 1, maxHeight: '100%' },
    text: { paddingVertical: spacingScale[3] },
    finding: { gap: spacingScale[1], paddingVertical: spacingScale[3] },
    noteEditor: { marginTop: spacingScale[2] },
    untouchable: { pointerEvents: 'none' },
    viewOnly: { padding: spacingScale.small, textAlign: 'center' },
    selectionTab: {
      alignSelf: 'flex-start',
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[1],
      minHeight: 20,
      paddingHorizontal: spacingScale[2],
      borderBottomRightRadius: BORDER_RADIUS_SMALL,
      backgroundColor: colors.green,
    },
    selection: { borderLeftWidth: BAR_WIDTH, borderLeftColor: colors.green },
    previews: { borderLeftWidth: BAR_WIDTH, borderLeftColor: colors.blue },
    preview: {
      maxWidth: 420,
      marginTop: spacingScale[2],
      marginHorizontal: spacingScale[3],
      borderLeftWidth: 0,
    },
  }) as const;

/**
 * `getStyles` is passed as the one function of this module, not as a new closure for each call.
 */
export const chatInputStyles = (theme: Theme) => stylesFor(theme, getStyles);
