export const setNavigationButtons = (_standOnDark: boolean) => {};
