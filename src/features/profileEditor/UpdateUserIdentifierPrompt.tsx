/*
 * Leads through two steps: entering a phone number or email address, and then the code that was
 * sent to it. `isSent` decides which step is drawn, and both report running requests, which show
 * the progress bar. The typed text is held in a kept form until cancelling or success ends it, so
 * an interrupted attempt can be taken up again.
 */
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { captureException } from '@/base/reports';
import { API_FIELDS } from '@/models/user';
import { USER_IDENTIFIER_METHOD } from '@/runtime/auth/actions';
import { keptForm } from '@/runtime/forms/selectors';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { EnterCode } from './EnterCode';
import { EnterIdentifier, type IdentifierInputProps } from './EnterIdentifier';
import type { ApiField } from './fields';

/**
 * A field that is missing here has no method: the card then draws nothing and reports an
 * exception.
 */
const methods: Partial<Record<ApiField, USER_IDENTIFIER_METHOD>> = {
  [API_FIELDS.PHONE_NUMBER]: USER_IDENTIFIER_METHOD.PHONE,
  [API_FIELDS.PHONE_NUMBERS]: USER_IDENTIFIER_METHOD.PHONE,
  [API_FIELDS.EMAIL]: USER_IDENTIFIER_METHOD.EMAIL,
  [API_FIELDS.EMAILS]: USER_IDENTIFIER_METHOD.EMAIL,
};

interface KeptIdentifier {
  typed: string;
}

/** The code that comes back is kept nowhere. */
const formOf = (field: ApiField) => `identifier ${field}`;

/**
 * Tells from the store alone whether an entry was begun, without the card being drawn; `undefined`
 * means there is none.
 */
export const begunIdentifier = (state: AppState, field: ApiField) =>
  (keptForm(state, formOf(field)) as KeptIdentifier | undefined)?.typed;

interface Props {
  apiField: ApiField;
  initialValue?: string;
  /** Sends a code also to the number or address that is on file already; else that means cancelling. */
  allowNoChange?: boolean;
  onCancel?(): void;
  onSuccess?(): void;
  inputProps?: IdentifierInputProps;
}

/** The card that changes the user's own phone number or email address, once a code sent there comes back. */
export const UpdateUserIdentifierPrompt = ({
  apiField,
  initialValue = '',
  allowNoChange = false,
  onCancel,
  onSuccess,
  inputProps = {},
}: Props) => {
  const dispatch = useDispatch();
  const method = methods[apiField];
  const [isRunning, setIsRunning] = useState(false);
  const form = useKeptForm<KeptIdentifier>(formOf(apiField));
  // Text kept from an earlier attempt goes before the initial value. Because of `??`, a field that
  // was emptied on purpose stays empty.
  const [identifier, setIdentifier] = useState(form.held.typed ?? initialValue);
  const [isSent, setIsSent] = useState(false);

  useEffect(() => {
    if (!method) {
      captureException(new Error(`No matching user identifier method for user API field: ${apiField}.`));
    }
  }, [method, apiField]);

  // Also let go of when the card is taken away during a request.
  useEffect(() => {
    // Returning early leaves no clean-up behind, so each hiding belongs to exactly one showing and
    // the count behind the progress bar stays balanced.
    if (!isRunning) return;
    dispatch(showProgressBar());
    return () => {
      dispatch(hideProgressBar());
    };
  }, [isRunning, dispatch]);

  // Ends the kept form, so the dropped text doesn't come up again when the card is next opened.
  const cancel = () => {
    form.end();
    onCancel?.();
  };
  const succeed = () => {
    form.end();
    onSuccess?.();
  };

  // Stands after the hooks, which React needs in the same number and order at each render.
  if (!method) return null;
  const shared = { method, inputProps, onRunningChange: setIsRunning };
  return isSent ? (
    <EnterCode {...shared} identifier={identifier} onBack={() => setIsSent(false)} onSuccess={succeed} />
  ) : (
    <EnterIdentifier
      {...shared}
      defaultValue={identifier}
      unchangedValue={allowNoChange ? undefined : initialValue}
      onEdit={(typed) => form.hold({ typed })}
      onCancel={onCancel && cancel}
      onSent={(sentTo) => {
        // Remembers where the code went: the next step names it, and going back offers it for
        // correction.
        setIdentifier(sentTo);
        setIsSent(true);
      }}
    />
  );
};
