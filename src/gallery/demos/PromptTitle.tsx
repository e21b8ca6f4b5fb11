/*
 * Draws the title of a prompt in bold, with the standard space kept free below it.
 */
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

export const PromptTitle = ({ promptTitle }: { promptTitle: string }) => (
  <Text type={TextClass.p3} isBold style={{ marginBottom: spacingScale.standard }}>
    {promptTitle}
  </Text>
);
