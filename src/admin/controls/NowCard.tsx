import { pageNow } from '../../core/page/pageClock';
import { type AppControls, isBannerActive, SWITCHABLE_PAGES } from '../../domain/app/appControls';
import styles from './AdminControls.module.css';

/** What people see at this moment: the first thing to know before anything is changed. */
export function NowCard({ controls: { banner, maintenance, off } }: { controls: AppControls }) {
  const pagesOff = SWITCHABLE_PAGES.filter(({ id }) => off[id]).map(({ label }) => label);
  const isShowing = isBannerActive(banner, pageNow());
  const rows = [
    {
      icon: maintenance.on ? '🔴' : '🟢',
      label: 'App',
      text: maintenance.on ? 'Paused for everybody but you' : 'Open to everybody',
      isOff: maintenance.on,
    },
    {
      icon: '📣',
      label: 'Banner',
      text: isShowing ? banner!.text : 'None',
      isOff: false,
    },
    {
      icon: pagesOff.length ? '⛔' : '✅',
      label: 'Pages',
      text: pagesOff.length ? `Off: ${pagesOff.join(', ')}` : 'All on',
      isOff: pagesOff.length > 0,
    },
  ];
  return (
    <section class={`card ${styles.now}`} aria-label="What people see now">
      <h2 class="kicker">What people see now</h2>
      <dl>
        {rows.map(({ icon, label, text, isOff }) => (
          <div key={label} data-off={isOff ? '' : undefined}>
            <dt>
              <span aria-hidden="true">{icon}</span> {label}
            </dt>
            <dd dir="auto">{text}</dd>
          </div>
        ))}
      </dl>
    </section>
  );
}
