/*
 * Shows the selection input with different limits and numbers of preselected answers. An answer
 * type holds the options and rules, and input unpacks it into the component's props, so each story
 * names only a type and a count.
 */
import { AnswerType } from '@/models/question';
import { RidadSemantic } from '@/models/semantic';
import { CardView } from '@/ui/card/CardView';
import { action } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';
import { SelectionInput } from '../selection/SelectionInput';

const onChangeAnswers = action('onChangeAnswers');

/**
 * Numbers from 1, so firstOptions(2) gives 'Option 1' and 'Option 2', and a count of 0 gives an
 * empty list.
 */
const firstOptions = (count: number) =>
  Array.from({ length: count }, (_, index) => RidadSemantic.fromJS({ name: `Option ${index + 1}` }));

const open = AnswerType.fromJS({ options: firstOptions(3), params: { allowCustom: true } });
const atMostTwo = AnswerType.fromJS({
  options: firstOptions(3),
  params: { maxAnswers: 2, allowCustom: false },
});

/**
 * Preselected answers are new objects, not the ones among the options, so they can be matched only
 * by content: comparatorKey names the field. With atMostTwo and a count of 2, the input starts at
 * its limit.
 */
const input =
  (answerType: AnswerType, numPreselected = 0) =>
  () => (
    <CardView isDraggable>
      <SelectionInput
        answerTypeOptions={answerType.options}
        preselectedAnswers={firstOptions(numPreselected)}
        comparatorKey="name"
        minAnswers={AnswerType.minAnswers(answerType)}
        maxAnswers={AnswerType.maxAnswers(answerType)}
        allowCustom={AnswerType.allowCustom(answerType)}
        searchUrl={answerType.searchUrl}
        body={answerType.body}
        freeformConstructor={RidadSemantic.fromApiData}
        onChangeAnswers={onChangeAnswers}
      />
    </CardView>
  );

export const selection: StoryGroup = {
  kind: 'Selection',
  decorators: [storeAndCentring(), inOwnStack('SelectionInput Story')],
  stories: {
    'Allows custom answers': input(open),
    'No preselected answers': input(atMostTwo),
    'With 1 preselected answer': input(atMostTwo, 1),
    'With 2 preselected answer': input(atMostTwo, 2),
  },
};
