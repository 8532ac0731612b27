export {
  BorderRadius,
  colors,
  FONT_FAMILY,
  FontWeights,
  Gradient,
  HEADER_FONT_SIZE,
  ScreenSpacing,
  typography,
  VipColor,
} from './tokens';
export { Text } from './text';
export { Icon } from './icon';
export { CustomIconNames, IconSizes } from './icon-names';
export { Button } from './buttons';
export { ButtonOpacity, ButtonSize, ButtonTypes, IconPosition } from './button-styles';
export { InputField } from './input-field';
export { InputTypes } from './input-types';
export { Spinner } from './spinner';
export { BackButton } from './back-button';
export { ScreenHeader } from './screen-header';
export { LIST_ITEM_HEIGHT, ListItem } from './list-item';
export { Tabs } from './tabs';
export { DropDown } from './drop-down';
export { CheckBox, RadioButton } from './choice-controls';
export { Popup } from './popup';
