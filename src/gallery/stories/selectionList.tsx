/*
 * Shows the controls above a selection list: the select all or none pair, and the title with and
 * without a count. The contents are fixed elements wrapped in a preview card, and the two select
 * handlers are ignored.
 */
import type { ReactNode } from 'react';
import { SelectionAllOrNone, SelectionListTitle } from '@/features/home/selectionList';
import { CardView } from '@/ui/card/CardView';
import { ignore } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

const inCard = (content: ReactNode) => () => (
  <CardView isDraggable isGalleryPreview>
    {content}
  </CardView>
);

export const selectionAllOrNone: StoryGroup = {
  kind: 'SelectionAllOrNone',
  decorators: [storeAndCentring(), inOwnStack('SelectionAllOrNone Story')],
  stories: {
    'Select All or None': inCard(<SelectionAllOrNone onSelectAll={ignore} onSelectNone={ignore} />),
  },
};

/**
 * The first title leaves totalSelected out altogether instead of passing 0; the second passes 2.
 */
export const selectionListTitle: StoryGroup = {
  kind: 'SelectionListTitle',
  decorators: [storeAndCentring(), inOwnStack('SelectionList Story')],
  stories: {
    'Selection list title none selected': inCard(<SelectionListTitle title="Specialties" />),
    'Selection list title with selection count': inCard(
      <SelectionListTitle title="Title" totalSelected={2} />,
    ),
  },
};
