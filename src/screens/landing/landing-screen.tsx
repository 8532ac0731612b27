import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FullHeightCarousel } from '@/components/carousel/full-height-carousel';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { getSelectedCountryFromStorage } from '@/core/storage';
import { Button, ButtonSize, ScreenSpacing, Spinner, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useSetStatusBarColor } from '@/design-system/status-bar-color';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { adoptPlaceOfLink } from '@/features/launch/place-of-link';
import { reportInstall } from '@/features/launch/report-install';
import { useSessionMigrationQuery } from '@/features/launch/session-migration';
import { setAppInfo } from '@/features/location/app-info';
import { useGetAllLocalitiesQuery } from '@/features/location/localities';

import first from '../../../assets/png/Landing-Page-Carousel-720x720px-1.png';
import second from '../../../assets/png/Landing-Page-Carousel-720x720px-2.png';
import third from '../../../assets/png/Landing-Page-Carousel-720x720px-3.png';
import fourth from '../../../assets/png/Landing-Page-Carousel-720x720px-4.png';

const PICTURES = [first, second, third, fourth];

/** A place known from elsewhere spares the shopper the questions: that of an older installation, else that of the link. */
function useKnownPlace(): { isLoading: boolean; isKnown: boolean } {
  const { data: migrated, isLoading } = useSessionMigrationQuery();
  const [isReadingLink, setReadingLink] = useState(true);

  useEffect(() => {
    if (isLoading) return;
    if (migrated) {
      setAppInfo(migrated);
      return;
    }
    void adoptPlaceOfLink().then(() => setReadingLink(false));
  }, [isLoading, migrated]);

  return { isLoading: isLoading || isReadingLink, isKnown: Boolean(migrated) };
}

/** The first page of the onboarding without a map. */
export function LandingScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'Landing'>>();
  const bottom = useBottomInset();
  const { setDefaultStatusBarColor } = useSetStatusBarColor();
  const country = params?.country || getSelectedCountryFromStorage() || CountryCodes.IN;

  const place = useKnownPlace();
  const catalogue = useGetAllLocalitiesQuery({ country }, false, place.isLoading || place.isKnown);
  const pictures = (catalogue.data?.carousel ?? []).filter((address) => typeof address === 'string');

  useEffectOnce(() => {
    void to(reportInstall());
    setDefaultStatusBarColor();
    appData.setIsFtuFlow();
  });

  return (
    <View style={styles.screen}>
      <View style={styles.carousel}>
        <FullHeightCarousel data={pictures.length ? pictures : PICTURES} />
      </View>
      <View style={[styles.footer, { bottom }]}>
        {place.isLoading || catalogue.isPending ? (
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
