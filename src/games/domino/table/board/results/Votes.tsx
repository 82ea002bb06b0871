/*
 * Draws the two votes that can hold up a game: whether to play the giga standoff, and how to go on
 * without a player who dropped out. Both look for the user's uid among the votes to choose between
 * buttons and a waiting note, and both count down to a deadline on the referee's clock. The
 * buttons only carry an act name; the table's click listener in tableActs sends the command.
 */
import { useState } from 'preact/hooks';
import { isHuman } from '../../../roomSeats';
import { GIGA_TARGETS } from '../../../session';
import { Icon } from '../../Icon';
import { Panel } from '../../panels/Panel';
import { Button } from '../../screens/Button';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';
import { nameOf } from '../people';
import { Waiting } from './Answers';
import { Countdown } from './Countdown';

/**
 * The unit comes from the texts, so it follows the chosen language.
 */
const inSeconds = (seconds: number): string => `${seconds} ${t('seconds')}`;

/**
 * The choice leaves this component through the DOM alone: voteForGiga looks for the pressed button
 * in the panel and reads its data-v. Keep both attributes when changing the markup.
 */
function Targets() {
  // Starts at the same target that voteForGiga falls back on.
  const [chosen, choose] = useState(GIGA_TARGETS.short);
  return (
    <fieldset class="dm-field">
      <legend>{t('giga_target')}</legend>
      <div class="dm-seg">
        {Object.values(GIGA_TARGETS).map(target => (
          <button
            key={target}
            type="button"
            data-v={target}
            aria-pressed={target === chosen}
            onClick={() => choose(target)}
          >
            {target}
          </button>
        ))}
      </div>
    </fieldset>
  );
}

/** Both teams hold a ticket: all four must want the standoff. */
export function GigaVote({ desk }: { desk: TableDesk }) {
  // mySeat, not viewSeat: whoever has no seat of their own sees the vote but gets no buttons.
  const { room, mySeat } = desk.state;
  // The deadline may be missing, and then no countdown is drawn. Here it is an object with the
  // time in `at`.
  const { votes, seats, deadline } = room!;
  // Votes are keyed by uid. The key alone counts, so a vote to skip hides the buttons just as a
  // vote to play does.
  const hasVoted = Object.hasOwn(votes, desk.ctx.user.uid);
  const isAsked = mySeat >= 0 && !hasVoted;
  return (
    <Panel
      title={t('giga_vote_title')}
      foot={
        <>
          {isAsked && (
            <div class="dm-row">
              <Button act="skipgiga" look="ghost">
                {t('skip_giga')}
              </Button>
              <Button act="playgiga" look="primary" isFirst>
                {t('play_giga')}
              </Button>
            </div>
          )}
          {hasVoted && <Waiting />}
          {deadline && <Countdown desk={desk} until={deadline.at} say={inSeconds} />}
        </>
      }
    >
      <p class="dm-won">
        <Icon name="ticket" />
        <Icon name="ticket" />
      </p>
      <p>{t('giga_vote_text')}</p>
      {isAsked && <Targets />}
      <ul class="dm-votes">
        {seats.map(
          (player, seat) =>
            isHuman(player) && (
              <li key={player.uid} class={Object.hasOwn(votes, player.uid) ? 'in' : undefined}>
                {nameOf(desk, seat)}
              </li>
            ),
        )}
      </ul>
    </Panel>
  );
}

/** Somebody is gone for good: the others decide how it goes on. */
export function DropVote({ desk }: { desk: TableDesk }) {
  // Unlike the room's own deadline, this one is a plain time and must be there.
  const { votes, seat, deadline } = desk.state.room!.dropVote!;
  const hasVoted = Object.hasOwn(votes, desk.ctx.user.uid);
  return (
    <Panel
      role="alertdialog"
      title={t('dropped_title', { name: nameOf(desk, seat) })}
      foot={
        <>
          {hasVoted ? (
            <Waiting />
          ) : (
            <div class="dm-row">
              <Button act="dropend" look="ghost">
                {t('end_game')}
              </Button>
              <Button act="dropbot" look="primary" isFirst>
                {t('continue_bot')}
              </Button>
            </div>
          )}
          <Countdown desk={desk} until={deadline} say={inSeconds} />
        </>
      }
    >
      <p>{t('dropped_text')}</p>
    </Panel>
  );
}
