export type PermissionName = 'photo' | 'notifications';
export type PermissionAnswer = 'denied' | 'restricted' | 'granted' | 'unavailable' | 'limited' | 'blocked';
