import { useState } from 'react';

import { recordsOf } from '@/core/records/server-values';
import { useLanguageList, usePlaceList } from '@/state/app-init';
import { useNativeLanguage, useReferralSources } from '@/state/customer';

import type { ReferralSource } from './referral-sources-survey';

/**
 * Returns the survey to show on this visit, at most one. It is selected
 * when the screen opens, and doesn't change while the customer answers it.
 */
export function useSurveys() {
  const isLanguageUnknown = useNativeLanguage() === '';
  const canAnswer = [useLanguageList(), usePlaceList()].every((names) => names.length > 0);
  const sources = recordsOf(useReferralSources() as ReferralSource[] | null).filter(({ val }) => val);
  const [survey, setSurvey] = useState(() => (isLanguageUnknown && canAnswer ? 'native' : sources.length ? 'referral' : null));
  return { survey, sources, endSurvey: () => setSurvey(null) };
}
