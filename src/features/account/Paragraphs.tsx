/*
 * Renders a list of string keys as translated paragraphs in the shared dialog style; the string
 * key is also the React key, so none may occur twice.
 */
import { type StringKey, t } from '@/base/strings';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { dialogStyles } from './dialogStyles';

interface Props {
  texts: StringKey[];
  type?: TextClass;
}

/** What a dialog says below its title. */
export const Paragraphs = ({ texts, type = TextClass.p3 }: Props) =>
  texts.map((key) => (
    <Text key={key} type={type} style={dialogStyles.paragraph}>
      {t(key)}
    </Text>
  ));
