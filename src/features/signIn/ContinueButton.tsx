/*
 * A button of full width in the theme's primary gradient with a fixed title, whose loading state
 * and press come from the caller.
 */
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  isLoading: boolean;
  onPress(): void;
}

export const ContinueButton = (props: Props) => (
  <Button
    {...props}
    title={t('continue_word')}
    gradient={useTheme().colors.primaryGradient}
    containerStyle={wide}
  />
);

const wide = { width: '100%' } as const;
