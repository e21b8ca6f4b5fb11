import { useEffect, useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { onAppStateChange } from '@/base/device/appState';
import { AppStateStatusEnum } from '@/base/platform';
import { chatActions } from '@/domain/chats/actions';
import { isrlUtils } from '@/models/isrl';
import type { ChatInputProps } from './types';

const REPEAT_AFTER = 3000;
const STOP_AFTER = 5000;

const createNotice = (tell: (isTyping: boolean) => void) => {
  let lastStart = Number.NEGATIVE_INFINITY;
  let stopTimer: ReturnType<typeof setTimeout> | undefined;

  const stop = () => {
    clearTimeout(stopTimer);
    lastStart = Number.NEGATIVE_INFINITY;
    tell(false);
  };
  const start = () => {
    if (performance.now() - lastStart < REPEAT_AFTER) return;
    lastStart = performance.now();
    clearTimeout(stopTimer);
    stopTimer = setTimeout(stop, STOP_AFTER);
    tell(true);
  };
  return { start, stop };
};

/** Tells the chat's other members that the user is typing, and when that ends. */
export const useTypingNotice = ({ chatUuid, contextIsrl }: ChatInputProps) => {
  const dispatch = useDispatch();
  // As a text, so that another record of the same case is no reason to say that the typing has stopped.
  const caseIsrl = isrlUtils.toString(contextIsrl);
  const notice = useMemo(
    () =>
      createNotice((isTyping) => {
        const action = isTyping ? chatActions.agentStartedTyping : chatActions.agentStoppedTyping;
        if (chatUuid) dispatch(action(chatUuid, caseIsrl));
      }),
    [dispatch, chatUuid, caseIsrl],
  );

  useEffect(() => {
    const stopListening = onAppStateChange((state) => {
      if (state !== AppStateStatusEnum.ACTIVE) notice.stop();
    });
    return () => {
      stopListening();
      notice.stop();
    };
  }, [notice]);

  return notice;
};
