interface Act {
  dueAt: number;
  play: () => void;
}

/** What the made-up AIs, experts and colleagues are about to do. Tests hold them, and let them act one by one. */
export function createStage() {
  let acts: Act[] = [];
  let isHeld = false;
  let timer: NodeJS.Timeout | undefined;

  function waitForNext() {
    clearTimeout(timer);
    if (acts[0] && !isHeld) timer = setTimeout(step, Math.max(0, acts[0].dueAt - Date.now())).unref();
  }

  function step() {
    try {
      acts.shift()?.play();
    } catch (error) {
      // Their case may have been deleted meanwhile; the others play on.
      console.error(error);
    }
    waitForNext();
  }

  const setHeld = (held: boolean) => {
    isHeld = held;
    waitForNext();
  };

  return {
    later(milliseconds: number, play: () => void) {
      acts = [...acts, { dueAt: Date.now() + milliseconds, play }].sort((a, b) => a.dueAt - b.dueAt);
      waitForNext();
    },
    step,
    hold: () => setHeld(true),
    run: () => setHeld(false),
    count: () => acts.length,
    clear() {
      acts = [];
      setHeld(false);
    },
  };
}
