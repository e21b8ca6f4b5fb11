/** The whole content of a picked file as base64 text. */
export const readFileAsBase64 = async (address: string): Promise<string> => {
  const response = await fetch(address);
  const blob = await response.blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(reader.error);
    reader.onload = () => {
      const text = String(reader.result);
      resolve(text.slice(text.indexOf(',') + 1));
    };
    reader.readAsDataURL(blob);
  });
};
