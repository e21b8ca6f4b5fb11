/** For a screen that covers the one that opened it: the focus goes back once that is displayed again. */
export const useFocusReturn = () => {
  // A phone's own navigator looks after that.
};
