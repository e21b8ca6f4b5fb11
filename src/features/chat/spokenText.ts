/*
 * Turns a chat item into one line of speech, "author: text", with the markup taken out. An author
 * that is undefined is spoken as the anonymous one.
 */
import { t } from '@/base/strings';
import { agentPreferredNameForIsrl } from '@/domain/agents/selectors';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { stripXml } from '@/models/markup/parse';
import { QuestionSynthesis } from '@/models/synthesis';
import type { AppState } from '@/runtime/store/state';

/** Nothing while the author is still being looked up. */
export const authorNameOf = (state: AppState, item?: ChatItem) =>
  item?.createdByName || agentPreferredNameForIsrl(state, { isrl: item?.createdByIsrl });

/** Who wrote what, for a screen reader. */
export const spokenText = ({ message, contentType }: ChatItem, author = t('anonymous')) => {
  const xmlString = message ?? '';
  const isSynthesis = contentType === ChatItemContentType_Client.SYNTHESIS;
  const text = isSynthesis ? QuestionSynthesis.getPlaintext(xmlString) : stripXml({ xmlString });
  // When no text is left after stripping, the new-item wording stands in, so that the name isn't
  // followed by nothing.
  return `${author}: ${text || t('chat_new_item')}`;
};
