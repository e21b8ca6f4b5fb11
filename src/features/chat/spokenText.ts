import { t } from '@/base/strings';
import type { ChatItem } from '@/models/chatItem';
import { getPlaintextAndMetadataFromXmlString } from '@/models/markup/parse';

/** Who wrote what, for a screen reader. */
export const spokenText = ({ createdByName, message }: ChatItem) => {
  const { plaintext } = getPlaintextAndMetadataFromXmlString({ xmlString: message ?? '' });
  return `${createdByName ?? t('anonymous')}: ${plaintext || t('chat_new_item')}`;
};
