import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { REPORT_PROMPT } from '@/base/analyticsEvents';
import { ClassId } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightReportActions } from '@/domain/insights/actions';
import { insightReportSelectors } from '@/domain/insights/selectors';
import { isrlUtils } from '@/models/isrl';
import { createItemIsrl } from '@/models/itemIsrl';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { ReportSteps } from './ReportSteps';

interface Props {
  topLevelItemId?: string | null;
  /** Off while another case covers this one: what is flagged there is not meant. */
  isInView?: boolean;
  /** The report was handed on; a dialog tells how it ended. */
  onSuccess?(): void;
  onCancel?(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const Header = () => {
  const stored = useSelector(insightReportSelectors.reportPromptContextName);
  // The store forgets the name while the card is still sliding away.
  const [name] = useState(stored);
  return (
    <View style={styles.header}>
      <Text type={TextClass.p3}>{t('report_prompt_reason_line_1')}</Text>
      {name ? (
        <Text type={TextClass.p2} isBold numberOfLines={3}>
          {name}
        </Text>
      ) : null}
      <Text type={TextClass.p3}>{t('report_prompt_reason_line_3')}</Text>
    </View>
  );
};

/** Reports the one of the collective's answers whose flag was pressed. */
export const InsightReportPrompt = ({
  topLevelItemId,
  isInView = true,
  onSuccess,
  onCancel,
  ...rest
}: Props) => {
  const dispatch = useDispatch();
  const { blue } = useTheme().colors;
  const reported = useSelector(insightReportSelectors.reportPromptReportedContextIsrls);
  const contextIsrl = isrlUtils.toString(createItemIsrl(ClassId.ITEM, topLevelItemId ?? undefined));

  // The card may still be there when the next answer is flagged; that report starts afresh.
  const isAsked = useSelector(insightReportSelectors.showReportPrompt) && isInView;
  const [report, setReport] = useState({ reported, number: 0 });
  if (isAsked && reported !== report.reported) setReport({ reported, number: report.number + 1 });

  // A second press may come while the card slides away.
  const isHandedOn = useRef(false);
  useEffect(() => {
    if (isAsked) isHandedOn.current = false;
  }, [isAsked]);

  useEffect(() => {
    track(REPORT_PROMPT, ANALYTICS_ACTION_EVENTS.VIEWED, { context_isrl: contextIsrl });
  }, [contextIsrl]);

  return (
    <ReportSteps
      {...rest}
      key={report.number}
      contextIsrl={contextIsrl}
      about={JSON.stringify(report.reported)}
      header={<Header />}
      renderMark={(isChosen, testID) => (
        <Icon
          type={IconType.CIRCLE}
          size={SIZES.SMALL}
          color={blue}
          fill={isChosen ? blue : 'none'}
          testID={testID}
        />
      )}
      onSubmit={(reason, explanation, onSent) => {
        if (isHandedOn.current) return false;
        isHandedOn.current = true;
        // Another case that was looked at meanwhile has cleared the request as it closed.
        if (!isAsked) dispatch(insightReportActions.setInsightReportRequest(true, null, report.reported));
        dispatch(insightReportActions.submitInsightReportRequest(reason, explanation, onSent));
        onSuccess?.();
        return true;
      }}
      onCancel={() => {
        onCancel?.();
        dispatch(insightReportActions.clearInsightReportAction());
      }}
    />
  );
};

const styles = StyleSheet.create({ header: { gap: spacingScale[2] } });
