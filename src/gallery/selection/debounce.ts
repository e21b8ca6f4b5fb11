/** Of calls that follow each other within the delay, only the last one is made. */
export const debounce = <Args extends unknown[]>(
  operation: (...args: Args) => unknown,
  { delayMillis } = { delayMillis: 250 },
) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args: Args): void => {
    clearTimeout(timer);
    timer = setTimeout(() => operation(...args), delayMillis);
  };
};
