import { useLayoutEffect, useState } from 'preact/hooks';
import { type Brand, brandIconUrl, DEFAULT_BRAND } from '../../domain/app/brand';

let current: Brand = DEFAULT_BRAND;
const watchers = new Set<(brand: Brand) => void>();

/** The page's own address and type of an icon, kept on the link so that they can be restored. */
const ownIcon = (link: HTMLLinkElement): { href: string; type: string } => {
  link.dataset.orig ??= link.getAttribute('href') ?? '';
  link.dataset.origType ??= link.getAttribute('type') ?? '';
  return { href: link.dataset.orig, type: link.dataset.origType };
};

const manifestUrl = ({ name, hasLogo, v }: Brand): string =>
  hasLogo || name !== DEFAULT_BRAND.name
    ? `/api/manifest?n=${encodeURIComponent(name)}&v=${v}`
    : '/api/manifest';

/** Gives the tab, the home screen and the installed app the brand's name and icon. */
export const applyBrandToDocument = (brand: Brand, doc: Document): void => {
  doc.title = brand.name;
  for (const link of doc.querySelectorAll<HTMLLinkElement>('link[rel="icon"]')) {
    const own = ownIcon(link);
    link.setAttribute('href', brand.hasLogo ? brandIconUrl('i32', brand.v) : own.href);
    const type = brand.hasLogo ? 'image/png' : own.type;
    if (type) link.setAttribute('type', type);
  }
  const phoneIcon = doc.querySelector<HTMLLinkElement>('link[rel="apple-touch-icon"]');
  if (phoneIcon) {
    const own = ownIcon(phoneIcon);
    phoneIcon.setAttribute('href', brand.hasLogo ? brandIconUrl('i180', brand.v) : own.href);
  }
  doc.querySelector('link[rel="manifest"]')?.setAttribute('href', manifestUrl(brand));
  doc.querySelector('meta[name="apple-mobile-web-app-title"]')?.setAttribute('content', brand.name);
};

export const currentBrand = (): Brand => current;

export const setBrand = (brand: Brand, doc: Document | undefined = globalThis.document): void => {
  current = brand;
  if (doc) applyBrandToDocument(brand, doc);
  for (const watcher of [...watchers]) watcher(brand);
};

/** The brand shown now; redraws the component when the owner changes it. */
export const useBrand = (): Brand => {
  const [brand, show] = useState(current);
  useLayoutEffect(() => {
    watchers.add(show);
    show(current);
    return () => {
      watchers.delete(show);
    };
  }, []);
  return brand;
};
