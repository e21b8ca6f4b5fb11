export type PermissionName = 'photo' | 'notifications';
/** The address book asks by itself, when it is read. */
export type SimulatedPermission = PermissionName | 'contacts';
export type PermissionAnswer = 'denied' | 'restricted' | 'granted' | 'unavailable' | 'limited' | 'blocked';
