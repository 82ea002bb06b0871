/** The colours of each theme, written on the root element as custom properties. */
export const THEME_PALETTES = {
  dark: {
    bg: '#060b1c',
    surface: '#0b1330',
    card: '#101a3d',
    border: 'rgba(120,150,255,.16)',
    accent: '#5b8cff',
    accent2: '#ff9500',
    accent3: '#7c4dff',
    ring: '#2ee6c0',
    'on-accent': '#ffffff',
    text: '#f0f4ff',
    muted: '#8d9bc0',
    glass: 'rgba(16,26,61,.78)',
    win: '#00e676',
    draw: '#ffca28',
    lose: '#f44336',
    admin: '#ff1744',
    vip: '#ffd700',
  },
  light: {
    bg: '#f0f4f8',
    surface: '#ffffff',
    card: '#ffffff',
    border: '#dde3ec',
    accent: '#0066cc',
    accent2: '#ff6600',
    accent3: '#7c4dff',
    ring: '#0f9d7a',
    'on-accent': '#ffffff',
    text: '#1a1d26',
    muted: '#6b7280',
    glass: 'rgba(255,255,255,.9)',
    win: '#16a34a',
    draw: '#ca8a04',
    lose: '#dc2626',
    admin: '#cc0000',
    vip: '#b45309',
  },
} as const;

export type ThemeName = keyof typeof THEME_PALETTES;
export const THEMES = Object.keys(THEME_PALETTES) as ThemeName[];
export const THEME_KEY = 'zq_theme_v7';
