import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import styles from './panels.module.css';
import { Section } from './Section';
import type { SheetFacts, SheetSide } from './sheetFacts';

export function PlayersPanel({ facts }: { facts: SheetFacts }) {
  const { home, away, hasScorers, news } = facts;
  return (
    <>
      {hasScorers && (
        <Section title="Key players">
          <div class={styles.columns}>
            <KeyPlayers {...home} />
            <KeyPlayers {...away} />
          </div>
        </Section>
      )}
      {news.length > 0 && (
        <Section title="Team news">
          <ul class={styles.news}>
            {news.map(({ id, name, club, news: text }) => (
              <li key={id}>
                <b>
                  {name} ({club})
                </b>{' '}
                {text}
              </li>
            ))}
          </ul>
        </Section>
      )}
    </>
  );
}

function KeyPlayers({ name, leaders }: SheetSide) {
  return (
    <section aria-label={`${name} key players`}>
      <h4>{name}</h4>
      {leaders.length === 0 && <p class="muted">No scorer data yet</p>}
      <ul class={styles.leaders}>
        {leaders.map(player => (
          <li key={player.playerId}>
            <PlayerPhoto src={player.photo} name={player.name} size={40} />
            <b>{player.name}</b>
            <small>
              {player.goals} G{player.assists ? ` · ${player.assists} A` : ''}
            </small>
          </li>
        ))}
      </ul>
    </section>
  );
}
