/*
 * Turns the segments of a parsed text into React nodes. Each segment takes the first way that fits
 * it: an element, a link, a styled run, or the bare string. Elements go to the components
 * registered in `inlineParts`, or become plain styled text where the part is not registered or the
 * surroundings allow no components. The styles of combined tags are merged once per combination
 * and kept in a map that lives as long as the module.
 */
import type { ReactNode } from 'react';
import { Text as NativeText, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { precisionRound } from '@/base/numbers';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { isrlUtils } from '@/models/isrl';
import {
  type CvnMarkup,
  MessageXmlTag,
  MessageXmlTagAttrs,
  SYNTHESIS_TAG_MAX_NORMALIZED_SCORE,
  SYNTHESIS_TAG_MAX_SCORE,
  type TagAttributes,
} from '@/models/markup/tags';
import type { Theme } from '@/ui/theme/themes';
import { InlineImpactValueRenderWrapper } from './InlineImpactValueRenderWrapper';
import { inlineParts } from './inline';
import { Link } from './Link';
import { addressOf } from './links';
import { openLink } from './openLink';
import { Run } from './Run';
import type { Segment } from './segments';
import {
  getTextStyleForTag,
  TEXT_BOLDNESS,
  type TextClass,
  TextDecorationLine,
  textClassStyles,
} from './textClasses';

/** What a run of text takes from the text that it stands in. */
export interface Surroundings {
  /**
   * Supplies the link colour, the gradients and the tints of elements drawn as text.
   */
  theme: Theme;
  type: TextClass;
  /**
   * Only an Impact amount takes its weight from here; the text of a score is always demibold.
   */
  isBold: boolean;
  /** Of the surrounding text. */
  style: StyleProp<TextStyle>;
  /** Mentions, amounts and scores as components; inside a text input they stay text. */
  useComponents: boolean;
}

/**
 * Looked up once, when the module loads, and not at each draw.
 */
const CONVERGENCE_SCORE = t('convergence_score');

/** The number that a text begins with; 0 when it begins with none. */
const leadingNumber = (text: unknown) => {
  // `parseFloat` stops at the first character that fits no number: "12.5 pts" gives 12.5, but
  // "1,200" gives 1. A missing attribute becomes the word "undefined" and so 0.
  const number = Number.parseFloat(String(text));
  return Number.isFinite(number) ? number : 0;
};

interface ElementProps {
  text: string;
  attributes: TagAttributes;
  around: Surroundings;
}

/**
 * The part is read from the registry while drawing, not on import, because the app fills the
 * registry after this module may have loaded.
 */
const AgentElement = ({ text, attributes, around }: ElementProps) => {
  const { Agent } = inlineParts;
  return (
    Agent && (
      <InlineImpactValueRenderWrapper type={around.type}>
        <Agent
          agentName={text}
          // Without one, the mention shows its own text, which is all that the message tells.
          agentIsrl={isrlUtils.read(attributes[MessageXmlTagAttrs.ISRL])}
          ovh={String(attributes[MessageXmlTagAttrs.OVH] ?? '')}
          textClass={around.type}
        />
      </InlineImpactValueRenderWrapper>
    )
  );
};

const ImpactElement = ({ text, attributes, around }: ElementProps) => {
  const { Impact } = inlineParts;
  const { impactGradient, impactGradientStart } = around.theme.colors;
  // Compared as a string, so the boolean true and the text "true" both count, and a missing
  // attribute does not.
  const isPlain = String(attributes[MessageXmlTagAttrs.IMPACT_NO_GRADIENT]) === 'true';
  // A missing or empty attribute leaves the amount to the text of the tag; the string "0" is
  // truthy and stands as a real zero.
  const amount = leadingNumber(attributes[MessageXmlTagAttrs.IMPACT_AMOUNT] || text);
  // The surrounding style may be a nested array, so it is flattened before its colour can be read.
  const color = String(StyleSheet.flatten(around.style).color);
  return (
    Impact && (
      <InlineImpactValueRenderWrapper type={around.type}>
        <Impact
          val={precisionRound({ number: amount })}
          isBold={around.isBold}
          textClass={around.type}
          textColor={isPlain ? color : impactGradient}
          symbolColor={isPlain ? color : impactGradientStart}
        />
      </InlineImpactValueRenderWrapper>
    )
  );
};

const ScoreElement = ({ text, attributes, around }: ElementProps) => {
  const { Score } = inlineParts;
  // Rescaled below from the range of the tag to that of the pill: half of
  // `SYNTHESIS_TAG_MAX_SCORE` becomes half of `SYNTHESIS_TAG_MAX_NORMALIZED_SCORE`. Without a
  // readable score the pill shows 0.
  const score = leadingNumber(attributes[MessageXmlTagAttrs.SCORE]);
  const trimmed = text.trim();
  // The line breaks set the text apart from the pill and from what follows. Trimming first keeps
  // the message's own blank lines from adding to them, and a text of mere spaces is not drawn at
  // all.
  const paragraph = `\n${trimmed}\n`;
  return (
    <>
      {Score && (
        <Score
          score={(score / SYNTHESIS_TAG_MAX_SCORE) * SYNTHESIS_TAG_MAX_NORMALIZED_SCORE}
          maxScore={SYNTHESIS_TAG_MAX_NORMALIZED_SCORE}
          label={CONVERGENCE_SCORE}
          style={{ paddingTop: spacingScale[1] }}
        />
      )}
      {trimmed && (
        <NativeText style={textClassStyles(around.theme, around.type, TEXT_BOLDNESS.DEMI_BOLD)}>
          {paragraph}
        </NativeText>
      )}
    </>
  );
};

/**
 * `part` names the entry of `inlineParts` that a view needs, so that `drawElement` can check for
 * it before it chooses the view.
 */
const elements = {
  [MessageXmlTag.AGENT]: { part: 'Agent', View: AgentElement },
  [MessageXmlTag.IMPACT]: { part: 'Impact', View: ImpactElement },
  [MessageXmlTag.SYNTHESIS]: { part: 'Score', View: ScoreElement },
} as const;

const drawElement = (text: string, markup: CvnMarkup, around: Surroundings, key: number) => {
  // The cast lets one type stand for all three entries, whose views take the same props, and adds
  // undefined for a tag that is not in the table.
  const element = elements[markup.tag as keyof typeof elements] as (typeof elements)['agent'] | undefined;
  if (element && around.useComponents && inlineParts[element.part]) {
    return <element.View key={key} text={text} attributes={markup.attributes ?? {}} around={around} />;
  }
  // Inside a text input, or without the registered part, the element stays text, with whatever
  // style its tag has.
  return (
    <NativeText key={key} style={getTextStyleForTag({ tag: markup.tag, theme: around.theme })}>
      {markup.tag === MessageXmlTag.SYNTHESIS ? text.trim() : text}
    </NativeText>
  );
};

/**
 * Keyed by the tags alone, without the theme. That holds only as long as the styles of b, i, s and
 * u are the same in every theme; four tags allow at most 15 entries.
 */
const styles = new Map<string, TextStyle>();

/** Of b, i, s and u together; the other tags are components. */
const styleOf = (styleTags: string, theme: Theme): TextStyle => {
  const known = styles.get(styleTags);
  if (known) return known;
  // Walks the string letter by letter, so "bi" merges two styles; this relies on each style tag
  // being a single letter.
  const style = Object.assign({}, ...Array.from(styleTags, (tag) => getTextStyleForTag({ tag, theme })));
  // Both s and u set `textDecorationLine`, and in the merge the later would replace the earlier.
  // As the tags come in the order b, i, s, u, a string that holds both ends in "su", such as
  // "bsu".
  if (styleTags.endsWith('su')) style.textDecorationLine = TextDecorationLine.UNDERLINE_STRIKETHROUGH;
  styles.set(styleTags, style);
  return style;
};

/**
 * The order of the checks matters: an element may also carry style tags, which are not applied to
 * it here. A long press offers to copy web addresses, but not e-mail ones.
 */
const drawSegment = (segment: Segment, around: Surroundings, key: number): ReactNode => {
  const { text, styleTags, link, element } = segment;
  if (element) return drawElement(text, element, around, key);
  if (link) {
    return (
      <Link
        key={key}
        href={addressOf(segment)}
        color={around.theme.colors.link}
        onPress={() => openLink(segment)}
        onLongPress={link === 'email' ? undefined : () => inlineParts.offerCopy?.(text)}
      >
        {text}
      </Link>
    );
  }
  // A string needs neither a wrapper nor a key among React's children.
  if (!styleTags) return text;
  return (
    <Run key={key} style={styleOf(styleTags, around.theme)}>
      {text}
    </Run>
  );
};

/**
 * A segment has no identity but its place in the text, so the index is its key.
 */
export const drawSegments = (segments: Segment[], around: Surroundings): ReactNode =>
  segments.map((segment, index) => drawSegment(segment, around, index));
