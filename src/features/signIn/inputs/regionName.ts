import regionNames from './regionNames.json';

const names: Record<string, string | undefined> = regionNames;

/** The script engine of the phones knows no names of regions, so they are brought along, in English. */
export const regionName = (region: string, _language?: string) => names[region];
