/*
 * Renders a multiline text field with an optional countdown of words and an optional send icon. It
 * keeps no state: the text, the number of missing words and the permission to send all come from
 * the caller, and edits go back through onChangeText.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { TextInput } from '@/ui/input/TextInput';
import { noOutline } from '@/ui/motion/webStyles';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  value: string;
  onChangeText(text: string): void;
  /**
   * Also serves as the field's label for screen readers.
   */
  placeholder: string;
  /**
   * At 0 the counter is not rendered. It does not block sending by itself; send.isEnabled does
   * that.
   */
  wordsMissing: number;
  editable: boolean;
  /**
   * Names the input; the send icon has a test id of its own.
   */
  testID?: string;
  /** Puts the send icon beside the field. */
  send?: { isEnabled: boolean; onPress(): void };
}

/** A field for a reply or an explanation, which counts down the words that are still asked for. */
export const WordsField = ({ wordsMissing, send, ...field }: Props) => {
  // Here placeholder is a colour, used for the counter, while the text of that name stays in
  // field.
  const { blue, disabled, placeholder } = useTheme().colors;
  // The spread comes first, so the fixed properties after it win over whatever field contains.
  return (
    <View style={styles.row}>
      <View style={styles.field}>
        <TextInput
          {...field}
          aria-label={field.placeholder}
          multiline
          minimumHeight={44}
          maximumHeight={130}
          customStyle={noOutline}
        />
        {wordsMissing > 0 && (
          <Text type={TextClass.p6} style={[styles.counter, { color: placeholder }]}>
            {`${wordsMissing} ${t('words')} ${t('min_remaining')}`.toLowerCase()}
          </Text>
        )}
      </View>
      {send && (
        <CvnPressableOpacity
          aria-label={t('submit')}
          testID={TestId.SUBMIT_ANSWER}
          hitSlop={LARGE_HIT_SLOP}
          disabled={!send.isEnabled}
          onPress={send.onPress}
        >
          <Icon type={IconType.SEND} iconSize={22} color={send.isEnabled ? blue : disabled} />
        </CvnPressableOpacity>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacingScale.small },
  field: { flex: 1 },
  counter: { alignSelf: 'flex-end', fontStyle: 'italic' },
});
