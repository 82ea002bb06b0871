import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import list from '../ui/HealthCard.module.css';
import { HealthHead, RefreshButton } from '../ui/HealthHead';
import { KeepsPlace } from '../ui/KeepsPlace';
import { useOpening } from '../ui/useOpening';
import styles from './AdminTech.module.css';
import { readTechHealth, type TechEnv, type TechHealth } from './readTechHealth';
import { ServerKeysCard } from './ServerKeysCard';
import { ServiceCard } from './ServiceCard';
import type { TechCard } from './techCards';

/** How full the free plans are, and which settings the server lacks. */
export default function AdminTech({ env }: Partial<PageProps> & { env?: TechEnv }) {
  const opening = useOpening();
  const { value, isLoading, reload } = useLoaded(() => readTechHealth(env), [opening]);
  return (
    <>
      <HealthHead
        title="Tech health"
        text="How much of each free plan is used, and what to do before one runs out."
      >
        <RefreshButton isReading={isLoading} busy="Checking…" onRefresh={reload} />
      </HealthHead>
      {value === undefined && <Skeleton blocks={[64, 260, 300]} label="Checking…" />}
      {typeof value === 'string' && !isLoading && <LoadFailed text={value} />}
      {typeof value === 'object' && (
        <KeepsPlace isReading={isLoading}>
          <TechReport {...value} />
        </KeepsPlace>
      )}
    </>
  );
}

function TechReport({ time, cards, keys }: TechHealth) {
  return (
    <>
      <Attention cards={cards} />
      <div class={`${list.cards} ${styles.services}`}>
        {cards.map(card => (
          <ServiceCard key={card.id} card={card} />
        ))}
        {keys && <ServerKeysCard rows={keys} />}
      </div>
      <p class={`small muted ${styles.foot}`}>
        Updated {time}. The pictures-only storage meter is on Data health.
      </p>
    </>
  );
}

const FULL = { warn: 'getting full', bad: 'almost full' } as const;

function Attention({ cards }: { cards: readonly TechCard[] }) {
  const full = cards.flatMap(({ title, level }) =>
    level === 'warn' || level === 'bad' ? `${title}: ${FULL[level]}` : [],
  );
  if (!full.length) return null;
  return (
    <p class={`card ${styles.attention}`} role="alert">
      <b>Attention:</b> {full.join(' · ')}
    </p>
  );
}
