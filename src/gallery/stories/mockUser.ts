import { ClassId, ServiceId } from '@/base/enums';
import { isrlUtils } from '@/models/isrl';
import { User } from '@/models/user';

export const mockUser = User.fromJS({
  clientGeneratedUuid: 'storeuser',
  id: 1,
  isrl: isrlUtils.create({ version: 1, serviceId: ServiceId.CORE, classId: ClassId.USER, objectId: 1 }),
  firstName: 'Store',
  lastName: 'User',
  fullName: 'Store User',
});

export const stateWithMockUser = { USERS: { 1: mockUser } };
