/*
 * Stacks an optional title, a text field, the caller's children and a row of buttons in a card.
 * Props not meant for these parts go to the card itself.
 */
import type { ComponentProps } from 'react';
import { spacingScale } from '@/base/spacing';
import { CardView } from '@/ui/card/CardView';
import type { CardViewProps } from '@/ui/card/cardProps';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { TextEntryInput, type TextEntryInputProps } from '@/ui/input/TextEntryInput';
import { PromptTitle } from './PromptTitle';

interface Props extends CardViewProps {
  /**
   * Also labels the field, unless textEntryProps brings an aria-label of its own.
   */
  promptTitle?: string;
  textEntryProps?: TextEntryInputProps;
  /**
   * A style given here replaces the default top margin instead of adding to it.
   */
  CTAProps?: ComponentProps<typeof PrimarySecondaryCTARow>;
}

/** A card that asks for one text. What its field and buttons do is up to the caller. */
export const TextPrompt = ({ promptTitle, textEntryProps, CTAProps, children, ...card }: Props) => (
  <CardView {...card}>
    {promptTitle ? <PromptTitle promptTitle={promptTitle} /> : null}
    <TextEntryInput aria-label={promptTitle} {...textEntryProps} />
    {children}
    <PrimarySecondaryCTARow style={{ marginTop: spacingScale[4] }} {...CTAProps} />
  </CardView>
);
