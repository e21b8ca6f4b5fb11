/*
 * Offers two stacked buttons, one to go on to another case and one to go home, with the caller's
 * children below them. The first button depends on `isCreator`: a creator is taken to a new
 * community case, anybody else is sent on through the solving actions. Each press is tracked under
 * one source, with the container name that the caller gave. Where the app has two panes, creating
 * a case and going home take another route than on a single pane.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  CREATE_CASE_NEW,
  SOLVE_CASE_GO_HOME_BUTTON,
  SOLVE_CASE_RECOMMENDATION_BUTTON,
} from '@/base/analyticsEvents';
import { hasTwoPanes } from '@/base/device/panes';
import { ITEM_TYPE_ENUM } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { solveActions } from '@/domain/solving/actions';
import { openCase } from '@/navigation/openCase';
import {
  activeNavigationService,
  DetailNavigationService,
  MainNavigationService,
} from '@/navigation/service';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';

interface Props {
  isCreator?: boolean;
  /** For analytics. */
  _containerName?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * Both branches of `createAnother` pass this same object, so the pane and the modal start from
 * equal parameters.
 */
const NEW_CASE = { createNewItem: true, createNewItemType: ITEM_TYPE_ENUM.COMMUNITY_CASE };

/** The ways on from a solved case. */
export const NextCasePromptWithHome = ({ isCreator = false, _containerName, style, children }: Props) => {
  const dispatch = useDispatch();
  const tell = (object: string) =>
    track(object, ANALYTICS_ACTION_EVENTS.CLICKED, {
      source: 'next_case_prompt_with_home',
      container_name: _containerName,
    });

  const createAnother = () => {
    tell(CREATE_CASE_NEW);
    // Nothing here waits for `openCase`, so `void` drops what it returns.
    if (hasTwoPanes()) void openCase(NEW_CASE);
    else MainNavigationService.navigate('CaseScreenModal', NEW_CASE);
  };

  // The next case is picked behind the action. The callback gives it a way to `ExitAppScreen` on
  // whichever navigator is active when it runs, not when the button was pressed.
  const solveAnother = () => {
    tell(SOLVE_CASE_RECOMMENDATION_BUTTON);
    dispatch(
      solveActions.goToNextCase(null, false, null, () => activeNavigationService.navigate('ExitAppScreen')),
    );
  };

  const goHome = () => {
    MainNavigationService.navigate('HomeTab');
    // The detail pane has a navigator of its own, which the move to the home tab doesn't touch.
    // Without this reset it would go on showing what it held.
    if (hasTwoPanes()) DetailNavigationService.resetToRouteName('SplashScreen');
    tell(SOLVE_CASE_GO_HOME_BUTTON);
  };

  return (
    <View style={style}>
      <View style={styles.buttons}>
        <Button
          title={t(isCreator ? 'create_another' : 'solve_another')}
          onPress={isCreator ? createAnother : solveAnother}
          containerStyle={styles.wide}
        />
        <Button
          title={t('go_home')}
          type={ButtonClass.quaternary}
          onPress={goHome}
          containerStyle={styles.wide}
        />
      </View>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ buttons: { gap: spacingScale[3] }, wide: { width: '100%' } });
