/*
 * Draws the strip above the hand from the desk's state. The room, the player's seat and their
 * moves are reduced to one row, and that row picks both the sentence and the buttons, so the two
 * can't disagree. Buttons carry only the name of their act and handle no click themselves. A
 * viewer without a seat gets the sentence but neither offers nor tools.
 */
import type { ComponentChildren } from 'preact';
import { type ActionRow, actionRow } from '../../actionRow';
import { isBoardTelling } from '../board/ends';
import { Tool } from '../board/Frame';
import { nameOf, turnLine } from '../board/people';
import { isDealing } from '../board/turns';
import { ctrl } from '../settings/records';
import type { TableDesk } from '../tableState';
import { canSay } from '../talk/book';
import { type TextName, t } from '../texts/i18n';

interface OfferProps {
  act: string;
  /** The next thing to do. */
  isMain?: boolean;
  children: ComponentChildren;
}

function Offer({ act, isMain, children }: OfferProps) {
  return (
    <button type="button" class={isMain ? 'dm-hintbtn next' : 'dm-hintbtn'} data-act={act}>
      <span>{children}</span>
    </button>
  );
}

/**
 * Needs a room with a round in progress, as both are read without a check.
 */
const sentenceOf = (desk: TableDesk, row: ActionRow): string => {
  const { selectedTile, room } = desk.state;
  const { turn, chooser } = room!.round!;
  // Once a tile is selected, the question is where it goes, so both sentences of the player's turn
  // give way to that one. The test is against null because a tile is an index, and 0 counts as a
  // selection.
  const onTurn = (text: TextName) => t(selectedTile === null ? text : 'pick_end');
  switch (row) {
    case 'offer':
      return t('offer_text', { name: nameOf(desk, chooser) });
    case 'lead':
      return onTurn('lead_choose');
    case 'play':
      return onTurn('your_turn');
    case 'autoDraw':
      return t('auto_draw');
    case 'autoPass':
      return t('auto_pass');
    case 'draw':
      return t('no_move');
    case 'pass':
      return t('must_pass');
    case 'wait':
      return isDealing(desk) ? t('dealing') : turnLine(desk, turn);
  }
};

function Offers({ desk, row }: { desk: TableDesk; row: ActionRow }) {
  // With hints switched off this is false, which draws nothing. Only leading and playing show it.
  const hint = desk.ctx.hints && <Offer act="hint">{t('hint')}</Offer>;
  switch (row) {
    case 'offer':
      return (
        <>
          <Offer act="take">{t('take_open')}</Offer>
          <Offer act="nooffer">{t('no_open')}</Offer>
        </>
      );
    case 'lead':
      return (
        <>
          <Offer act="lead">{t('lead_partner')}</Offer>
          {hint}
        </>
      );
    case 'draw':
      return (
        <Offer act="draw" isMain>
          {t('draw')} ({desk.state.room!.round!.boneyardCount})
        </Offer>
      );
    case 'pass':
      return (
        <Offer act="pass" isMain>
          {t('pass')}
        </Offer>
      );
    case 'play':
      return <>{hint}</>;
    // Waiting and the automatic rows need no tap, so they have a sentence but no button.
    default:
      return null;
  }
}

/** What the café calls a six: it labels the button for the names of all numbers. */
const SIX = 'شيش';

function HandTools({ desk }: { desk: TableDesk }) {
  const { panel, hand } = desk.state;
  // Sorting by hand makes sense only when the player keeps the order and holds at least two tiles.
  const isSortable = ctrl.order === 'manual' && hand.length > 1;
  return (
    <>
      {isSortable && <Tool act="sort" label="sort_now" icon="sort" />}
      {canSay(desk) && <Tool act="say" label="say" icon="chat" isPressed={panel === 'say'} />}
      <button
        type="button"
        class="dm-tool names"
        data-act="names"
        aria-label={`${t('names_btn')}: ${SIX}`}
        aria-pressed={panel === 'names'}
      >
        <span>
          <b lang="ar">{SIX}</b>
        </span>
      </button>
      <Tool act="emotes" label="emotes" icon="smile" isPressed={panel === 'emotes'} />
    </>
  );
}

/** How many letters of the large face fit on one line of a phone. */
const LONG_SENTENCE = 20;

/** Above the hand: whose turn it is, and what can be done now. */
export function ActionBar({ desk }: { desk: TableDesk }) {
  const { room, mySeat, viewSeat, myMoves } = desk.state;
  const turn = { mySeat, isMine: desk.myTurnNow(), canPlay: myMoves.length > 0 };
  // There may be no row at all; then the sentence is empty and no offers are drawn, but a seated
  // player keeps the tools.
  const row = actionRow(room!, turn);
  const sentence = row ? sentenceOf(desk, row) : '';
  // An empty board has the same words in large letters in the middle.
  const isTold = isBoardTelling(desk) && (row === 'wait' || row === 'play');
  // Conditions that don't hold leave false or an empty string in the list, and the filter drops
  // them before joining. A sentence of 20 letters keeps the large face, one of 21 gets `long`.
  const looks = [
    'dm-say',
    sentence.length > LONG_SENTENCE && 'long',
    isTold && 'told',
    isDealing(desk) && 'dealing',
  ];
  // The paragraph stays in place even when empty: as a status region, it lets screen readers
  // announce the text that changes inside it.
  return (
    <div class="dm-actions">
      <p class={looks.filter(Boolean).join(' ')} role="status">
        {sentence}
      </p>
      <div class="dm-buttons">
        {mySeat < 0 && room!.seats[viewSeat]?.rejoinReady && <p>{t('seat_back')}</p>}
        {row && mySeat >= 0 && <Offers desk={desk} row={row} />}
        {mySeat >= 0 && <HandTools desk={desk} />}
      </div>
    </div>
  );
}
