import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { CVN_CASE_CREATE_URL } from '@/base/settings';
import { t } from '@/base/strings';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { type EditorFrameProps, pageParameters } from './frame';

/** Stands for the page's own storage, which is the app's: there the login would lie open on the disk. */
const createStorage = (values: Record<string, string>) => {
  const entries = new Map(Object.entries(values));
  return {
    getItem: (name: string) => entries.get(name) ?? null,
    setItem: (name: string, value: unknown) => void entries.set(name, String(value)),
    removeItem: (name: string) => void entries.delete(name),
    clear: () => entries.clear(),
    key: (index: number) => [...entries.keys()][index] ?? null,
    get length() {
      return entries.size;
    },
  };
};

/** The editor's page, which finds in a frame what a web view on a phone has for it. */
export const EditorFrame = ({ ref, login, height, disabled, onLoad, onMessage }: EditorFrameProps) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const [loads, setLoads] = useState(0);
  useImperativeHandle(
    ref,
    () => ({
      post: (message) => {
        // As it would arrive on a phone: without what JSON cannot carry. A page of another origin is out of reach.
        const data = JSON.parse(JSON.stringify(message));
        frame.current?.contentDocument?.dispatchEvent(new MessageEvent('message', { data }));
      },
      reload: () => setLoads((count) => count + 1),
    }),
    [],
  );

  // The window is there before its page, which keeps what it finds in it.
  const prepare = useStableCallback(() => {
    const page = frame.current?.contentWindow;
    if (!page) return;
    Object.defineProperties(page, {
      localStorage: { value: createStorage(pageParameters(login)) },
      ReactNativeWebView: { value: { postMessage: (text: unknown) => onMessage(text) } },
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each load has a frame of its own
  useLayoutEffect(prepare, [loads]);

  return (
    <iframe
      key={loads}
      ref={frame}
      src={CVN_CASE_CREATE_URL}
      title={t('note_editor')}
      tabIndex={disabled ? -1 : undefined}
      onLoad={onLoad}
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
