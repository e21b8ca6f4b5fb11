// Counts what a page has under way: timers, workflows, and the rooms that it has joined.

/** Runs in the page before its own code. */
export const countWhatRuns = () => {
  const timers = new Set<unknown>();
  const { setTimeout: once, setInterval: often, clearTimeout: clear } = window;
  const keep = (id: unknown) => timers.add(id) && id;
  const drop = (id: number) => {
    timers.delete(id);
    clear(id);
  };
  Object.assign(window, {
    setTimeout(act: (...values: unknown[]) => void, delay?: number, ...values: unknown[]) {
      const id = once(() => {
        timers.delete(id);
        act(...values);
      }, delay);
      return keep(id);
    },
    setInterval: (...given: Parameters<typeof often>) => keep(often(...given)),
    clearTimeout: drop,
    clearInterval: drop,
  });

  // redux-saga marks each task with this field as it makes it.
  const TASK = '@@redux-saga/TASK';
  let tasks: { isRunning(): boolean }[] = [];
  Object.defineProperty(Object.prototype, TASK, {
    set(value) {
      Object.defineProperty(this, TASK, { value, enumerable: true });
      tasks.push(this);
    },
  });

  const rooms = new Set<string>();
  const { send } = WebSocket.prototype;
  WebSocket.prototype.send = function (frame) {
    const [, step, kind] = /"[\w/]+\/(join|leave)_(chat|insight)/.exec(`${frame}`) ?? [];
    const id = new RegExp(`"${kind === 'chat' ? 'chat_uuid' : 'context_isrl'}":"(.*?)"`).exec(
      `${frame}`,
    )?.[1];
    if (step) rooms[step === 'join' ? 'add' : 'delete'](`${kind} ${id}`);
    Reflect.apply(send, this, [frame]);
  };

  const running = () => {
    tasks = tasks.filter((task) => task.isRunning());
    return { timers: timers.size, 'running tasks': tasks.length, 'joined rooms': rooms.size };
  };
  Object.assign(window, { running });
};
