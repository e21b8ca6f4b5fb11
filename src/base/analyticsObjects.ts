export * from './analyticsEvents';
