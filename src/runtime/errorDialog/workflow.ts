import { channel } from 'redux-saga';
import { call, put, take } from 'typed-redux-saga';
import { hideAnsweredDialog, showErrorDialog } from './actions';
import { buildErrorDialog, type ErrorDialogButton, type ErrorDialogModel } from './model';

export enum AlertChannelEmitEventType {
  ON_PRESS = 'OP',
}

interface AlertButton extends ErrorDialogButton {
  /** Close the dialog once the step of the pressed button has ended. */
  dismissAlertOnPress?: boolean;
  customOnPressSagaFunction?: () => Generator;
}

interface PressEvent {
  type: AlertChannelEmitEventType;
  sagaFunction: () => Generator;
}

/**
 * Shows the dialog and runs the step of the first button pressed. A dialog that never is pressed keeps this
 * waiting, so callers start it in a task of its own.
 */
export function* showErrorAlert(
  title: string | undefined,
  message?: string | null,
  buttons: AlertButton[] = [],
  { endsLogin = false } = {},
) {
  const presses = channel<PressEvent>();
  const stepOf = ({ customOnPressSagaFunction, dismissAlertOnPress }: AlertButton) =>
    function* sagaFunction(): Generator {
      if (customOnPressSagaFunction) yield* call(customOnPressSagaFunction);
      if (dismissAlertOnPress) yield* put(hideAnsweredDialog(dialog));
    };
  const dialog: ErrorDialogModel = {
    ...buildErrorDialog(
      title,
      message,
      buttons.map((button) => ({
        ...button,
        onPress: () => {
          button.onPress?.();
          presses.put({ type: AlertChannelEmitEventType.ON_PRESS, sagaFunction: stepOf(button) });
          presses.close();
        },
      })),
    ),
    ...(endsLogin && { endsLogin }),
  };
  yield* put(showErrorDialog(dialog));
  const { sagaFunction } = yield* take(presses);
  yield* call(sagaFunction);
}
