/*
 * Edits the answer options of a question as a list of entity names, converting them on the way in
 * and out. The list here is the working copy. Each change goes to onChangeOptions, while
 * onUpdateAnswerOptions hears of it when a row is done with or the component unmounts.
 */
import { useEffect, useRef, useState } from 'react';
import { t } from '@/base/strings';
import { EntityNameInputWidget } from '@/features/terms/EntityNameInputWidget';
import type { RidadSemantic } from '@/models/semantic';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { type EditableListOptions, EditableListType } from '@/ui/list/editableListTypes';
import { TestId } from '@/ui/testId';
import {
  _generateAnswerOptionsFromEntityNames,
  _generateInitialEntityNameListFromOptions,
} from './answerOptions';

interface Props extends EditableListOptions {
  /** Read once. */
  answerOptions?: readonly RidadSemantic[];
  /**
   * Called with every change, also while somebody is still typing.
   */
  onChangeOptions?(options: RidadSemantic[]): void;
  /** When a row is left or changed from outside, and when the editor goes away. */
  onUpdateAnswerOptions(options: RidadSemantic[]): void;
  /**
   * When false nothing is drawn, but the list is kept, since the component stays mounted.
   */
  showAnswerOptions: boolean;
}

export const CreateCaseAnswerOptions = ({
  answerOptions,
  onChangeOptions,
  onUpdateAnswerOptions,
  showAnswerOptions,
  ...rest
}: Props) => {
  // Converted on the first render alone, so later props do not replace what has been typed.
  const [initial] = useState(() => _generateInitialEntityNameListFromOptions(answerOptions));
  const [list, setList, latestList] = useStateAndRef(initial);
  // Undefined means that nobody is in a row; 0 is a real row, so a test for truth would not do.
  const focusedRow = useRef<number>(undefined);
  // Reads the latest list when it is called, so one report serves the handlers and the unmounting.
  const report = useSyncedRef(() =>
    onUpdateAnswerOptions(_generateAnswerOptionsFromEntityNames(latestList.current.entityNames)),
  );
  useEffect(() => () => report.current(), [report]);

  // Has to come after the hooks, which must run on every render.
  if (!showAnswerOptions) return null;
  return (
    <EntityNameInputWidget
      {...list}
      type={EditableListType.UNSELECTABLE_SELECTION}
      multiline={false}
      placeholder={t('create_case_question_answer_option_placeholder')}
      testID={TestId.ANSWER_OPTIONS}
      onUpdateEntityNamesAndMetadata={(update) => {
        // Stored before the report below, which reads the list from its ref.
        setList({
          entityNames: update.updatedEntityNames,
          entityNameClientIdToMetadataMap: update.updatedEntityNameClientIdToMetadataMap,
        });
        onChangeOptions?.(_generateAnswerOptionsFromEntityNames(update.updatedEntityNames));
        // By its bin or handle, a row is changed with nobody in it.
        if (focusedRow.current === undefined) report.current();
      }}
      onCurrentInputIndexChange={({ idx }) => {
        // Going from row 0 to row 1, or out of the list, reports; entering from outside does not.
        // The old index is compared before it is overwritten.
        if (focusedRow.current !== undefined && focusedRow.current !== idx) report.current();
        focusedRow.current = idx;
      }}
      {...rest}
    />
  );
};
