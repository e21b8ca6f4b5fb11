/*
 * Draws a question's text in a labelled card; an item without a message leaves the label alone.
 */
import { t } from '@/base/strings';
import type { ContentProps } from '../contentProps';
import { BodyText, ContentCard } from './ContentCard';

export const ChatItemMessageQuestion = ({ item, renderReducedSize: isReduced }: ContentProps) => (
  <ContentCard label={t('query')} isReduced={isReduced}>
    {item.message ? <BodyText isReduced={isReduced}>{item.message}</BodyText> : null}
  </ContentCard>
);
