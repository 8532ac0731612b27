import { useState } from 'react';
import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { BorderRadius, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { Image } from '@/design-system/image';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';
import type { OrderTracking } from '@/features/orders/order-tracking';
import { useStoreInfoQuery } from '@/features/orders/store-info';
import type { RiderInfo } from '@/state/rider-location';

import { OrderArrived, OrderArrivingTime } from './arrival';
import { MapNotificationsCarousel } from './notifications-carousel';
import { PersonCard } from './person-card';
import { RiderMap } from './rider-map';

interface Props {
  userLatLng: [number, number];
  riderInfo: RiderInfo | undefined;
}

const DeliveringAddress = ({ address }: { address: string }) => (
  <View style={styles.address}>
    <Text style={styles.title}>{AppStrings.trackOrder.DELIVERING_TO}</Text>
    <View style={styles.row}>
      <Image source={{ uri: staticFile('images/mobile/icons/location.png') }} style={styles.pin} />
      <Text style={[styles.small, styles.black]}>{address}</Text>
    </View>
  </View>
);

/** Live tracking of a quick-commerce order: a map with the rider's route, and messages about the delivery. */
export function LiveOrderTrackingMapV2({ userLatLng, riderInfo = {} }: Props) {
  const { height } = useWindowDimensions();
  const paddingBottom = useBottomInset();
  const storePhone = useStoreInfoQuery().data?.data.phone;
  const { notify = [], eta, deliveryStatus, message, shippingAddress, rider, customerSupport } = riderInfo;
  const isArrived = deliveryStatus === 'arrived';
  return (
    <ScrollView bounces={false} overScrollMode="never" contentContainerStyle={[styles.quick, { paddingBottom }]}>
      <MapNotificationsCarousel notifications={notify} autoScrollTime={riderInfo.notifyAutoScrollTimeout} />
      {(eta?.title || eta?.description) && (
        <OrderArrivingTime isRiderArrived={isArrived} isOnTimeDelivery={Boolean(riderInfo.isOnTimeDelivery)} eta={eta} />
      )}
      {isArrived ? (
        <OrderArrived isArrivedEarly={Boolean(riderInfo.isRiderArrivedEarly)} />
      ) : (
        <View style={[styles.map, { height: height * 0.4 }]} testID="riderMap">
          <RiderMap userLatLng={userLatLng} riderInfo={riderInfo} />
        </View>
      )}
      <View style={[styles.facts, isArrived && styles.closer]}>
        {message && <Text style={styles.message}>{message}</Text>}
        {shippingAddress && <DeliveringAddress address={shippingAddress} />}
        {rider && <PersonCard {...rider} />}
        {Boolean(riderInfo.isDropped) && storePhone && (
          <PersonCard
            image={customerSupport?.image}
            title={customerSupport?.label || 'Customer Care'}
            description={storePhone}
            phone={storePhone}
          />
        )}
      </View>
    </ScrollView>
  );
}

/** Status of the order, with a dot in the colour of that status. */
export const StatusRow = ({ title, description, color }: { title: string; description: string; color: string }) => (
  <View style={styles.status}>
    <Icon name="radio-button-on" size={26} color={color} />
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.small}>{description}</Text>
    </View>
  </View>
);

/** Live tracking of orders that are not quick-commerce orders. The map shows only the rider and the delivery address. */
export function LiveOrderTrackingMap({
  userLatLng,
  riderInfo = {},
  orderStatusDetails,
}: Props & { orderStatusDetails: OrderTracking['details'] }) {
  const height = useWindowDimensions().height * 0.58;
  const paddingBottom = useBottomInset();
  const [noticeTop, setNoticeTop] = useState(height);
  const { notifyCard, rider, deliveryInfo } = riderInfo;
  const { title, description } = orderStatusDetails;
  return (
    <ScrollView bounces={false} overScrollMode="never" contentContainerStyle={{ paddingBottom }}>
      <View style={{ height }} testID="riderMap">
        <RiderMap isFixed userLatLng={userLatLng} riderInfo={riderInfo} covered={notifyCard ? height - noticeTop : 0} />
        {notifyCard && (
          <View onLayout={({ nativeEvent }) => setNoticeTop(nativeEvent.layout.y)} style={styles.notice}>
            <Icon name="notifications-circle-outline" size={26} color={colors.accent.secondary} />
            <View style={styles.texts}>
              <Text style={styles.title}>{notifyCard.title}</Text>
              <Text style={styles.small}>{notifyCard.description}</Text>
            </View>
          </View>
        )}
      </View>
      {title !== '' && description !== '' && (
        <StatusRow title={title} description={description} color={deliveryInfo?.statusColor || colors.tracking.moving} />
      )}
      {rider && <PersonCard isRow {...rider} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  quick: { gap: 8, paddingHorizontal: 8 },
  map: { borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  facts: { gap: 16 },
  closer: { marginTop: -12 },
  message: {
    ...typography.title.semiBold,
    padding: 8,
    borderRadius: BorderRadius.LARGE,
    textAlign: 'center',
    color: colors.neutral.black,
    backgroundColor: colors.tracking.panel,
  },
  address: { gap: 4, padding: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  pin: { width: 25, height: 25 },
  texts: { flex: 1 },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  black: { color: colors.neutral.black },
  small: { ...typography.body.small, flexShrink: 1, color: colors.gray.dark },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: ScreenSpacing.DEFAULT,
    borderBottomWidth: 1,
    borderBottomColor: colors.line.light,
  },
  notice: {
    position: 'absolute',
    right: '3.5%',
    bottom: '5%',
    width: '93%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
    ...SHADOW_EXTRA_DARK,
  },
});
