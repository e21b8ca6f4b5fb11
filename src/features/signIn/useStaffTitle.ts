import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { type StringKey, t } from '@/base/strings';
import { CvnNavOption } from '@/navigation/options';

/** The screens look the same for staff who sign in as somebody else; their header must not. */
export const useStaffTitle = (isStaffMode: boolean | undefined, title: StringKey) => {
  const navigation = useNavigation();
  useEffect(() => {
    if (!isStaffMode) return;
    navigation.setOptions({
      [CvnNavOption.TITLE]: t(title),
      [CvnNavOption.TITLE_SUPERSCRIPT]: t('staff_only').toUpperCase(),
    });
  }, [navigation, isStaffMode, title]);
};
