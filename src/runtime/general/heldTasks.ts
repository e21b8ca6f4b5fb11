import type { Task } from 'redux-saga';

/** Running workflow tasks, by the names under which the store lists them for the screens that started them. */
const tasks = new Map<string, Task>();
const names = new WeakMap<Task, string>();
let count = 0;

export const holdTask = (task: Task) => {
  const known = names.get(task);
  if (known) return known;
  count += 1;
  const name = `task-${count}`;
  names.set(task, name);
  tasks.set(name, task);
  const forget = () => tasks.delete(name);
  task.toPromise().then(forget, forget);
  return name;
};

export const heldTask = (name: string) => tasks.get(name);

/** A logout empties the lists of the store; what they named must not go on for the next user. */
export const cancelHeldTasks = () => {
  for (const task of tasks.values()) task.cancel();
  tasks.clear();
};
