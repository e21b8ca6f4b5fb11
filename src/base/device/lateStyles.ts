// Phones read styles as they are; there is nothing to put off.
export {};
