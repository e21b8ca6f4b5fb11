import type { ReactNode } from 'react';
import type { ViewStyle } from 'react-native';
import { createUuid } from '@/base/device/uuid';
import {
  AlertAnimation,
  AlertHideTrigger,
  AlertPosition,
  AlertType,
  calculateSuperimposerOffsetForAlert,
  getSuperimposedViewAnimationForAlert,
  getSuperimposedViewHideTriggerForAlert,
} from './alerts';
import { CVN_SUPERIMPOSER_REF } from './CvnSuperimposer';
import { CvnToastView } from './CvnToastView';
import type { AnimationTimingConfig, SuperimposedViewOffset } from './vocabulary';

export const ToastType = AlertType;
export type ToastType = AlertType;
export const ToastPosition = AlertPosition;
export type ToastPosition = AlertPosition;
export const ToastAnimation = AlertAnimation;
export type ToastAnimation = AlertAnimation;
export const ToastHideTrigger = AlertHideTrigger;
export type ToastOffset = SuperimposedViewOffset;

export const DEFAULT_TOAST_TTL = 4000;

interface ToastProps {
  id?: string;
  title?: string;
  desc?: string;
  /** Further content, made at each show. */
  comp?(args: { self: CvnToast }): ReactNode;
  type?: ToastType;
  pos?: ToastPosition;
  /** In ms; 0 keeps the toast until somebody hides it. */
  expire?: number;
  /** Bits of `ToastHideTrigger`. */
  hideTrigger?: number;
  animation?: ToastAnimation;
  animationTimingConfig?: AnimationTimingConfig;
  /** Added to the place that the toast would take. */
  offset?: ToastOffset;
  style?: ViewStyle;
  /** The toast hid itself: its time was up, or the user sent it away. */
  onHide?(args: { self: CvnToast }): void;
}

/** A card with a short message above everything: `new CvnToast({ title }).show()`. */
export class CvnToast {
  static defaultProps = {
    type: ToastType.CUSTOM,
    pos: ToastPosition.BOTTOM,
    expire: DEFAULT_TOAST_TTL,
    hideTrigger: AlertHideTrigger.DEFAULT,
    animation: ToastAnimation.SLIDE,
  };

  readonly props: ToastProps & { id: string };
  private lifetime?: ReturnType<typeof setTimeout>;

  constructor(props: ToastProps) {
    this.props = { ...CvnToast.defaultProps, ...props, id: props.id ?? createUuid() };
  }

  show() {
    const { id, title, desc, comp, type, hideTrigger, style, onHide, expire = 0 } = this.props;
    let isOver = false;
    const hideItself = () => {
      this.hide();
      if (!isOver) onHide?.({ self: this });
      isOver = true;
    };

    let isPlaced = false;
    const view = (
      <CvnToastView
        title={title}
        desc={desc}
        comp={comp?.({ self: this })}
        type={type}
        hideTrigger={hideTrigger}
        onHide={hideItself}
        onLayout={({ nativeEvent }) => {
          this.place(nativeEvent.layout);
          if (!isPlaced) this.appear();
          isPlaced = true;
        }}
        style={style}
      />
    );
    CVN_SUPERIMPOSER_REF.current?.add({ id, view, removeOnHide: true, onTriggeredHide: hideItself });
    clearTimeout(this.lifetime);
    if (expire > 0) this.lifetime = setTimeout(hideItself, expire);
  }

  /** For the owner: does not call `onHide`. */
  hide({
    animation = this.props.animation,
    animationTimingConfig = this.props.animationTimingConfig,
  }: Pick<ToastProps, 'animation' | 'animationTimingConfig'> = {}) {
    clearTimeout(this.lifetime);
    CVN_SUPERIMPOSER_REF.current?.hide({
      id: this.props.id,
      animation: getSuperimposedViewAnimationForAlert({ animation, pos: this.props.pos }),
      animationTimingConfig,
    });
  }

  private place(layout: { width: number; height: number }) {
    const { id, pos, offset } = this.props;
    CVN_SUPERIMPOSER_REF.current?.setOffsetAndStyle({
      id,
      offset: calculateSuperimposerOffsetForAlert({ pos, offset, layout }),
    });
  }

  private appear() {
    const { id, pos, hideTrigger, animation, animationTimingConfig } = this.props;
    CVN_SUPERIMPOSER_REF.current?.show({
      id,
      useOverlay: false,
      hideTrigger: getSuperimposedViewHideTriggerForAlert({ hideTrigger, pos }),
      animation: getSuperimposedViewAnimationForAlert({ animation, pos }),
      animationTimingConfig,
    });
  }
}
