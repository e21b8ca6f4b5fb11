/*
 * Turns message text plus a list of positioned elements into one tagged string, and builds the
 * single elements for mentions and Impact amounts. `metadataToXmlString` walks the elements in
 * sorted order and copies the plain text between the tags, while a cursor and a stack of open
 * elements track what is already written. The tag builders share `createXmlTags`, so attributes
 * look the same whichever way an element is made. A pick from the mention list yields only a tag
 * and its attributes; the text inside is up to the caller.
 */
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { AGENT_MODEL_NAME, GROUP_MODEL_NAME, MACHINE_MODEL_NAME, USER_MODEL_NAME } from '@/models/agent';
import { type ISRL, isrlUtils } from '@/models/isrl';
import {
  type CvnMarkup,
  endOf,
  METADATA_SORT_FUNCTION,
  MessageXmlTag,
  MessageXmlTagAttrs,
  type TagAttributes,
  XML_PARSER_ROOT_TAG,
} from './tags';

/** Nothing is escaped: stored texts and other clients expect the characters as they are. */
export const createXmlTags = ({ tag, attributes = {} }: { tag: string; attributes?: TagAttributes }) => ({
  startTag: `<${[tag, ...Object.entries(attributes).map(([name, value]) => `${name}="${value}"`)].join(' ')}>`,
  endTag: `</${tag}>`,
});

const wrap = (tag: string, attributes: TagAttributes, text: string) => {
  const { startTag, endTag } = createXmlTags({ tag, attributes });
  return startTag + text + endTag;
};

/**
 * Writes the elements back into the text. Typing can make one element outgrow another that it began in;
 * readers take only elements that nest, so such a one is closed with the other and opened again behind it.
 */
export const metadataToXmlString = (args: { plaintext: string; metadataArray: CvnMarkup[] }): string => {
  const { plaintext } = args;
  // Elements begun but not yet closed, outermost first, because `start` only appends.
  const open: CvnMarkup[] = [];
  let written = '';
  let cursor = 0;

  // A position behind the cursor copies nothing and leaves the cursor where it is, so no text is
  // written twice.
  const writeUpTo = (position: number) => {
    written += plaintext.slice(cursor, position);
    cursor = Math.max(cursor, position);
  };
  const closeUpTo = (position: number) => {
    while (open.length > 0) {
      // The stack is in order of opening, not of ending, so the nearest end has to be searched
      // for.
      const end = Math.min(...open.map(endOf));
      if (end > position) return;
      writeUpTo(end);
      // Takes the first element that ends here along with those opened after it, since their tags
      // lie inside it. With "abcdef", A over 0–4 and B over 2–6, this gives
      // `<A>ab<B>cd</B></A><B>ef</B>`.
      const closing = open.splice(open.findIndex((markup) => endOf(markup) === end));
      written += closing
        .map((markup) => createXmlTags(markup).endTag)
        .reverse()
        .join('');
      // Reopening in the old order keeps the outer element outside. The loop then looks for the
      // next end among what is open now.
      for (const markup of closing) if (endOf(markup) > end) start(markup);
    }
  };
  const start = (markup: CvnMarkup) => {
    written += createXmlTags(markup).startTag;
    open.push(markup);
  };

  const markups = args.metadataArray.filter(({ tag }) => tag !== XML_PARSER_ROOT_TAG);
  // `filter` has made a new array, so sorting in place leaves the caller's list as it was.
  for (const markup of markups.sort(METADATA_SORT_FUNCTION)) {
    // Ends come before starts: an element that ends exactly where the next begins is closed first,
    // and the two become neighbours instead of nesting.
    closeUpTo(markup.startPos);
    writeUpTo(markup.startPos);
    start(markup);
  }
  // Closes what is still open; text behind the last element is added on return.
  closeUpTo(Number.POSITIVE_INFINITY);
  return written + plaintext.slice(cursor);
};

export const createAgentXmlTag = (args: { text: string; isrl: ISRL | string; ovh: string }): string =>
  wrap(
    MessageXmlTag.AGENT,
    { [MessageXmlTagAttrs.ISRL]: isrlUtils.toString(args.isrl), [MessageXmlTagAttrs.OVH]: args.ovh },
    args.text,
  );

/**
 * Looked up once, when the module loads.
 */
const IMPACT = t('impact');

/**
 * The amount stands both in an attribute and in the readable text. Without `noGradient` the
 * attribute is left out altogether, not written as false.
 */
export const createImpactXmlTag = (args: { amount: number; noGradient?: boolean }): string =>
  wrap(
    MessageXmlTag.IMPACT,
    {
      [MessageXmlTagAttrs.IMPACT_AMOUNT]: args.amount,
      ...(args.noGradient && { [MessageXmlTagAttrs.IMPACT_NO_GRADIENT]: true }),
    },
    `${args.amount} ${IMPACT}`,
  );

/**
 * `undefined` is in the element type only so that a result without a model name can be looked up
 * as it is.
 */
const agentModels = new Set<string | undefined>([
  USER_MODEL_NAME,
  MACHINE_MODEL_NAME,
  GROUP_MODEL_NAME,
  AGENT_MODEL_NAME,
]);

/** The element that a pick from the mention list becomes; none where the pick stays plain text. */
export const getXmlTagAndAttributesForAutocompleteResult = (args: {
  result: { modelName?: string; isrl?: ISRL | string | null; hash?: string | null };
}): { tag?: string; tagAttributes?: TagAttributes } => {
  const { modelName, isrl, hash } = args.result;
  if (agentModels.has(modelName)) {
    return {
      tag: MessageXmlTag.AGENT,
      tagAttributes: {
        [MessageXmlTagAttrs.ISRL]: isrlUtils.toString(isrl),
        [MessageXmlTagAttrs.OVH]: hash ?? '',
      },
    };
  }
  if (modelName === 'EntityName') {
    // Reported, not thrown: the caller still gets the empty result below.
    captureException(new Error('`EntityName` not yet implemented for XML autocomplete tag generation.'));
  }
  return {};
};
