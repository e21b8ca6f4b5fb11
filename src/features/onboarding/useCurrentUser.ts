import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';

/** The signed-in user, read from the service anew when asked to. */
export const useCurrentUser = (refresh = false) => {
  const dispatch = useDispatch();
  useEffect(() => {
    if (refresh) dispatch(myUserActions.getUser());
  }, [refresh, dispatch]);
  return useSelector(myUserSelectors.getUser);
};
