import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';

/** Content of the description sheet. */
export interface ProductDescription {
  name: string;
  subTitle: string[];
  description: string;
  spiceLevel?: number;
  cookingInstruction?: string;
  secondaryLabel?: string;
  size?: string;
}

/** Describes a variant, without spice level and cooking instructions: the screen of the parent product already shows them. */
export const describeVariant = (product: ProductModel, language: string | null): ProductDescription => ({
  name: product.name,
  subTitle: ProductService.getProductTags(product),
  description: product.short_description || '',
  secondaryLabel: ProductService.getSecondaryLabel({ product, language }),
  size: product.size || '',
});

export const describeProduct = (product: ProductModel, language: string | null): ProductDescription => ({
  ...describeVariant(product, language),
  spiceLevel: product.spice_level || 0,
  cookingInstruction: product.cooking_instruction || '',
});
