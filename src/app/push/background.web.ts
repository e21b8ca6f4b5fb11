// A page that is closed receives no pushes.
export {};
