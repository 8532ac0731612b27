import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import {
  Button,
  CheckBox,
  CustomIconNames,
  DropDown,
  Icon,
  InputField,
  ListItem,
  RadioButton,
  ScreenHeader,
  ScreenSpacing,
  Spinner,
  Tabs,
  Text,
  colors,
  typography,
} from '@/design-system';
import { BottomSheetCloseButton } from '@/design-system/bottom-sheet-close-button';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { InfoPopup } from '@/design-system/info-popup';
import { useLoader } from '@/design-system/loader';
import { LazyHTML } from '@/design-system/lazy-html';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { showErrorToast, showInfoToast, showSuccessToast } from '@/design-system/toasts';

import { HorizontalProductCards, ProductCards } from './product-cards';

const LONG = 'Freshly caught seer fish steaks, cleaned and cut, delivered to your door before breakfast tomorrow';
const IMAGE = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="320" height="80"><rect width="320" height="80" rx="8" fill="teal"/></svg>')}`;
const HTML =
  '<p>Plain, <b>bold</b> and <font>coloured</font><br>on two lines</p><ul><li>Cleaned</li><li>Cut</li></ul><table><tr><th>Size</th><th>Price</th></tr><tr><td>500 g</td><td>₹ 349</td></tr></table>';
const CATEGORIES = ['Fish', 'Prawns & crab', LONG].map((name, id) => ({ id, name }));

const buttonStates = [{}, { disabled: true }, { icon: 'bell' }, { title: LONG }] as const;

function Buttons({ size }: { size: 'small' | 'large' }) {
  return (['fill', 'outline', 'clear'] as const).map((type) => (
    <View key={type} style={size === 'small' ? styles.row : styles.stack}>
      {buttonStates.map((state, place) => (
        <Button key={place} size={size} type={type} title="Notify me" {...state} />
      ))}
    </View>
  ));
}

function TextStyles() {
  return Object.entries(typography).flatMap(([group, members]) =>
    Object.entries(members).map(([name, style]) =>
      typeof style === 'string' ? null : <Text key={group + name} style={style}>{`${group} ${name} ₹ 1,249`}</Text>,
    ),
  );
}

function Icons() {
  return (
    <View style={styles.row}>
      {Object.values(CustomIconNames).map((name) => (
        <Icon key={name} name={name} size={24} accessibilityLabel={name} />
      ))}
    </View>
  );
}

function Popups() {
  const [open, setOpen] = useState<'info' | 'html' | 'confirm' | 'row'>();
  const close = () => setOpen(undefined);
  return (
    <View style={styles.row}>
      <Button size="small" title="Info" onPress={() => setOpen('info')} />
      <Button size="small" title="HTML" onPress={() => setOpen('html')} />
      <Button size="small" title="Confirm" onPress={() => setOpen('confirm')} />
      <Button size="small" title="Side by side" onPress={() => setOpen('row')} />
      <InfoPopup visible={open === 'info'} title="Delivery" body={LONG} closePopup={close} />
      <InfoPopup visible={open === 'html'} title="Terms" body={HTML.repeat(8)} showInWebView width={90} closePopup={close} />
      <ConfirmationPopup visible={open === 'confirm'} title="Remove item" message={LONG} onClose={close} onOkPress={close} />
      <ConfirmationPopup visible={open === 'row'} title="Remove item" message="Sure?" horizontalButton onClose={close} onOkPress={close} />
    </View>
  );
}

function Overlays() {
  const { showLoader, hideLoader } = useLoader();
  const load = () => {
    showLoader();
    setTimeout(hideLoader, 2000);
  };
  return (
    <View style={styles.row}>
      <Button size="small" title="Loader" onPress={load} />
      <Button size="small" title="Success" onPress={() => showSuccessToast({ message: 'Added to your cart' })} />
      <Button size="small" title="Info toast" onPress={() => showInfoToast({ message: LONG })} />
      <Button size="small" title="Error" onPress={() => showErrorToast({ error: new Error('') })} />
    </View>
  );
}

function Picker() {
  const open = () => showInfoToast({ message: 'The picker opens' });
  return <InputField type="form" label="City" value="Kochi" editable={false} onPress={open} />;
}

function Sample({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.sample}>
      <Text accessibilityRole="header" style={styles.name}>
        {name}
      </Text>
      {children}
    </View>
  );
}

/** Shows the components of the design system in their different states. Add new components here. */
export function GalleryScreen() {
  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.page} contentContainerStyle={styles.content}>
      <Sample name="Screen header">
        <ScreenHeader title="Gallery" rightContent={() => <Icon name="search" size={24} />} />
      </Sample>
      <Sample name="Text">
        <TextStyles />
      </Sample>
      <Sample name="Icon">
        <Icons />
      </Sample>
      <Sample name="Button, small">
        <Buttons size="small" />
      </Sample>
      <Sample name="Button, large">
        <Buttons size="large" />
      </Sample>
      <Sample name="Button, split">
        <Button size="large" leftText="2 items | ₹ 698" rightText="proceed to checkout" />
      </Sample>
      <Sample name="Form field">
        <InputField type="form" label="Building name" placeholder="House or flat" />
      </Sample>
      <Sample name="Password field">
        <InputField type="form" label="Password" placeholder="At least 8 characters" isPassword />
      </Sample>
      <Sample name="Field that opens a picker">
        <Picker />
      </Sample>
      <Sample name="Phone field">
        <InputField type="phone_number" label="Mobile number" placeholder="98765 43210" mobilePrefix="+91" countryFlag={{ uri: IMAGE }} />
      </Sample>
      <Sample name="Search field">
        <InputField type="search" placeholder="Search for fish" />
      </Sample>
      <Sample name="Search field, busy">
        <InputField type="search" placeholder="Search for fish" value={LONG} isLoading />
      </Sample>
      <Sample name="List item">
        <ListItem iconName="wallet" title="Wallet" />
        <ListItem title={LONG} />
      </Sample>
      <Sample name="Tabs">
        <Tabs tabs={CATEGORIES.slice(0, 2).map((tab) => ({ ...tab, component: <Text>{tab.name}</Text> }))} />
      </Sample>
      <Sample name="Drop-down">
        <DropDown data={CATEGORIES} selectedItemId={1} />
      </Sample>
      <Sample name="Check box, radio button">
        <View style={styles.row}>
          <CheckBox isActive />
          <CheckBox />
          <RadioButton isActive />
          <RadioButton />
        </View>
      </Sample>
      <Sample name="Spinner">
        <Spinner />
      </Sample>
      <Sample name="Skeleton">
        <SkeletonLoader width="55%" height={16} />
        <SkeletonLoader type="circle" width={48} skeletonStyles={styles.circle} />
      </Sample>
      <Sample name="Image of its own height">
        <DynamicHeightImage source={{ uri: IMAGE }} />
      </Sample>
      <Sample name="HTML">
        <LazyHTML body={HTML} />
      </Sample>
      <Sample name="Popups">
        <Popups />
      </Sample>
      <Sample name="Loader and toasts">
        <Overlays />
      </Sample>
      <Sample name="Close button of a sheet">
        <View style={styles.sheet}>
          <BottomSheetCloseButton isSheetOpen onPress={() => undefined} />
        </View>
      </Sample>
      <Sample name="Product card">
        <ProductCards />
      </Sample>
      <Sample name="Product card, wide">
        <HorizontalProductCards />
      </Sample>
      <Sample name="Product card, compact">
        <HorizontalProductCards isCompact />
      </Sample>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { padding: ScreenSpacing.DEFAULT, gap: ScreenSpacing.EXTRA_LARGE },
  sample: { gap: ScreenSpacing.SMALL },
  name: { ...typography.body.small, color: colors.gray.dark },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: ScreenSpacing.SMALL },
  stack: { gap: ScreenSpacing.SMALL },
  circle: { height: 48 },
  sheet: { height: 60, marginTop: 50, backgroundColor: colors.background.light },
});
