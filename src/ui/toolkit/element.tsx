import { Fragment, type ReactElement, type Ref, type RefObject, useMemo, useRef } from 'react';
import createElement from 'react-native-web/dist/exports/createElement';
import UIManager from 'react-native-web/dist/exports/UIManager';
import {
  accessibilityProps,
  clickProps,
  defaultProps,
  focusProps,
  keyboardProps,
  mouseProps,
  styleProps,
  touchProps,
} from 'react-native-web/dist/modules/forwardedProps';
import mergeRefs from 'react-native-web/dist/modules/mergeRefs';
import useElementLayout from 'react-native-web/dist/modules/useElementLayout';
import { getLocaleDirection, useLocaleContext } from 'react-native-web/dist/modules/useLocale';
import useResponderEvents from 'react-native-web/dist/modules/useResponderEvents';

// biome-ignore lint/suspicious/noExplicitAny: whatever the toolkit's elements take
export type ElementProps = Record<string, any>;

interface Host extends HTMLElement {
  measure?: unknown;
  measureLayout?: unknown;
  measureInWindow?: unknown;
}

const PASSED_ON: Record<string, true> = {
  ...defaultProps,
  ...accessibilityProps,
  ...clickProps,
  ...focusProps,
  ...keyboardProps,
  ...mouseProps,
  ...touchProps,
  ...styleProps,
  href: true,
  lang: true,
  onScroll: true,
  onWheel: true,
  pointerEvents: true,
};

/** With any of these an element takes part in the toolkit's touches, or tells its size. */
const ATTACHING = new Set(
  ['Move', 'Scroll', 'SelectionChange', 'Start']
    .flatMap((name) => [`on${name}ShouldSetResponder`, `on${name}ShouldSetResponderCapture`])
    .concat('onLayout'),
);

const addMeasuring = (node: Host | null) => {
  if (!node) return;
  node.measure = (callback: unknown) => UIManager.measure(node, callback);
  node.measureLayout = (from: unknown, success: unknown, failure: unknown) =>
    UIManager.measureLayout(node, from, failure, success);
  node.measureInWindow = (callback: unknown) => UIManager.measureInWindow(node, callback);
};

const Attachments = ({ host, props }: { host: RefObject<Host | null>; props: ElementProps }) => {
  useElementLayout(host, props.onLayout);
  useResponderEvents(host, props);
  return null;
};

/**
 * The toolkit readies every element for touches and measuring, with five effects each. A screen has hundreds of
 * them, and few are ever touched or measured: here only those are readied.
 */
export const useElement = (props: ElementProps) => {
  const host = useRef<Host>(null);
  const { direction } = useLocaleContext();
  const ref: Ref<Host> = props.ref;

  let isAttached = false;
  const passed: ElementProps = {};
  for (const name in props) {
    if (PASSED_ON[name]) passed[name] = props[name];
    else if (props[name] && ATTACHING.has(name)) isAttached = true;
  }
  passed.ref = useMemo(
    () => (isAttached || ref ? mergeRefs(host, addMeasuring, ref) : undefined),
    [isAttached, ref],
  );
  passed.dir = props.dir || (props.lang == null ? null : getLocaleDirection(props.lang));

  const draw = (tag: string): ReactElement<{ children: ReactElement }> => {
    const { href, hrefAttrs } = props;
    if (href != null && hrefAttrs) {
      const { download, rel, target } = hrefAttrs;
      if (download != null) passed.download = download;
      if (rel != null) passed.rel = rel;
      if (typeof target === 'string') passed.target = target.startsWith('_') ? target : `_${target}`;
    }
    return createElement(href == null ? tag : 'a', passed, { writingDirection: passed.dir || direction });
  };

  // The element keeps its place among the children when it is attached later, and so stays the same one.
  const attach = (element: ReactElement) =>
    isAttached ? (
      <Fragment>
        {element}
        <Attachments host={host} props={props} />
      </Fragment>
    ) : (
      element
    );
  return { passed, draw, attach };
};
