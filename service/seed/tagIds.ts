/**
 * Holds the fixed tag ids in one place, so that the seed files that share a tag use one value.
 */
export const TAG_MEDICINE = 'b8b5b6a9-7e6c-4e6b-8e6c-9c6b6b7a8b5b';
export const TAG_VLM = '78d26441-4ac3-476e-8c90-2f8cda434db6';
export const TAG_TRAINING = '4f230004-aa35-454d-892a-8644783d7ce8';
export const TAG_INSIGHT = '3330008b-dfa2-4636-9a34-9d1464b864cc';
export const TAG_CME = 'c907a03b-1b6c-490a-8eb7-234868d27b81';
export const TAG_PARTNER = '18ba33c3-fcd7-49eb-bc53-d24e7f3d7fa9';
