/*
 * Draws the content of the error dialog directly on the page, without opening a modal. Each story
 * builds its own error and a store that holds it, then renders the content under that store. The
 * stories vary in whether there is a message and in the number of buttons.
 */
import { StyleSheet, View } from 'react-native';
import { Provider } from 'react-redux';
import { ErrorDialogModel } from '@/runtime/errorDialog/model';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { renderMainModalContent } from '@/ui/dialog/ErrorDialogContainer';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import { throwAwayStore } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

const ok = { title: 'OK', onPress: action('Primary button press'), type: ButtonClass.primary };
const cancel = { title: 'Cancel', onPress: action('Secondary button press'), type: ButtonClass.secondary };

/**
 * The model and store are made once, when the story list is built, and reused on later renders.
 * The same error goes both into the store and to the render function, so the two cannot disagree.
 */
const dialog = (fields: Partial<ErrorDialogModel>) => {
  const error = ErrorDialogModel.fromJS(fields);
  const store = throwAwayStore({ ERROR: { error } });
  return () => (
    <Provider store={store}>
      <View style={styles.shade}>{renderMainModalContent(error)}</View>
    </Provider>
  );
};

export const errorDialog: StoryGroup = {
  kind: 'ErrorDialogContainer (non-modal)',
  decorators: [CenterView],
  stories: {
    'With title': dialog({ title: 'Test title', buttons: [ok, cancel] }),
    'With title and body': dialog({
      title: 'Test title',
      message: 'Test description',
      buttons: [ok, cancel],
    }),
    'One button': dialog({ title: 'Test title', message: 'Test description', buttons: [ok] }),
  },
};

/**
 * The last two hex digits are the opacity: 66 is 102 of 255, or 40% black, standing in for a
 * modal's backdrop.
 */
const styles = StyleSheet.create({
  shade: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', backgroundColor: '#00000066' },
});
