/*
 * Shows a synthesis as formatted text, cut to ten lines until it is expanded, and lets the reader
 * copy it. The icon copies at once, while a long press asks first through an action sheet; both
 * end in the same copy function.
 */
import { StyleSheet } from 'react-native';
import { copyTextToClipboard } from '@/base/platform';
import { t } from '@/base/strings';
import { QuestionSynthesis } from '@/models/synthesis';
import { Icon, IconType } from '@/ui/icons/Icon';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import { showFailure, showSuccess } from '@/ui/overlay/failures';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { TextWithTruncationToggle } from '@/ui/text/TextWithTruncationToggle';
import { TextClass } from '@/ui/text/textClasses';

/**
 * Must match the place of the copy option in the action sheet below.
 */
const COPY = 0;

export const SynthesisText = ({ text }: { text: string }) => {
  const copy = async () => {
    // The text holds markup for display, so its plain form goes to the clipboard. The awaited
    // result decides which message the reader sees.
    if (await copyTextToClipboard(QuestionSynthesis.getPlaintext(text)))
      showSuccess(t('text_copied_to_clipboard'));
    else showFailure();
  };
  // The sheet reports the index of the chosen option. Index 1 is cancel, and any index but COPY
  // does nothing.
  const offerToCopy = () =>
    showActionSheet(
      { options: [t('copy'), t('cancel')], cancelButtonIndex: 1 },
      (index) => index === COPY && copy(),
    );

  return (
    <CvnPressable {...AROUND_CONTROLS} onLongPress={offerToCopy}>
      <TextWithTruncationToggle
        type={TextClass.p3}
        enableMarkdownParsing
        enableParsingData
        maxLinesWhenHidden={10}
      >
        {text}
      </TextWithTruncationToggle>
      <Icon type={IconType.COPY} onPress={copy} style={styles.copy} />
    </CvnPressable>
  );
};

const styles = StyleSheet.create({ copy: { alignSelf: 'flex-end' } });
