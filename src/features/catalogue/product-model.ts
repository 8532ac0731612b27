import { ProductService } from '@/core/product-service';
import type { ProductModel as Product } from '@/core/records/product';
import { asId, asNumber, withValidTitle, type Reader } from '@/core/records/readers';
import { isRecord, recordsOf, type Id } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { readMemberPrice } from '@/features/membership/member-price';

/** A product as the catalogue sends it. Any field may be missing or have an unexpected type. */
export type RawProduct = Record<string, unknown>;

const text = (value: unknown): string => toStringSafe(value || '');
const list = <T>(value: unknown): T[] => (Array.isArray(value) ? (value as T[]) : []);

const BREAKS = ['<br />', '<br/>', '<br>', '</br>', '</ br>'];

/** Replaces the tags in `BREAKS` with `<br>`. Adds spaces around it unless `isCompact` is set. */
export function normalizeBreakTags(html: string, isCompact = false): string {
  const written = isCompact ? '<br>' : ' <br> ';
  return BREAKS.reduce((result, tag) => result.replaceAll(tag, written), html);
}

/** Removes `style` attributes from tables, because fixed widths would overflow the screen. Keeps values that contain quotation marks. */
export function removeTableStyles(html: unknown): string {
  if (typeof html !== 'string') return '';
  return html.replace(/<(table|thead|tbody|tr|th|td)(\s[^>]*)>/gi, (tag, name: string, attributes: string) => {
    const style = [...attributes.matchAll(/\sstyle\s*=\s*(?:"[^"']*"|'[^"']*')/gi)].at(-1);
    if (!style) return tag;
    const rest = (attributes.slice(0, style.index) + attributes.slice(style.index + style[0].length)).trim();
    return rest ? `<${name} ${rest}>` : `<${name}>`;
  });
}

function cleanName(value: unknown, isCombo: boolean): string {
  const name = text(value);
  const plain = isCombo ? name.replace(/^\s*combo\s*:\s*/i, '') : name;
  return plain.length > 1 && plain.startsWith('(') && plain.endsWith(')') ? plain.slice(1, -1) : plain;
}

function availableChildren(raw: RawProduct): Product['available_children'] {
  if (raw.available_children) return list(raw.available_children);
  return recordsOf(raw.varients as RawProduct[] | null | undefined)
    .map(ProductModel)
    .filter((variant) => variant.in_stock)
    .map((variant) => variant.entity_id);
}

export function ProductModel(raw: RawProduct): Product {
  const isCombo = raw.combo === 1;
  const hasChildren = raw.type_id === 'simple' && list(raw.child_products).length > 0;
  const children = availableChildren(raw);
  // Keep a missing list undefined, which means that the stores of the product are unknown. With an empty list, the product would get no
  // offers that are limited to certain stores.
  const availabilities = raw.availabilities === undefined || raw.availabilities === null ? undefined : list<Id>(raw.availabilities);

  return {
    ...raw,
    entity_id: asId(raw.entity_id) ?? '',
    original_entity_id: asId(raw.original_entity_id),
    name: cleanName(raw.name, isCombo),
    short_name: cleanName(raw.short_name, isCombo),
    name_alias: text(raw.name_alias).trim(),
    subtitle: text(raw.subtitle),
    category_type: text(raw.category_type),
    medium_image: text(raw.medium_image),
    size: text(raw.size),
    url_key: text(raw.url_key),
    net_weight_per_pack: text(raw.net_weight_per_pack),
    label_name: text(raw.label_name),
    display_price: text(raw.display_price),
    display_final_price: text(raw.display_final_price),
    weight_ratio_label: text(raw.weight_ratio_label),
    cooking_instruction: text(raw.cooking_instruction),
    short_description: normalizeBreakTags(removeTableStyles(raw.short_description)),
    sell_by: text(raw.sell_by).toLowerCase() || 'kg',
    availabilities,
    category_id: list(raw.category_id),
    child_products: list(raw.child_products),
    combo_items: list(raw.combo_items),
    // Ignore a cut-off time from the server, so that product cards don't show it.
    cutOffTime: undefined,
    extra_discount: asNumber(raw.extra_discount),
    whole: asNumber(raw.whole),
    qty_increments: asNumber(raw.qty_increments),
    min_sale_qty: asNumber(raw.min_sale_qty),
    weight_ratio: asNumber(raw.weight_ratio),
    weight: asNumber(raw.weight),
    spice_level: asNumber(raw.spice_level),
    final_price: asNumber(raw.final_price),
    discount_percentage: ProductService.getDiscountPercentage(raw),
    is_new: raw.is_new === true,
    combo: isCombo,
    non_veg: raw.non_veg === 1,
    visible_on_homepage: Number(raw.visible_on_homepage) === 1,
    price_sync: Number(raw.price_sync) === 1,
    hasChildren,
    available_children: children,
    in_stock: Boolean(availabilities?.length) && !(hasChildren && children.length === 0),
    ...(hasChildren && children.length === 1 ? { singleChildId: children[0] } : {}),
    ...readMemberPrice(raw),
  };
}

/** Rejects products that can't be shown, because they have no ID or an invalid name. */
export const asRawProduct: Reader<RawProduct> = withValidTitle(
  (value) => (isRecord(value) && asId(value.entity_id) !== undefined ? value : undefined),
  'name',
);
