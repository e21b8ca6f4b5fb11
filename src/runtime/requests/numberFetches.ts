/**
 * For fetches of one thing that run side by side. Begin each with what this gives, and ask by its result whether the
 * answer counts: one that comes after that of a later fetch tells how things were.
 */
export const numberFetches = () => {
  let begun = 0;
  let newest = 0;
  return () => {
    begun += 1;
    const number = begun;
    return () => {
      if (number < newest) return false;
      newest = number;
      return true;
    };
  };
};
