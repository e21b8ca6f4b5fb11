import { t } from '@/base/strings';
import { agentPreferredNameForIsrl } from '@/domain/agents/selectors';
import type { ChatItem } from '@/models/chatItem';
import { getPlaintextAndMetadataFromXmlString } from '@/models/markup/parse';
import type { AppState } from '@/runtime/store/state';

/** Nothing while the author is still being looked up. */
export const authorNameOf = (state: AppState, item?: ChatItem) =>
  item?.createdByName || agentPreferredNameForIsrl(state, { isrl: item?.createdByIsrl });

/** Who wrote what, for a screen reader. */
export const spokenText = ({ message }: ChatItem, author = t('anonymous')) => {
  const { plaintext } = getPlaintextAndMetadataFromXmlString({ xmlString: message ?? '' });
  return `${author}: ${plaintext || t('chat_new_item')}`;
};
