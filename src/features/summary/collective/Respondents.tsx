/*
 * Shows the photos of those who answered, above a line that counts them, with the case's order, if
 * any, setting how many are expected.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { orderSelectors } from '@/domain/orders/selectors';
import { AgentImageList } from '@/features/agents/AgentImageList';
import { UserSummaryData } from '@/models/userSummary';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { type OfCase, useOfCase } from '../hooks';
import { MAX_PHOTOS, respondentsText } from './rules';

export const Respondents = ({ contextIsrl, respondents }: OfCase & { respondents?: UserSummaryData[] }) => {
  // Cases without an order are fine: the photo count then falls back to the maximum, and the text
  // counts the respondents.
  const order = useOfCase(orderSelectors.orderFromContextIsrl, { contextIsrl });
  return (
    <View style={styles.block}>
      <AgentImageList
        agents={respondents?.map((respondent) => UserSummaryData.toUser(respondent))}
        minImageCount={Math.min(order?.numFulfilledOffersRequested || MAX_PHOTOS, MAX_PHOTOS)}
        maxImageCount={MAX_PHOTOS}
      />
      <Text type={TextClass.p6}>{respondentsText(respondents, order)}</Text>
    </View>
  );
};

const styles = StyleSheet.create({ block: { gap: spacingScale[0] } });
