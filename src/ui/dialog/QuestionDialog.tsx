/*
 * Draws a question in an overlay: the heading and paragraphs in a `DialogText`, then the caller's
 * children, then a row of two equally wide buttons. It keeps no state and passes the overlay no
 * handler for closing, so whatever a press does has to come with `accept` and `decline`, which are
 * spread over the row's own button properties.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { ButtonProps } from '@/ui/button/Button';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnOverlay } from './CvnOverlay';
import { DialogText } from './DialogText';
import { overlayBox } from './overlayBox';
import { PrimarySecondaryCTARow } from './PrimarySecondaryCTARow';

interface Props {
  title: string;
  /**
   * Each text is also its React key, so no two may be equal.
   */
  paragraphs: string[];
  /** The button on the right. */
  accept: ButtonProps;
  decline: ButtonProps;
  /** Between the text and the buttons. */
  children?: ReactNode;
}

/** Asks something that only one of its two buttons answers. */
export const QuestionDialog = ({ title, paragraphs, accept, decline, children }: Props) => (
  <CvnOverlay aria-label={title || t('question')} overlayStyle={overlayBox}>
    <DialogText>
      <Text type={TextClass.h5} isBold role="heading">
        {title}
      </Text>
      {paragraphs.map((paragraph) => (
        <Text key={paragraph} type={TextClass.p4} style={styles.paragraph}>
          {paragraph}
        </Text>
      ))}
    </DialogText>
    {children}
    <PrimarySecondaryCTARow
      widths="even"
      primaryProps={accept}
      secondaryProps={decline}
      style={styles.buttons}
    />
  </CvnOverlay>
);

/**
 * `flexGrow: 0` overrides the 1 that the row sets, as `style` comes last there.
 */
const styles = StyleSheet.create({
  paragraph: { marginTop: spacingScale[3] },
  buttons: { flexGrow: 0, marginTop: spacingScale.standard },
});
