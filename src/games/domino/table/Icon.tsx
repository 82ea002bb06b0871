/** Line drawings on 24 by 24 units, in the colour of the text around them. */
export const LINES = {
  sound: 'M4 9.5v5h3.5L12 18.5v-13L7.5 9.5zM15.5 9a4.2 4.2 0 0 1 0 6M18 6.5a7.8 7.8 0 0 1 0 11',
  muted: 'M4 9.5v5h3.5L12 18.5v-13L7.5 9.5zM16 9.5l5 5M21 9.5l-5 5',
  grid: 'M5.5 4H9a1.5 1.5 0 0 1 1.5 1.5V9A1.5 1.5 0 0 1 9 10.5H5.5A1.5 1.5 0 0 1 4 9V5.5A1.5 1.5 0 0 1 5.5 4zM15 4h3.5A1.5 1.5 0 0 1 20 5.5V9a1.5 1.5 0 0 1-1.5 1.5H15A1.5 1.5 0 0 1 13.5 9V5.5A1.5 1.5 0 0 1 15 4zM5.5 13.5H9a1.5 1.5 0 0 1 1.5 1.5v3.5A1.5 1.5 0 0 1 9 20H5.5A1.5 1.5 0 0 1 4 18.5V15a1.5 1.5 0 0 1 1.5-1.5zM15 13.5h3.5A1.5 1.5 0 0 1 20 15v3.5a1.5 1.5 0 0 1-1.5 1.5H15a1.5 1.5 0 0 1-1.5-1.5V15a1.5 1.5 0 0 1 1.5-1.5z',
  gear: 'M12 9a3 3 0 1 0 0 6 3 3 0 0 0 0-6zM12 5.8a6.2 6.2 0 1 0 0 12.4 6.2 6.2 0 0 0 0-12.4zM12 3.5v2.3M12 18.2v2.3M3.5 12h2.3M18.2 12h2.3M6 6l1.6 1.6M16.4 16.4 18 18M18 6l-1.6 1.6M7.6 16.4 6 18',
  full: 'M4 9V4h5M15 4h5v5M20 15v5h-5M9 20H4v-5',
  exit: 'M13 4H6v16h7M10.5 12H20M16.5 8.5 20 12l-3.5 3.5',
  sort: 'M4 6.5h16M4 12h11M4 17.5h6',
  smile:
    'M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17zM8.3 14a4.3 4.3 0 0 0 7.4 0M9.2 9.7v.1M14.8 9.7v.1',
  chat: 'M4 5.5h16v10.5h-8.5L7 20v-4H4zM8.5 10.8v.1M12 10.8v.1M15.5 10.8v.1',
  bulb: 'M9 16.5a6.2 6.2 0 1 1 6 0V18H9zM10 20.8h4',
};

export type IconName = keyof typeof LINES | 'ticket';

export function Icon({ name }: { name: IconName }) {
  if (name === 'ticket') {
    return (
      <svg class="dm-icon ticket" viewBox="0 0 24 24" aria-hidden="true">
        <path d="M3 7.5h18v3a1.8 1.8 0 0 0 0 3.5v3H3v-3a1.8 1.8 0 0 0 0-3.5z" fill="currentColor" />
        <path d="M9 8v9" fill="none" stroke="var(--panel, #25150d)" stroke-dasharray="1.6 1.6" />
      </svg>
    );
  }
  return (
    <svg class="dm-icon" viewBox="0 0 24 24" aria-hidden="true">
      <path d={LINES[name]} />
    </svg>
  );
}
