/*
 * Builds the gallery stories for the autocomplete tooltip and for the entity name input. The
 * tooltip gets an empty list of contents and a handler that ignores selections. The input stories
 * all come from the `list` factory, which varies the list type and the multiline flag over the
 * same mock names.
 */
import { EntityNameInputWidget } from '@/features/terms/EntityNameInputWidget';
import { AutocompleteTooltip } from '@/ui/input/AutocompleteTooltip';
import { EditableListType } from '@/ui/list/editableListTypes';
import { ignore } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { StoryRow } from '../kit/StoryRow';
import type { StoryGroup } from '../kit/story';
import { entityNames } from '../mocks/terms';

export const autocompleteTooltip: StoryGroup = {
  kind: 'AutocompleteTooltip',
  decorators: [storeAndCentring(), inOwnStack('Autocomplete Story')],
  stories: {
    AutocompleteTooltip: () => (
      <StoryRow>
        <AutocompleteTooltip listId="suggestions" autocompleteContents={[]} onAutocompleteSelect={ignore} />
      </StoryRow>
    ),
  },
};

const { SELECTION, ORDERED, UNORDERED } = EditableListType;

/**
 * Metadata is keyed by client uuid, so the mock names are found by text and mapped to their ids. A
 * text that no mock name has simply selects nothing.
 */
const twoSelected = Object.fromEntries(
  entityNames
    .filter(({ text }) => text === 'Diabetes mellitus' || text === 'STEMI')
    .map(({ clientGeneratedUuid }) => [clientGeneratedUuid, { isSelected: true }]),
);
const noneSelected = {};

/**
 * Returns a render function, not an element. Leaving out `multiline` passes undefined on, which
 * differs from the explicit false of the later stories.
 */
const list = (type: EditableListType, multiline?: boolean) => () => (
  <StoryRow>
    <EntityNameInputWidget
      type={type}
      multiline={multiline}
      entityNames={entityNames}
      entityNameClientIdToMetadataMap={type === SELECTION ? twoSelected : noneSelected}
      style={{ flex: 1 }}
    />
  </StoryRow>
);

export const entityNameInput: StoryGroup = {
  kind: 'EntityNameInputWidget',
  decorators: [storeAndCentring(), inOwnStack('EntityNameInputWidget Story')],
  stories: {
    'EntityNameInputWidget selection': list(SELECTION),
    'EntityNameInputWidget ordered': list(ORDERED),
    'EntityNameInputWidget unordered': list(UNORDERED),
    'EntityNameInputWidget selection multiline=false': list(SELECTION, false),
    'EntityNameInputWidget ordered multiline=false': list(ORDERED, false),
    'EntityNameInputWidget unordered multiline=false': list(UNORDERED, false),
  },
};
