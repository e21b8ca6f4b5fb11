/** Whether a swipe scrolls what it began on. The phones' scroll views keep such a touch to themselves. */
export const scrollsItself = (_target: unknown, _direction: 'up' | 'down') => false;
