import { File, Paths } from 'expo-file-system';
import { removeTraces } from '@/base/traces/removeTraces';
import { createUuid } from './uuid';

/**
 * The content of a local file as base64 text, without what a camera has noted in it. Unlike `fetch`, this also reads what
 * other apps hand over.
 */
export const readFileToSend = async (address: string): Promise<string> => {
  const file = new File(address);
  const clean = removeTraces(await file.bytes());
  if (!clean) return file.base64();
  const copy = new File(Paths.cache, createUuid());
  copy.create();
  try {
    copy.write(clean);
    return await copy.base64();
  } finally {
    copy.delete();
  }
};
