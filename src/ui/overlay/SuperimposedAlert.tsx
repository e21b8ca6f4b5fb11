/*
 * Runs the life of an alert on a superimposer host. Showing adds the view to the host first; its
 * first layout gives the size from which the place is worked out, and then it is made visible. A
 * timer, a trigger of the host or the view's own onHide ends it through one shared closure, while
 * the owner calls hide directly. All calls to the host are tied together by the id in props.
 */
import type { ComponentType, ReactNode, Ref, RefObject } from 'react';
import type { LayoutChangeEvent, StyleProp, View, ViewStyle } from 'react-native';
import { createUuid } from '@/base/device/uuid';
import type { Size } from '@/ui/hooks/sizes';
import {
  AlertAnimation,
  AlertHideTrigger,
  AlertPosition,
  AlertType,
  calculateSuperimposerOffsetForAlert,
  getSuperimposedViewAnimationForAlert,
  getSuperimposedViewHideTriggerForAlert,
} from './alerts';
import { CVN_SUPERIMPOSER_REF, type CvnSuperimposerHandle } from './CvnSuperimposer';
import type { AnimationTimingConfig, SuperimposedViewOffset } from './vocabulary';

export const DEFAULT_ALERT_TTL = 4000;

export interface AlertProps {
  id?: string;
  title?: string;
  desc?: string;
  /** Further content, made at each show. */
  comp?(args: { self: SuperimposedAlert }): ReactNode;
  type?: AlertType;
  pos?: AlertPosition;
  /** In ms; 0 keeps it until somebody hides it. */
  expire?: number;
  /** Bits of `AlertHideTrigger`. */
  hideTrigger?: number;
  animation?: AlertAnimation;
  animationTimingConfig?: AnimationTimingConfig;
  /** Added to the place that it would take. */
  offset?: SuperimposedViewOffset;
  /** The host that draws it, in place of the one above every screen. */
  superimposerRef?: RefObject<CvnSuperimposerHandle | null>;
  style?: ViewStyle;
  /** It hid itself: its time was up, or the user sent it away. */
  onHide?(args: { self: SuperimposedAlert }): void;
}

export interface AlertViewProps extends Pick<AlertProps, 'title' | 'desc' | 'type' | 'hideTrigger'> {
  /**
   * Already rendered here: show calls the function of the same name in AlertProps and passes on
   * its result.
   */
  comp?: ReactNode;
  onHide?(): void;
  onLayout?(event: LayoutChangeEvent): void;
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
}

/** What toasts and banners share: they come at an edge of their host, stay for a while, and go. */
export abstract class SuperimposedAlert {
  static defaultProps = {
    type: AlertType.CUSTOM,
    pos: AlertPosition.BOTTOM,
    expire: DEFAULT_ALERT_TTL,
    hideTrigger: AlertHideTrigger.DEFAULT,
    animation: AlertAnimation.SLIDE,
  };

  readonly props: AlertProps & { id: string };
  private readonly AlertView: ComponentType<AlertViewProps>;
  private lifetime?: ReturnType<typeof setTimeout>;

  protected constructor(AlertView: ComponentType<AlertViewProps>, props: AlertProps) {
    this.AlertView = AlertView;
    // A key passed as undefined still replaces its default: expire: undefined becomes 0 in show,
    // so no timer starts. The id alone falls back to a new one.
    this.props = { ...SuperimposedAlert.defaultProps, ...props, id: props.id ?? createUuid() };
  }

  show() {
    const { AlertView } = this;
    const { id, title, desc, comp, type, hideTrigger, style, onHide, expire = 0 } = this.props;
    // Belongs to this one show. The timer, the host and the view share hideItself, and the flag
    // keeps a second call from telling the owner again.
    let isOver = false;
    const hideItself = () => {
      this.hide();
      if (!isOver) onHide?.({ self: this });
      isOver = true;
    };

    let size: Size | undefined;
    const view = (
      <AlertView
        title={title}
        desc={desc}
        comp={comp?.({ self: this })}
        type={type}
        hideTrigger={hideTrigger}
        onHide={hideItself}
        onLayout={({ nativeEvent }) => {
          this.place(nativeEvent.layout);
          // Placed before it appears, so that it starts from the right spot. The size is still
          // undefined at the first layout; later ones just move the card.
          if (!size) this.appear();
          size = nativeEvent.layout;
        }}
        style={style}
      />
    );
    // Before the first layout there is no size to place by, and the layout itself will do it.
    const onHostResized = () => size && this.place(size);
    this.host?.add({ id, view, removeOnHide: true, onTriggeredHide: hideItself, onHostResized });
    // A second show of the same alert must not be cut short by the timer of the first.
    clearTimeout(this.lifetime);
    if (expire > 0) this.lifetime = setTimeout(hideItself, expire);
  }

  /** For the owner: does not call `onHide`. */
  hide({
    animation = this.props.animation,
    animationTimingConfig = this.props.animationTimingConfig,
  }: Pick<AlertProps, 'animation' | 'animationTimingConfig'> = {}) {
    // Without this, the timer would still call onHide after the owner has hidden the alert.
    clearTimeout(this.lifetime);
    this.host?.hide({
      id: this.props.id,
      animation: getSuperimposedViewAnimationForAlert({ animation, pos: this.props.pos }),
      animationTimingConfig,
    });
  }

  /**
   * Read anew at each call, as the ref may be filled or changed later. Without a host, the calls
   * do nothing.
   */
  private get host() {
    return (this.props.superimposerRef ?? CVN_SUPERIMPOSER_REF).current;
  }

  private place(layout: Size) {
    // The ref is handed on as given, not replaced by the app-wide one: the calculation adds the
    // insets when it is missing.
    const { id, pos, offset, superimposerRef: ref } = this.props;
    this.host?.setOffsetAndStyle({
      id,
      offset: calculateSuperimposerOffsetForAlert({ pos, offset, layout, ref }),
    });
  }

  private appear() {
    const { id, pos, hideTrigger, animation, animationTimingConfig } = this.props;
    this.host?.show({
      id,
      useOverlay: false,
      hideTrigger: getSuperimposedViewHideTriggerForAlert({ hideTrigger, pos }),
      animation: getSuperimposedViewAnimationForAlert({ animation, pos }),
      animationTimingConfig,
    });
  }
}
