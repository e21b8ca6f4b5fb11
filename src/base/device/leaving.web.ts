/** In ms. */
const LAST_MOMENTS = 2000;

let mayLeave = false;
// The first also comes with a download, after which the page stays. Not every browser has it.
for (const name of ['beforeunload', 'pagehide'])
  globalThis.addEventListener?.(name, () => {
    mayLeave = true;
  });

/**
 * Ends once a call that failed may be told. Whoever reloads the page breaks off its calls, and the last that it does would
 * be to take them for refused: nobody would be told, and the next run would not send them again.
 */
export const untilSureToStay = async () => {
  if (!mayLeave) return;
  await new Promise((resolve) => setTimeout(resolve, LAST_MOMENTS));
  mayLeave = false;
};
