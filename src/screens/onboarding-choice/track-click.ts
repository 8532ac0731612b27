import { AdjustAnalytics } from '@/analytics/adjust-events';

export const trackClick = (contentId: string, content?: string): void => AdjustAnalytics.trackFtuLandingPageAction({ contentId, content });
