import { type ReactNode, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { createUuid } from '@/base/device/uuid';
import { captureException } from '@/base/reports';
import { isNullOrUndefined } from '@/ui/hooks/checks';
import { useStateAndRef } from '@/ui/hooks/state';
import type {
  AnimationTimingConfig,
  SuperimposedViewAnimation,
  SuperimposedViewHideTrigger,
  SuperimposedViewHideTriggerConfig,
  SuperimposedViewOffset,
} from './vocabulary';

interface HideOptions {
  animation?: SuperimposedViewAnimation;
  animationTimingConfig?: AnimationTimingConfig;
  /** Runs after every completed show or hide, also later ones. */
  onAnimationCallback?(): void;
}

interface ShowOptions extends HideOptions {
  /** Put a touch layer over everything behind the view. */
  useOverlay?: boolean;
  overlayColor?: string;
  hideTrigger?: number;
  hideTriggerConfig?: Partial<SuperimposedViewHideTriggerConfig>;
}

interface Placement {
  offset?: SuperimposedViewOffset;
  style?: ViewStyle;
}

interface NewView {
  view: ReactNode;
  /** Forget the view once it was hidden. */
  removeOnHide?: boolean;
  /** The place that was worked out for the view may no longer hold. */
  onHostResized?(): void;
  /** Called in place of a hide when the user asks for one. */
  onTriggeredHide?(args: { trigger: SuperimposedViewHideTrigger }): void;
}

interface SuperimposedRecord extends NewView, Placement, ShowOptions {
  id: string;
  /** A view that takes the place of another of the same id begins anew, hidden and unplaced. */
  drawingKey: string;
  isVisible?: boolean;
}

type WithId<Options> = Options & { id: string };

/** An option that is null or left out keeps what was stored. */
const given = <Options extends object>(options: Options): Partial<Options> =>
  Object.fromEntries(
    Object.entries(options).filter(([, value]) => !isNullOrUndefined(value)),
  ) as Partial<Options>;

/**
 * The views of one host, by id and in the order of their adding. Operations see one another at once: a view
 * can be added, placed and shown in one turn. They keep their identity.
 */
export const useSuperimposedViews = () => {
  const [views, setViews, viewsRef] = useStateAndRef<ReadonlyMap<string, SuperimposedRecord>>(new Map());
  const [order, setOrder, orderRef] = useStateAndRef<readonly string[]>([]);

  const [operations] = useState(() => {
    const change = (id: string, changes: Partial<SuperimposedRecord>) => {
      const record = viewsRef.current.get(id);
      if (!record) return false;
      setViews(new Map(viewsRef.current).set(id, { ...record, ...changes }));
      return true;
    };

    const add = ({ id = createUuid(), ...view }: NewView & { id?: string }) => {
      if (viewsRef.current.has(id)) {
        captureException(
          new Error(
            `CvnSuperimposer: Superimposed view with id ${id} already exists. This will continue to work but may result in some unexpected superimposed views.`,
          ),
          { superimposedIdToViewKeys: [...viewsRef.current.keys()] },
        );
      }
      setViews(new Map(viewsRef.current).set(id, { ...view, id, drawingKey: createUuid() }));
      setOrder([...orderRef.current, id]);
      return id;
    };

    const remove = ({ id }: { id: string }) => {
      const rest = new Map(viewsRef.current);
      if (!rest.delete(id)) return false;
      setViews(rest);
      const first = orderRef.current.indexOf(id);
      setOrder(orderRef.current.filter((_, index) => index !== first));
      return true;
    };

    const removeAll = () => {
      setViews(new Map());
      setOrder([]);
    };

    const setOffsetAndStyle = ({ id, offset, style }: WithId<Placement>) =>
      change(id, given({ offset, style }));

    const show = ({ id, ...options }: WithId<ShowOptions>) =>
      change(id, { ...given(options), isVisible: true });

    const hide = ({ id, animation, animationTimingConfig, onAnimationCallback }: WithId<HideOptions>) =>
      change(id, { ...given({ animation, animationTimingConfig, onAnimationCallback }), isVisible: false });

    const isVisible = ({ id }: { id: string }) => viewsRef.current.get(id)?.isVisible;

    const toggle = (options: WithId<ShowOptions>) => (isVisible(options) ? hide(options) : show(options));

    return { add, remove, removeAll, setOffsetAndStyle, show, hide, toggle, isVisible };
  });

  return { views, order, viewsRef, operations };
};
