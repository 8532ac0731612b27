import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FullHeightCarousel } from '@/components/carousel/full-height-carousel';
import { useImageInset } from '@/components/top-inset';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { to, withTimeout } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { getSelectedCountryFromStorage } from '@/core/storage';
import { Button, ButtonSize, ScreenSpacing, Spinner, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useSetStatusBarColor } from '@/design-system/status-bar-color';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { applyLocationOfLaunchLink } from '@/features/launch/launch-link-location';
import { reportInstall } from '@/features/launch/report-install';
import { useSessionMigrationQuery } from '@/features/launch/session-migration';
import { useGetAllLocalitiesQuery } from '@/features/location/localities';
import { useGetAppInfoAtom } from '@/features/location/location-state';

import first from '../../../assets/png/Landing-Page-Carousel-720x720px-1.png';
import second from '../../../assets/png/Landing-Page-Carousel-720x720px-2.png';
import third from '../../../assets/png/Landing-Page-Carousel-720x720px-3.png';
import fourth from '../../../assets/png/Landing-Page-Carousel-720x720px-4.png';

const IMAGES = [first, second, third, fourth];

/** Maximum time to wait until the server accepts the city in the launch link. After that, the customer can continue without it. */
const MAX_WAIT_MS = 15_000;

/** Ends the onboarding if the server accepts the city in the launch link. Returns whether to wait for this check. */
function useApplyLaunchLink(): boolean {
  const [isApplying, setApplying] = useState(true);
  useEffectOnce(() => void to(withTimeout(MAX_WAIT_MS, applyLocationOfLaunchLink())).then(() => setApplying(false)));
  return isApplying;
}

/** First screen of the onboarding variant that has no map. */
export function LandingScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'Landing'>>();
  const bottom = useBottomInset();
  const { marginTop } = useImageInset();
  const { setDefaultStatusBarColor } = useSetStatusBarColor();
  const country = params?.country || getSelectedCountryFromStorage() || CountryCodes.IN;

  const isApplyingLink = useApplyLaunchLink();
  const migration = useSessionMigrationQuery();
  // Without a stored city, the customer has to select a location, so load the localities. This applies to new customers, and
  // after the server has rejected the previous location.
  const hasCity = Boolean(useGetAppInfoAtom()?.city);
  const catalogue = useGetAllLocalitiesQuery({ country }, false, migration.isPending || hasCity);
  const images = (catalogue.data?.carousel ?? []).filter((address) => typeof address === 'string');

  useEffectOnce(() => {
    void to(reportInstall());
    setDefaultStatusBarColor();
    appData.setIsFtuFlow();
  });

  return (
    <View style={[styles.screen, { marginTop }]}>
      <View style={styles.carousel}>
        <FullHeightCarousel data={images.length ? images : IMAGES} />
      </View>
      <View style={[styles.footer, { bottom }]}>
        {isApplyingLink || catalogue.isPending ? (
          <Spinner />
        ) : (
          <Button
            size={ButtonSize.LARGE}
            title={AppStrings.landing.GET_STARTED}
            onPress={() => navigation.navigate('OnboardingChoice', { country })}
            testID="getStarted"
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.neutral.white },
  carousel: { height: '85%' },
  footer: { position: 'absolute', left: ScreenSpacing.DEFAULT, right: ScreenSpacing.DEFAULT },
});
