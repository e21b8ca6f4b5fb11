import { useEffect, useRef, useState } from 'react';

/** Whether any of the views that get `handlers` has the focus. On its way between two of them it is not lost. */
export const useFocusWithin = () => {
  const [isFocused, setIsFocused] = useState(false);
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(leaving.current), []);
  return {
    isFocused,
    handlers: {
      onFocus: () => {
        clearTimeout(leaving.current);
        setIsFocused(true);
      },
      onBlur: () => {
        clearTimeout(leaving.current);
        leaving.current = setTimeout(() => setIsFocused(false));
      },
    },
  };
};
