import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { StackActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { recommendationSelectors } from '@/domain/recommendations/selectors';
import { isrlUtils } from '@/models/isrl';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { showsCase } from '@/navigation/sight';
import { Button } from '@/ui/button/Button';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/** Waits here for the next recommended case, and leaves for the first that comes. */
const useNextCase = (navigation: NavigationProp<ParamListBase>) => {
  const recommendations = useSelector(recommendationSelectors.recommendations);
  const seen = useRef(recommendations);
  const navigatedToCase = useRef(false);
  const isInView = useIsFocused();

  useEffect(() => {
    // The case would take the place of the screen above.
    if (!isInView) return;
    const before = seen.current;
    seen.current = recommendations;
    // Whoever has just passed over a case finds nothing new in it.
    const first = recommendations?.find(({ instructionMessage }) => {
      const { itemIsrl } = instructionMessage ?? {};
      return !itemIsrl || !navigation.getState().routes.some(showsCase(itemIsrl));
    });
    const isNew = recommendations !== before && first && first.id !== before?.[0]?.id;
    if (!isNew || navigatedToCase.current || !first.instructionMessage) return;
    navigatedToCase.current = true;
    const { itemIsrl } = first.instructionMessage;
    const { CASE_SCREEN, CASE_SCREEN_MODAL } = NAVIGATOR_ROUTE_NAMES;
    const isInPane = navigation.getState().routeNames.includes(CASE_SCREEN);
    navigation.dispatch(
      StackActions.replace(isInPane ? CASE_SCREEN : CASE_SCREEN_MODAL, {
        itemEnterMethod: ITEM_ENTER_METHOD.RECOMMENDATION,
        itemIsrlStr: itemIsrl ? isrlUtils.toString(itemIsrl) : null,
      }),
    );
  }, [recommendations, navigation, isInView]);
};

export const ExitApp = ({ navigation }: { navigation: NavigationProp<ParamListBase> }) => {
  useNextCase(navigation);
  return (
    <View style={styles.column}>
      <Text type={TextClass.h6} isBold style={styles.text}>
        {t('exit_title')}
      </Text>
      <Text type={TextClass.p4} style={styles.text}>
        {t('exit_description')}
      </Text>
      <Button
        title={t('case_edit_filters')}
        // Dialogs lie over both panes, and only the main container has them.
        onPress={() => MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.CASE_RECOMMENDATIONS_MODAL, {})}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  column: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacingScale.standard,
    padding: spacingScale.large,
  },
  text: { textAlign: 'center' },
});
