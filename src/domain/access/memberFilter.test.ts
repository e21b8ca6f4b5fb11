import { ClassId } from '@/base/enums';
import { customMembershipFilter } from './memberFilter';

const { USER, GROUP } = ClassId;

test.each([
  ['S', USER, 9, { isDraft: true }, true],
  ['S', USER, 9, { isCollaboratorOrHigher: true }, true],
  ['S', USER, 9, {}, false],
  [undefined, USER, 9, {}, false],
  ['COL', USER, 4, {}, true],
  ['R', USER, 9, { isTrainingCase: true }, true],
  ['R', GROUP, 9, { isTrainingCase: true }, false],
  ['R', USER, 9, {}, false],
  ['R', USER, 9, { isDraft: true, isTrainingCase: true }, false],
  ['CR', USER, 2, { isDraft: true }, false],
  ['M', GROUP, 2, {}, true],
])('role %s of class %d and id %d, seen with %j: %s', (role, classId, objectId, viewing, isShown) => {
  expect(customMembershipFilter({ membership: { role, classId, objectId }, ...viewing })).toBe(isShown);
});
