import { createUuid } from '@/base/device/uuid';

/** The id that a new finding keeps for life. */
export const generateNodeId = ({ noteUuid }: { noteUuid?: string | null }) => `${noteUuid}:${createUuid()}`;
