import type { ReactNode } from 'react';
import { type StringKey, t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { ContinueButton } from './ContinueButton';

interface Props {
  /** The field. */
  children: ReactNode;
  isBusy: boolean;
  onSubmit(): void;
  other: StringKey;
  onOther(): void;
}

/** What a card holds that asks for a phone number or an email address. */
export const IdentifierPrompt = ({ children, isBusy, onSubmit, other, onOther }: Props) => (
  <>
    {children}
    <ContinueButton isLoading={isBusy} onPress={onSubmit} />
    <Button type={ButtonClass.tertiary} title={t(other)} isDisabled={isBusy} onPress={onOther} />
  </>
);
