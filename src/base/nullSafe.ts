/** A value that may be absent. */
interface Optional<Value> {
  /** What a present value is mapped to is present, even if it is null. */
  map<Mapped>(change: (value: Value) => Mapped): Optional<Mapped>;
  match<Result>(branches: { present(value: Value): Result; absent(): Result }): Result;
}

const absent: Optional<never> = { map: () => absent, match: (branches) => branches.absent() };

const present = <Value>(value: Value): Optional<Value> => ({
  map: (change) => present(change(value)),
  match: (branches) => branches.present(value),
});

/** Makes a function that may give null or nothing give an optional value instead. */
export const nullSafe =
  <Args extends unknown[], Value>(find: (...args: Args) => Value | null | undefined) =>
  (...args: Args): Optional<Value> => {
    const value = find(...args);
    return value === null || value === undefined ? absent : present(value);
  };
