import { HeaderHeightContext } from '@react-navigation/elements';
import {
  NavigationContainerRefContext,
  NavigationContext,
  NavigationHelpersContext,
  type NavigationProp,
  NavigationRouteContext,
  type ParamListBase,
  PreventRemoveContext,
  type RouteProp,
} from '@react-navigation/native';
import {
  type ComponentType,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useRef,
  useSyncExternalStore,
} from 'react';
import { createPortal } from 'react-dom';
import { View } from 'react-native';
import { hasTwoPanes } from '@/base/device/panes';
import type { ScreenComponent } from './lazyScreen';
import { ScreenBoundary } from './ScreenBoundary';

interface ScreenProps {
  route: RouteProp<ParamListBase>;
  navigation: NavigationProp<ParamListBase>;
}

interface Kept {
  element: HTMLElement;
  content: ReactNode;
}

/** By the key of their route, which they keep when they change their pane. */
let screens: ReadonlyMap<string, Kept> = new Map();
const listeners = new Set<() => void>();

const change = (key: string, kept?: Kept) => {
  const next = new Map(screens);
  if (kept) next.set(key, kept);
  else next.delete(key);
  screens = next;
  for (const listener of listeners) listener();
};

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/**
 * Draws the screens that can stand in either pane, each into an element of its own. When the window is turned, widened
 * or narrowed, the element moves to the other pane, with all that was typed and unfolded there. Stands outside of all
 * navigators, or their screens would be taken for covered.
 */
export const ScreenKeeper = () =>
  [...useSyncExternalStore(subscribe, () => screens)].map(([key, { element, content }]) =>
    createPortal(content, element, key),
  );

/** Where the browser can, without a break: the keyboard stays in its field, and a page inside the screen open. */
const move = (element: HTMLElement, to: HTMLElement & { moveBefore?(node: Node, child: null): void }) =>
  element.isConnected && to.moveBefore ? to.moveBefore(element, null) : to.append(element);

const createElement = () => {
  const element = document.createElement('div');
  element.style.cssText = 'display:flex;flex-direction:column;flex:1;min-height:0;min-width:0';
  return element;
};

/** The place of a screen in its navigator, of which the screen itself has to hear all the same. */
const KeptScreen = ({ Screen, route, navigation }: ScreenProps & { Screen: ComponentType<ScreenProps> }) => {
  const place = useRef<View>(null);
  const { key } = route;
  const content = (
    <NavigationContainerRefContext value={useContext(NavigationContainerRefContext)}>
      <NavigationHelpersContext value={useContext(NavigationHelpersContext)}>
        <PreventRemoveContext value={useContext(PreventRemoveContext)}>
          <NavigationContext value={navigation}>
            <NavigationRouteContext value={route}>
              <HeaderHeightContext value={useContext(HeaderHeightContext)}>
                <ScreenBoundary wayBack={navigation}>
                  <Screen route={route} navigation={navigation} />
                </ScreenBoundary>
              </HeaderHeightContext>
            </NavigationRouteContext>
          </NavigationContext>
        </PreventRemoveContext>
      </NavigationHelpersContext>
    </NavigationContainerRefContext>
  );
  useLayoutEffect(() => change(key, { element: screens.get(key)?.element ?? createElement(), content }));
  useLayoutEffect(() => {
    const element = screens.get(key)?.element;
    if (!element) return;
    move(element, place.current as unknown as HTMLElement);
    const hadPanes = hasTwoPanes();
    const end = () => {
      change(key);
      element.remove();
    };
    return () => {
      if (hadPanes === hasTwoPanes()) return end();
      // On its way to the other pane, unless that does not come.
      move(element, document.body);
      setTimeout(() => element.parentElement === document.body && end());
    };
  }, [key]);
  return <View ref={place} style={{ flex: 1 }} />;
};

export const keepScreen = (screen: ScreenComponent): ScreenComponent => {
  const Screen = screen as ComponentType<ScreenProps>;
  return (props: ScreenProps) => <KeptScreen Screen={Screen} {...props} />;
};
