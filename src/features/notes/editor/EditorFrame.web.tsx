import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { CVN_CASE_CREATE_URL } from '@/base/settings';
import { t } from '@/base/strings';
import { EDITOR_ORIGIN, type EditorFrameProps, pageParameters } from './frame';

const post = (frame: HTMLIFrameElement | null, data: object) =>
  // As it would arrive on a phone: without what JSON cannot carry. Any other page in the frame gets nothing.
  frame?.contentWindow?.postMessage(JSON.parse(JSON.stringify(data)), EDITOR_ORIGIN);

/** A browser's storage lies open on the disk, so the page gets its parameters in a message and keeps none there. */
export const EditorFrame = ({ ref, login, height, disabled, onLoad, onMessage }: EditorFrameProps) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const loaded = useRef<HTMLIFrameElement>(null);
  const [loads, setLoads] = useState(0);
  useImperativeHandle(
    ref,
    () => ({
      post: (message) => post(loaded.current, message),
      reload: () => setLoads((count) => count + 1),
    }),
    [],
  );

  useEffect(() => {
    const listen = ({ origin, source, data }: MessageEvent) => {
      if (origin === EDITOR_ORIGIN && source === frame.current?.contentWindow) onMessage(data);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [onMessage]);

  return (
    <iframe
      key={loads}
      ref={frame}
      src={CVN_CASE_CREATE_URL}
      title={t('note_editor')}
      tabIndex={disabled ? -1 : undefined}
      onLoad={() => {
        loaded.current = frame.current;
        post(frame.current, { parameters: pageParameters(login) });
        onLoad();
      }}
      // A scheme other than the page's own would put an opaque ground behind it.
      style={{
        width: '100%',
        height,
        border: 0,
        colorScheme: 'light',
        pointerEvents: disabled ? 'none' : 'auto',
      }}
    />
  );
};
