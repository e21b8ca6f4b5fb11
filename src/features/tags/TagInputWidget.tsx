import { useDispatch } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { tagActions } from '@/domain/tags/actions';
import { Tag } from '@/models/tag';
import { onFailure } from '@/runtime/callbacks';
import { useChangeEffect, useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { ContentInput } from '@/ui/input/ContentInput';
import { ContentPillInputWidget, type ContentPillInputWidgetProps } from '@/ui/input/ContentPillInputWidget';
import { AutoCapitalize } from '@/ui/input/TextInput';
import { alertFailure } from '@/ui/overlay/failures';
import { TagInputWithAutocomplete } from './TagInputWithAutocomplete';

export interface TagInputWidgetProps extends ContentPillInputWidgetProps {
  tags?: readonly Tag[];
  /** Gets the whole list after each change, once every tag in it is stored. */
  onUpdate?(args: { tags: Tag[] }): void;
  /** Whoever gets the list has new ones stored, and is told of them at once: they have no id yet. */
  leavesNew?: boolean;
  disableAutocomplete?: boolean;
}

const NO_TAGS: readonly Tag[] = [];

/** The given tags, until they are edited or others are given. What is still being stored here stays. */
const useTags = (given: readonly Tag[], leavesNew: boolean) => {
  const [tags, setTags, tagsRef] = useStateAndRef(given);
  useChangeEffect(given.map(({ id, name }) => id ?? name).join('\n'), () =>
    setTags(leavesNew ? given : [...given, ...tagsRef.current.filter(({ id }) => !id)]),
  );
  return [tags, setTags, tagsRef] as const;
};

/** Edits a list of tags; new ones are stored as they are entered. */
export const TagInputWidget = ({
  tags: givenTags = NO_TAGS,
  onUpdate,
  leavesNew = false,
  disableAutocomplete = false,
  ...rest
}: TagInputWidgetProps) => {
  const dispatch = useDispatch();
  const [tags, setTags, tagsRef] = useTags(givenTags, leavesNew);
  const latestOnUpdate = useSyncedRef(onUpdate);

  const report = (list: readonly Tag[]) => {
    const next = list.filter(Boolean);
    setTags(next);
    if (leavesNew || next.every(({ id }) => id)) latestOnUpdate.current?.({ tags: next });
  };

  const without = (uuid?: string) =>
    tagsRef.current.filter(({ clientGeneratedUuid }) => clientGeneratedUuid !== uuid);

  const create = (tag: Tag) => {
    const uuid = tag.clientGeneratedUuid;
    const isListed = () => tagsRef.current.some(({ clientGeneratedUuid }) => clientGeneratedUuid === uuid);
    const replace = (stored: Tag) => {
      if (!isListed()) return;
      report(tagsRef.current.map((other) => (other.clientGeneratedUuid === uuid ? stored : other)));
    };
    const giveUp = (errors: ServiceError[]) => {
      alertFailure(errors);
      report(without(uuid));
    };
    report([...tagsRef.current, tag]);
    if (!leavesNew) dispatch(tagActions.postTag(tag, replace, onFailure(giveUp)));
  };

  return (
    <ContentPillInputWidget
      InputType={disableAutocomplete ? ContentInput : TagInputWithAutocomplete}
      contents={tags}
      placeholder={t('tag_pill_placeholder')}
      autoCapitalize={AutoCapitalize.CHARACTERS}
      onCreateContent={({ content }) =>
        create(Tag.fromJS({ clientGeneratedUuid: content.clientGeneratedUuid, name: content.text }))
      }
      onDeleteContent={({ content }) => report(without(content.clientGeneratedUuid))}
      onAutocompleteContent={({ autocompletedContent }) =>
        report([...tagsRef.current, Tag.fromJS(autocompletedContent)])
      }
      {...rest}
    />
  );
};
