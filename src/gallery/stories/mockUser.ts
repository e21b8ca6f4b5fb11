/*
 * Builds a user and a matching USERS state.
 */
import { User } from '@/models/user';

export const mockUser = User.fromJS({
  clientGeneratedUuid: 'storeuser',
  id: 1,
  firstName: 'Store',
  lastName: 'User',
  fullName: 'Store User',
});

/**
 * The key equals the user's id.
 */
export const stateWithMockUser = { USERS: { 1: mockUser } };
