/*
 * Chooses the address to open once a case is solved, and adds survey parameters when the pack
 * belongs to the partner.
 */
import { ClassId, ServiceId } from '@/base/enums';
import { captureException } from '@/base/reports';
import { env, PSEUDONYM_SETTINGS } from '@/base/settings';
import { serializeUrlParams } from '@/base/urls';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Pack } from '@/models/pack';
import { ZENLO_PACK_IDS } from './partner';
import { obfuscateIsrl } from './pseudonym';

interface Solve {
  itemIsrl: AnyIsrl;
  insightElements?: readonly { title?: string | null }[] | null;
  userId?: number;
}

/** The page to open after a solve. The partner's survey is told the case, the answers and a pseudonym. */
export const preProcessPostSolveUrl = ({
  pack,
  extraData,
}: {
  pack?: Pack | null;
  extraData: Solve;
}): string => {
  const page = pack?.postSolveUrl ?? '';
  // An environment without an entry in the list counts as having no partner packs, so the page
  // stays as it is.
  if (!pack?.id || !ZENLO_PACK_IDS[env]?.includes(pack.id)) return page;
  if (!PSEUDONYM_SETTINGS.key || !PSEUDONYM_SETTINGS.nonce) {
    captureException(new Error('The build lacks the setting PSEUDONYM_KEY or PSEUDONYM_NONCE.'));
    return page;
  }
  const answers = extraData.insightElements ?? [];
  const isrl = isrlUtils.create({
    version: 1,
    serviceId: ServiceId.CORE,
    classId: ClassId.USER,
    objectId: extraData.userId,
  });
  // Two answers give `diaN=2`, `dia1` and `dia2`, counted from 1; an answer without a title keeps
  // its number with an empty text.
  return (
    page +
    serializeUrlParams({
      caseID: isrlUtils.toString(extraData.itemIsrl),
      diaN: answers.length,
      userID: obfuscateIsrl({ isrl }),
      ...Object.fromEntries(answers.map(({ title }, index) => [`dia${index + 1}`, title ?? ''])),
    })
  );
};
