import { type ComponentChildren, render } from 'preact';
import { seatColor } from '../seatPlaces';
import type { PublicRoom, Seat, Tile as TileIndex } from '../types';
import { createTable } from './createTable';
import { fullscreen } from './fullscreen';
import { canShare } from './game/invite';
import { Icon, type IconName, LINES } from './Icon';
import { DailyPanel } from './panels/DailyPanel';
import { langName, SettingsPanel } from './panels/SettingsPanel';
import { StatsPanel } from './panels/StatsPanel';
import { TutorialPanel } from './panels/TutorialPanel';
import { Avatar } from './players/Avatar';
import { Lobby } from './screens/Lobby';
import { Menu } from './screens/Menu';
import { OnlineMenu } from './screens/OnlineMenu';
import { SetupScreen } from './screens/SetupScreen';
import { botLang, pace, replies, talk } from './settings/choices';
import { gfx } from './settings/graphics';
import { acc, ctrl } from './settings/records';
import { t } from './texts/i18n';
import { Tile } from './tiles/Tile';
import { BackPicture, PictureDefs, TilePicture } from './tiles/TilePicture';

/**
 * The game's interface for pages without components: what the components draw, as markup. The game itself
 * doesn't use it.
 */

const markup = (drawn: ComponentChildren): string => {
  const box = document.createElement('div');
  render(drawn, box);
  const html = box.innerHTML;
  render(null, box);
  return html;
};

const asMarkup =
  <Props extends object>(Component: (props: Props) => ComponentChildren) =>
  (props: Props): string =>
    markup(<Component {...props} />);

const el = (html: string): Element | null => {
  const template = document.createElement('template');
  template.innerHTML = html.trim();
  return template.content.firstElementChild;
};

const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

const iconNames: readonly IconName[] = [...(Object.keys(LINES) as IconName[]), 'ticket'];

export const DominoUI = {
  t,
  esc: (value: unknown): string =>
    String(value ?? '').replace(/[&<>"']/g, letter => ESCAPES[letter]!),
  el,
  langName,
  fullscreen,
  pace,
  botLang,
  talk,
  replies,
  gfx,
  ctrl,
  acc,
  get icons(): Record<string, string> {
    return Object.fromEntries(iconNames.map(name => [name, markup(<Icon name={name} />)]));
  },
  get defs(): string {
    return markup(<PictureDefs />);
  },
  tileSVG: (a: number, b: number, upright = false): string =>
    markup(<TilePicture a={a} b={b} upright={upright} />),
  backSVG: (upright = false): string => markup(<BackPicture upright={upright} />),
  tileEl: (tile: TileIndex, upright = false, look = ''): Element | null =>
    el(markup(<Tile tile={tile} upright={upright} look={look} />)),
  tileHTML: (a: number, b: number, upright = false, style = ''): string =>
    markup(
      <span class="dm-tile" style={style}>
        <TilePicture a={a} b={b} upright={upright} />
      </span>,
    ),
  avatar: (seat: Seat, color?: string): string => markup(<Avatar seat={seat} color={color} />),
  seatColor,
  menuHTML: asMarkup(Menu),
  onlineMenuHTML: asMarkup(OnlineMenu),
  setupHTML: asMarkup(SetupScreen),
  lobbyHTML: ({ pub, uid }: { pub: PublicRoom; uid: string }): string =>
    markup(<Lobby pub={pub} uid={uid} canShare={canShare()} />),
  statsHTML: asMarkup(StatsPanel),
  dailyHTML: asMarkup(DailyPanel),
  tutorialHTML: (step: number): string => markup(<TutorialPanel step={step} />),
  settingsHTML: (): string => markup(<SettingsPanel />),
  createTable,
};
