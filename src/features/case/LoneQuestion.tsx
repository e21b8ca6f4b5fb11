import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { insightSelectors } from '@/domain/insights/selectors';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** The answer card takes a community case's only question for its title. Where they differ, it must be read somewhere. */
export const LoneQuestion = ({ itemIsrl, caseTitle }: { itemIsrl: ISRL; caseTitle: string }) => {
  const [question, another] = useSelector((state: AppState) =>
    insightSelectors.finalizedNonEmptyQuestionsForContextIsrl(state, { contextIsrl: itemIsrl }),
  );
  const title = question?.title?.trim();
  if (!title || another || title === caseTitle.trim()) return null;
  return (
    <Text role="heading" aria-level={2} type={TextClass.p3} isBold style={style}>
      {title}
    </Text>
  );
};

const style = { marginHorizontal: spacingScale.standard, marginTop: spacingScale.small };
