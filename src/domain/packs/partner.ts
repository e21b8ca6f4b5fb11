type ByEnvironment = Readonly<Record<string, readonly string[] | undefined>>;

const RELEASED_PACKS = ['c2e21f38-7cc7-4872-a2c3-7a8a29952ee5', '08bc7690-8a2f-40b8-81bf-a9ec1005f137'];
const RELEASED_TAGS = ['163c5addfe8e45cbb24055452d21a840'];

/** The packs on which the research partner runs its study. */
export const ZENLO_PACK_IDS: ByEnvironment = {
  dev: ['40a6369f-64d5-48be-b90b-519ccc69cc1d'],
  staging: ['51477a82-8dde-4bc9-9ade-58f69073bf2a'],
  beta: RELEASED_PACKS,
  prod: RELEASED_PACKS,
};

/** A case with one of these tags looks for the tag's pack when it is entered. */
export const PACK_TAG_UUIDS_TO_FETCH: ByEnvironment = {
  dev: ['18ba33c3fcd749ebbc53d24e7f3d7fa9'],
  staging: [],
  beta: RELEASED_TAGS,
  prod: RELEASED_TAGS,
};
