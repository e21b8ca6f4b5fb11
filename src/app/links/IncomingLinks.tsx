/*
 * Turns links and shares from the platform into store actions for as long as the component is
 * mounted; the sagas that listen for them do the opening.
 */
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { onDeviceEvent } from '@/base/device/events';
import { onIncomingLink } from '@/base/device/incomingLinks';
import { watchForShares } from '@/base/device/incomingShares';
import { captureException } from '@/base/reports';
import { receiveLink, receiveShare, type SharedItem } from './incoming';

/** Hands on what other apps open or share with this one. Draws nothing. */
export const IncomingLinks = () => {
  const dispatch = useDispatch();
  useEffect(() => {
    const stopLinks = onIncomingLink((url, hasStartedApp) => dispatch(receiveLink(url, hasStartedApp)));
    const stopShares = onDeviceEvent('share', (items) => dispatch(receiveShare(items as SharedItem[])));
    // The share listener stands before the watch begins, and the cleanup ends the watch first, so
    // the listener outlasts it.
    const stopWatching = watchForShares(captureException);
    return () => {
      stopWatching();
      stopLinks();
      stopShares();
    };
  }, [dispatch]);
  return null;
};
