import { removeTraces } from '@/base/traces/removeTraces';

/** The content of a picked file as base64 text, without what a camera has noted in it. */
export const readFileToSend = async (address: string): Promise<string> => {
  const response = await fetch(address);
  const content = await response.arrayBuffer();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(reader.error);
    reader.onload = () => {
      const text = String(reader.result);
      resolve(text.slice(text.indexOf(',') + 1));
    };
    reader.readAsDataURL(new Blob([removeTraces(new Uint8Array(content)) ?? content]));
  });
};
