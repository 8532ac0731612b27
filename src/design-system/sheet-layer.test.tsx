import { render, screen } from '@testing-library/react';
import { Platform, View } from 'react-native';

import { SheetLayer } from './sheet-layer';

test("Android's screen reader can reach the screen behind two sheets only after both have closed", () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const hide = jest.fn(function hide(this: HTMLElement, { importantForAccessibility }: { importantForAccessibility: string }) {
    this.ariaHidden = String(importantForAccessibility !== 'auto');
  });
  Object.assign(HTMLElement.prototype, { setNativeProps: hide });
  const show = (sheets: string[]) => (
    <View>
      <View testID="screen" />
      {sheets.map((name) => (
        <SheetLayer key={name}>{name}</SheetLayer>
      ))}
    </View>
  );
  const { rerender } = render(show(['cuts']));
  const isHidden = () => screen.getByTestId('screen').ariaHidden;
  const seen = [isHidden()];
  for (const sheets of [['cuts', 'membership'], ['cuts'], []]) {
    rerender(show(sheets));
    seen.push(isHidden());
  }
  expect(seen).toEqual(['true', 'true', 'true', 'false']);
});
