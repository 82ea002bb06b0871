import { pageNow } from '../../../core/page/pageClock';
import type { Services } from '../../../core/services';
import { ActionButton } from '../../../core/ui/ActionButton';
import { counted } from '../../../domain/base/counted';
import type { Say } from '../../ui/useAnswer';
import styles from './StarPhotosTab.module.css';
import { readyCutout, type StarCase } from './starCases';

interface Props {
  cases: readonly StarCase[];
  starPicks: Pick<Services['starPicks'], 'setUrlIfOpen'>;
  me: string;
  say: Say;
  /** Reads again what is stored. */
  refresh(): Promise<unknown>;
}

/** Decides many clubs at once: those for which another source has a fitting picture. */
export function ReadyCutouts({ cases, starPicks, me, say, refresh }: Props) {
  const ready = cases.flatMap(one => {
    const cutout = readyCutout(one, pageNow());
    return cutout ? [{ ...one, url: cutout.url }] : [];
  });
  if (!ready.length) return null;

  const useAll = async (): Promise<void> => {
    say(`Applying ${ready.length} cut-outs…`, 'busy');
    let applied = 0;
    for (const { club, star, cands, url } of ready) {
      const player = star?.name || cands?.name || '';
      // Others may have decided about the club in the meantime.
      const isUsed = await starPicks.setUrlIfOpen(club.id, url, player, me).catch(() => false);
      if (isUsed) applied += 1;
    }
    await refresh();
    say(
      `Applied ${applied} of ${ready.length}. Open "Replaced" to check each kit.`,
      applied === ready.length ? 'good' : 'open',
    );
  };

  return (
    <section class={`card ${styles.bulk}`}>
      <p>
        TheSportsDB has a cut-out for {counted(ready.length, 'undecided club')} (same club, uploaded
        this season). They are sharper than the small Sofascore photos. The kit can still be wrong,
        so check them after.
      </p>
      <ActionButton onAct={useAll}>Use them all, then check the kits</ActionButton>
    </section>
  );
}
