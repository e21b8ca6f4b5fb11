import { type RefObject, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CREATE_CASE_ASK_QUESTION_BUTTON } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { orderSelectors } from '@/domain/orders/selectors';
import { BUTTON_DEFAULT_HEIGHT } from '@/ui/button/buttonClasses';
import { usePreviousValueRef } from '@/ui/hooks/refs';
import { useCountUp } from '@/ui/motion/useCountUp';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { AnimatedDots } from '@/ui/progress/AnimatedDots';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme } from '@/ui/theme/useTheme';
import { PriceTag } from './PriceTag';

interface PriceProps {
  /** Above 0 a cost, below it an earning. */
  price: number;
  previousRef: RefObject<number | null | undefined>;
}

/** Counts once, from the earlier price. The word before it stands for the sign. */
const Price = ({ price, previousRef }: PriceProps) => {
  const [from] = useState(() => (previousRef.current === undefined ? price : (previousRef.current ?? 0)));
  const shown = useCountUp(Math.abs(price), { from: Math.abs(from) });
  return (
    <>
      <Text type={TextClass.p4} isBold style={styles.descriptor}>
        {`${t(price < 0 ? 'gain' : 'spend')}:`}
      </Text>
      <Text type={TextClass.p4} isBold useGradient>
        {`${shown === Math.abs(price) ? shown : Math.round(shown)} ${t('impact')}`}
      </Text>
    </>
  );
};

interface Props {
  onSubmit(): void;
  /** For analytics. */
  _containerName?: string | null;
}

/** Its tag tells what a question to the community costs or earns. */
export const AskQuestionButton = ({ onSubmit, _containerName = null }: Props) => {
  const { greenGradient, primaryBackground, primaryText, white } = useTheme().colors;
  const price = useSelector(orderSelectors.finalCommunityCasePrice);
  const previousRef = usePreviousValueRef(price);

  const submit = () => {
    track(CREATE_CASE_ASK_QUESTION_BUTTON, ANALYTICS_ACTION_EVENTS.CLICKED, {
      source: 'ask_question_button',
      container_name: _containerName,
      final_price: price,
    });
    onSubmit();
  };

  return (
    <CvnPressableOpacity
      testID={TestId.ASK_QUESTION_BUTTON}
      activeOpacity={0.8}
      onPress={submit}
      style={[commonStyles.buttonBoxShadow, styles.button]}
    >
      <View style={[styles.face, gradientStyle(greenGradient)]}>
        <Text type={TextClass.p3} isBold style={[styles.label, { color: white }]}>
          {t('button_ask_question')}
        </Text>
        <PriceTag color={primaryBackground}>
          {typeof price === 'number' && !Number.isNaN(price) ? (
            <Price key={Math.abs(price)} price={price} previousRef={previousRef} />
          ) : (
            <AnimatedDots dotsCount={3} color={primaryText} />
          )}
        </PriceTag>
      </View>
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    marginHorizontal: spacingScale.standard,
    borderRadius: BORDER_RADIUS_DEFAULT,
  },
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    height: BUTTON_DEFAULT_HEIGHT,
    borderRadius: BORDER_RADIUS_DEFAULT,
  },
  label: { flex: 1, marginStart: spacingScale.standard },
  descriptor: { marginEnd: spacingScale[2] },
});
