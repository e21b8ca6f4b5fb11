import { spacingScale } from '@/base/spacing';
import { CvnToast, ToastAnimation, ToastPosition, ToastType } from '@/ui/overlay/CvnToast';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

export interface MessageTexts {
  title?: string | null;
  body?: string | null;
}

const textOrNothing = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/** All come to the same place, where two at once could not be read. */
let latest: CvnToast | undefined;

/** Shows a message that came while the app is in use. Without `onPress` it can only be read. */
export const showMessageToast = (texts: MessageTexts, onPress?: () => void) => {
  const [title, body] = [texts.title, texts.body].map(textOrNothing);
  // A message may be meant for the app alone.
  if (!title && !body) return;
  latest?.hide();
  latest = new CvnToast({
    type: ToastType.INFO,
    pos: ToastPosition.TOP,
    animation: ToastAnimation.SLIDE,
    comp: ({ self }) => (
      <CvnPressableOpacity
        role={onPress ? 'button' : undefined}
        disabled={!onPress}
        onPress={() => {
          self.hide();
          onPress?.();
        }}
      >
        {title ? (
          <Text type={TextClass.p3} isBold numberOfLines={1}>
            {title}
          </Text>
        ) : null}
        {body ? (
          <Text
            type={TextClass.p4}
            numberOfLines={3}
            style={title ? { marginTop: spacingScale[1] } : undefined}
          >
            {body}
          </Text>
        ) : null}
      </CvnPressableOpacity>
    ),
  });
  latest.show();
};
