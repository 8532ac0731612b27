import { LoadedPage } from '@/components/loaded-page';
import { useAdjustAnalytics } from '@/components/use-adjust-analytics';
import { useFaqQuery } from '@/features/account/information-pages';

import { AccordionItem } from './accordion-item';

export function FAQScreen() {
  useAdjustAnalytics();
  return (
    <LoadedPage query={useFaqQuery()}>
      {(data) => data?.faq?.map((question) => <AccordionItem key={question.title} {...question} />)}
    </LoadedPage>
  );
}
