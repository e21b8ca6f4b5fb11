/*
 * Shows a button that restarts the app. If the restart is rejected, a message appears below.
 */
import { useState } from 'react';
import { restartApp } from '@/base/device/updates';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

export const RestartButton = ({ title = t('update_restart_app') }: { title?: string }) => {
  // Never set back: the message stays through further tries, for which the button remains.
  const [hasFailed, setHasFailed] = useState(false);
  return (
    <>
      <Button title={title} onPress={() => restartApp().catch(() => setHasFailed(true))} />
      {hasFailed && (
        <Text type={TextClass.p4} style={{ textAlign: 'center' }}>
          {t('error_unable_to_load_subtitle')}
        </Text>
      )}
    </>
  );
};
