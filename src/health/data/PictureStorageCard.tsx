import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import type { Level } from '../../core/ui/Level';
import { Skeleton } from '../../core/ui/Skeleton';
import { ThinBar } from '../../core/ui/ThinBar';
import { counted } from '../../domain/base/counted';
import { HealthCard } from '../ui/HealthCard';
import list from '../ui/HealthCard.module.css';
import { formatSize, summarizeStorage } from './storageUsage';

/** Percent of the free storage -> level: here a full bar is bad. */
const STEPS = [
  [80, 'bad', 'Almost full'],
  [50, 'warn', 'Filling up'],
  [0, 'ok', 'Plenty left'],
] as const satisfies readonly (readonly [number, Level, string])[];

const UNREAD = [0, 'none', 'Not all could be read'] as const;

/** The card's height on a phone, in pixels: so that what follows doesn't jump. */
const PLACE = 300;

export type PictureStores = Partial<
  Pick<Services, 'playerPhotos' | 'starPicks' | 'clubArt' | 'rivalryMedia'>
>;

/** What can't be read counts as empty, but then the card doesn't say that all is well. */
const readStorage = async (stores: PictureStores) => {
  let isWhole = true;
  const read = (index: Promise<unknown> | undefined): Promise<unknown> | undefined =>
    index?.catch(() => {
      isWhole = false;
    });
  const [playerPhotos, starPicks, clubArt, rivalry] = await Promise.all([
    read(stores.playerPhotos?.fetchIndex()),
    read(stores.starPicks?.fetchPicks()),
    read(stores.clubArt?.fetchIndex()),
    read(stores.rivalryMedia?.fetchIndex()),
  ]);
  return { isWhole, ...summarizeStorage({ playerPhotos, starPicks, clubArt, rivalry }) };
};

export function PictureStorageCard({ stores }: { stores: PictureStores }) {
  const { value } = useLoaded(() => readStorage(stores), []);
  if (!value) return <Skeleton blocks={[PLACE]} />;
  const { items, total, percent, isWhole } = value;
  const [, level, word] = isWhole ? STEPS.find(([from]) => percent >= from)! : UNREAD;
  return (
    <HealthCard title="Storage used by uploaded pictures" level={level} word={word}>
      <p>
        {formatSize(total)} of the free 1 GB <b>{percent}%</b>
      </p>
      <ThinBar percent={Math.max(1, percent)} level={level} />
      <ul class={list.rows}>
        {items.map(({ label, count, bytes }) => (
          <li key={label}>
            <span>{label}</span>
            <span>{counted(count, 'picture')}</span>
            <b>{formatSize(bytes)}</b>
          </li>
        ))}
      </ul>
      <p class="muted">
        Downloads are the tighter limit (10 GB a month). Phones now keep each picture after the
        first download, so a picture is only downloaded again when you change it.
      </p>
    </HealthCard>
  );
}
