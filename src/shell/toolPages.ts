import type { ComponentType } from 'preact';
import { loadExtra } from '../core/loading/loadExtra';
import type { PageProps } from '../core/pageProps';
import type { ToolPageId } from '../domain/app/pages';

type Load = () => Promise<{ default: ComponentType<PageProps> }>;

// Most tools show what the server reports: what reads it comes along with their own files.
void loadExtra(() => import('../core/stores/matches/rareReads'));

/** What draws the tools of the owner and the helpers. Nobody else ever fetches this table. */
export const TOOL_PAGES: Readonly<Record<string, Load>> = {
  'admin-hub': () => import('../admin/hub/AdminHub'),
  'admin-users': () => import('../admin/users/AdminUsers'),
  'admin-reports': () => import('../admin/reports/AdminReports'),
  'admin-controls': () => import('../admin/controls/AdminControls'),
  'admin-rooms': () => import('../admin/rooms/AdminRooms'),
  'admin-notify': () => import('../admin/notify/AdminNotify'),
  'admin-stars': () => import('../admin/photos/AdminPhotoDesk'),
  'admin-sounds': () => import('../admin/sounds/AdminSounds'),
  'admin-cardstudio': () => import('../admin/cards/AdminCardStudio'),
  'admin-cards': () => import('../admin/cards/AdminCards'),
  'admin-cardlab': () => import('../admin/cards/AdminCardLab'),
  'admin-clubs': () => import('../admin/clubs/AdminClubs'),
  'admin-brand': () => import('../admin/brand/AdminBrand'),
  'admin-celebrations': () => import('../admin/celebrations/AdminCelebrations'),
  'admin-rivalries': () => import('../admin/rivalries/AdminRivalries'),
  'admin-today': () => import('../health/today/AdminToday'),
  'admin-health': () => import('../health/data/DataHealth'),
  'admin-api': () => import('../health/api/ApiHealth'),
  'admin-errors': () => import('../health/errors/ErrorLog'),
  'admin-tech': () => import('../health/tech/AdminTech'),
  'admin-check': () => import('../health/check/SystemCheck'),
} satisfies Record<ToolPageId, Load>;
