import { useDispatch } from 'react-redux';
import type { CvnPilotStatus } from '@/base/enums';
import { myUserActions } from '@/domain/myUser/actions';
import { API_FIELDS } from '@/models/user';
import { showFailure } from '@/ui/overlay/failures';

/** Tells the service what the user wants of the pilot programme. Nobody is thanked before that has worked. */
export const useAnswerPilot = () => {
  const dispatch = useDispatch();
  return (status: CvnPilotStatus, onSaved?: () => void) => {
    dispatch(
      myUserActions.updateUser({
        userDict: { [API_FIELDS.CVN_PILOT_STATUS]: status },
        successCallback: () => onSaved?.(),
        failureCallback: ({ errors }) => showFailure(errors),
      }),
    );
  };
};
