/*
 * Shows a document in a frame where the browser has a PDF viewer of its own, and otherwise offers
 * a button that opens it through window.open. It draws nothing until useLocalDocument gives an
 * address.
 */
import { View } from 'react-native';
import { t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { ContentProps } from './contentProps';
import { useLocalDocument } from './useLocalDocument';

export const DocumentView = (props: ContentProps) => {
  const uri = useLocalDocument(props);
  if (!uri) return null;
  if (navigator.pdfViewerEnabled)
    return <iframe src={uri} title={t('media_document')} style={{ flex: 1, border: 0 }} />;
  // The browsers of phones hand a document to another app.
  return (
    <View style={[commonStyles.fullAbsolute, commonStyles.containerNoFlex]}>
      <Button title={t('media_open_document')} onPress={() => window.open(uri)} />
    </View>
  );
};
