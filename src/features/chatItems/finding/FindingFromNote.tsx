/*
 * Draws a finding from the case's note as a read-only preview, looked up in the store by the
 * item's instruction; the item's own message isn't used.
 */
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { itemSelectors } from '@/domain/access/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { SlateRenderer } from '@/features/notes/SlateRenderer';
import type { AppState } from '@/runtime/store/state';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import type { ContentProps } from '../contentProps';

/** The finding as it stands in the case's note now, whatever the chat item says. */
export const FindingFromNote = ({ item, contextIsrl }: Pick<ContentProps, 'item' | 'contextIsrl'>) => {
  const styles = useStyles(getStyles);
  // The note's id and the finding are read in one selector, so a change to either can redraw the
  // row. The first of the case's primary notes is taken; a case with none passes undefined as the
  // id.
  const nodes = useSelector((state: AppState) =>
    noteSelectors.findingsJsonForInstMsg(state, {
      noteUuid: itemSelectors.primaryNoteUuidsForItem(state, { contextIsrl })[0],
      instMsg: item.processedInstMsgData?.findingInstMsg,
    }),
  );
  return (
    <SlateRenderer
      slateValue={nodes}
      contextIsrl={contextIsrl}
      hideTitle
      isEmbedded
      isPreview
      boldEntityTopParent
      selectable={false}
      shouldScroll={false}
      entityViewStyle={styles.entity}
    />
  );
};

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  entity: {
    borderLeftWidth: 2,
    borderLeftColor: isDark ? colors.blueDarker : colors.blueLighter,
    paddingLeft: spacingScale[2],
  },
});
