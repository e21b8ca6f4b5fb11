import { File } from 'expo-file-system';

/** The whole content of a local file as base64 text. Unlike `fetch`, this also reads what other apps hand over. */
export const readFileAsBase64 = (address: string): Promise<string> => new File(address).base64();
