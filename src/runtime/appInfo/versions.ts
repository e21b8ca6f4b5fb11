/**
 * Decides whether one version text is newer than another. The whole text must match this pattern:
 * groups 1 to 3 hold the numbers and group 4 the pre-release, while anything after `+` is not
 * captured and so does not count.
 */
const SEMANTIC_VERSION = /^v?(\d+)\.(\d+)\.(\d+)(?:-([0-9a-z.-]+))?(?:\+[0-9a-z.-]+)?$/i;

const comparePreReleases = (a: string, b: string) => {
  const [left, right] = [a.split('.'), b.split('.')];
  for (let place = 0; place < Math.max(left.length, right.length); place += 1) {
    const [one, other] = [left[place], right[place]];
    if (one === other) continue;
    if (one === undefined || other === undefined) return one === undefined ? -1 : 1;
    const [oneIsNumber, otherIsNumber] = [/^\d+$/.test(one), /^\d+$/.test(other)];
    // As numbers, `beta.2` comes before `beta.10`; as text it would come after.
    if (oneIsNumber && otherIsNumber) return Number(one) - Number(other);
    if (oneIsNumber !== otherIsNumber) return oneIsNumber ? -1 : 1;
    return one < other ? -1 : 1;
  }
  return 0;
};

/** Precedence by Semantic Versioning. A text that is no version is never newer: it must not lock anybody out. */
export const isNewerVersion = (version: string, than: string) => {
  const [newer, older] = [SEMANTIC_VERSION.exec(version), SEMANTIC_VERSION.exec(than)];
  if (!newer || !older) return false;
  for (const place of [1, 2, 3]) {
    const difference = Number(newer[place]) - Number(older[place]);
    if (difference !== 0) return difference > 0;
  }
  const [pre, olderPre] = [newer[4], older[4]];
  // With equal numbers, 2.0.0 is newer than 2.0.0-beta, but not the reverse.
  if (!pre || !olderPre) return !pre && Boolean(olderPre);
  return comparePreReleases(pre, olderPre) > 0;
};
