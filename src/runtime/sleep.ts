export const sleep = (milliseconds: number) =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, milliseconds);
  });

export const PromiseExt = {
  /** The first to succeed. When none does, fails with all reasons, in the order in which they came. */
  first: <Value>(promises: Iterable<Value | PromiseLike<Value>>) =>
    new Promise<Value>((resolve, reject) => {
      const all = [...promises];
      const reasons: unknown[] = [];
      if (all.length === 0) reject(reasons);
      for (const promise of all) {
        Promise.resolve(promise).then(resolve, (reason) => {
          if (reasons.push(reason) === all.length) reject(reasons);
        });
      }
    }),
};
