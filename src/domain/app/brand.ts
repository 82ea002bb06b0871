import { isRecord } from '../base/isRecord';

export * from './appControls';

/** The app's name, colour and logo, which the owner can change for everybody. */
export interface Brand {
  name: string;
  color: string;
  hasLogo: boolean;
  /** Version of the logo: the time of its last change in ms. */
  v: number;
}

export const DEFAULT_BRAND: Readonly<Brand> = {
  name: 'Trovalo',
  color: '#060d18',
  hasLogo: false,
  v: 0,
};

/** Sizes in pixels; "m" is the one whose edge a phone may cut away. */
export const BRAND_ICON_SIZES = ['i32', 'i96', 'i180', 'i192', 'i512', 'm512'] as const;
export type BrandIconSize = (typeof BRAND_ICON_SIZES)[number];

/** The longest icon, in characters of its data URL. */
export const MAX_LOGO_LENGTH = 420_000;
export const MAX_BRAND_NAME = 24;
const PNG_DATA = /^data:image\/png;base64,[A-Za-z0-9+/=]+$/;

export const isLogoDataUrl = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= MAX_LOGO_LENGTH && PNG_DATA.test(value);

export const cleanBrandName = (text: unknown): string =>
  String(text ?? '')
    .replace(/<[^>]*>/g, '')
    .replace(/[<>"]/g, '')
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, MAX_BRAND_NAME);

export const brandColor = (text: unknown): string =>
  typeof text === 'string' && /^#[0-9a-f]{6}$/i.test(text)
    ? text.toLowerCase()
    : DEFAULT_BRAND.color;

export const normalizeBrand = (raw: unknown): Brand => {
  const stored = isRecord(raw) ? raw : {};
  const hasLogo = stored.hasLogo === true;
  return {
    name: cleanBrandName(stored.name) || DEFAULT_BRAND.name,
    color: brandColor(stored.color),
    hasLogo,
    v: Number(stored.v) || (hasLogo ? 1 : 0),
  };
};

export const brandIconUrl = (size: BrandIconSize, version: number): string =>
  `/api/brand-icon?k=${size}${version ? `&v=${version}` : ''}`;

export const brandLogoUrl = (
  brand: Brand,
  size: BrandIconSize = 'i96',
  fallback = '/logo.svg',
): string => (brand.hasLogo ? brandIconUrl(size, brand.v) : fallback);
