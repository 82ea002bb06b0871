/*
 * Plays whole games through the room's functions with no real timers. Table holds the current
 * room, a clock that moves only when a test moves it, and a seeded generator; each accepted
 * command or settled wait replaces the room. Tests bring a table to some situation by seating
 * people, starting and letting time run, then look at the refusal, the deadline, the seats or the
 * public view. The last test sends random commands to many tables and answers each deadline with a
 * tick.
 */
import { describe, expect, test } from 'vitest';
import { legalMoves, makeRng } from './engine';
import {
  create,
  importBank,
  nextDue,
  privateHands,
  reduce,
  settle,
  tickPlan,
  toPublic,
} from './room';
import { dealing, tiles } from './testTable';
import type {
  PlayerCommand,
  RefereeContext,
  RoomCommand,
  RoomState,
  SeatIndex,
  TableWishes,
} from './types';

/** A table, its clock and its generator, moved on by one command after the other. */
class Table {
  room: RoomState;
  now = 1_000_000;
  ctx: RefereeContext;

  /**
   * The fixed seed gives the same deal on each run. Ann is the host and sits in seat 0.
   */
  constructor(cfg: TableWishes = {}, ctx: RefereeContext = { rng: makeRng(1) }) {
    this.ctx = ctx;
    this.room = create({ host: { uid: 'ann', name: 'Ann' }, cfg }, this.now);
  }

  /** The refusal, or nothing. */
  try(uid: string, command: PlayerCommand): string | undefined {
    // Sending takes no time on this clock, and the room is replaced only when the command is
    // accepted.
    const answer = reduce(this.room, { ...command, uid } as RoomCommand, this.now, this.ctx);
    if (!answer.ok) return answer.error;
    this.room = answer.room;
    return undefined;
  }

  /**
   * For steps that must succeed: a refusal stops the test at once and names the sender and the
   * command, instead of surfacing later as a puzzling state.
   */
  do(uid: string, command: PlayerCommand): this {
    const refusal = this.try(uid, command);
    if (refusal) throw new Error(`${uid} ${command.type}: ${refusal}`);
    return this;
  }

  /** Joins and gets ready. */
  seat(...names: string[]): this {
    for (const name of names) {
      // Both are needed, as a start is refused while a seated guest isn't ready.
      this.do(name, { type: 'join', name }).do(name, { type: 'ready', ready: true });
    }
    return this;
  }

  start(): this {
    return this.do('ann', { type: 'start' });
  }

  wait(ms: number): this {
    this.now += ms;
    // The clock leaps in one go, and a single settle at the new time has to catch up with whatever
    // fell due on the way.
    this.room = settle(this.room, this.now, this.ctx);
    return this;
  }

  /** Lets time run until something is so. */
  until(reached: (room: RoomState) => boolean): this {
    // The condition is checked before time moves, so a table that is already there stays
    // untouched. A table with no deadline, or one that runs past 50,000 steps, throws instead of
    // looping for ever.
    for (let steps = 0; !reached(this.room); steps++) {
      const due = nextDue(this.room, this.now);
      if (due === null || steps > 50_000) throw new Error('it never comes to that');
      this.wait(Math.max(0, due - this.now));
    }
    return this;
  }

  get names(): string[] {
    return this.room.seats.map(seat => seat.name);
  }
}

/**
 * Seats follow the order of joining: ann 0, ben 1, cat 2, dan 3. Ann and cat are partners against
 * ben and dan, and many expectations below rest on that.
 */
const fourPeople = (cfg?: TableWishes, ctx?: RefereeContext) =>
  new Table(cfg, ctx).seat('ben', 'cat', 'dan').start();

describe('the lobby', () => {
  test('seats bots under free names, and players in their place', () => {
    const table = new Table().seat('Ra');
    for (const seat of [2, 3]) table.do('ann', { type: 'addBot', seat });
    expect(table.names).toEqual(['Ann', 'Ra', 'Anubis', 'Isis']);
    table.do('ann', { type: 'removeBot', seat: 3 }).seat('ben');
    // Ben gets seat 2 from the bot there, although seat 3 has just become empty.
    expect(table.names).toEqual(['Ann', 'Ra', 'ben', '']);
  });

  // Each row gives the refusal, the sender and the command. Ann is the host in seat 0, ben sits in
  // seat 1 and eve never joined. "length" and "constructor" are names that an array or object
  // answers to by itself, so a careless lookup would accept them.
  test.each<[string, string, PlayerCommand]>([
    ['host_only', 'ben', { type: 'config', cfg: {} }],
    ['host_only', 'ben', { type: 'start' }],
    ['not_seated', 'eve', { type: 'sit', seat: 2 }],
    ['bad_seat', 'ben', { type: 'sit', seat: 4 }],
    ['bad_seat', 'ben', { type: 'sit', seat: 'length' as unknown as SeatIndex }],
    ['seat_taken', 'ben', { type: 'sit', seat: 1 }],
    ['seat_taken', 'ann', { type: 'addBot', seat: 1 }],
    ['not_a_bot', 'ann', { type: 'removeBot', seat: 1 }],
    ['cannot_kick', 'ann', { type: 'kick', seat: 0 }],
    ['no_round', 'ben', { type: 'draw' }],
    ['no_offer', 'ben', { type: 'take' }],
    ['no_vote_open', 'ben', { type: 'dropVote', choice: 'end' }],
    ['nothing_to_continue', 'ben', { type: 'continue' }],
    ['nothing_to_reclaim', 'ben', { type: 'reclaim' }],
    ['unknown_command', 'ben', { type: 'constructor' } as unknown as PlayerCommand],
  ])('refuses with %s what %s sends: %o', (error, uid, command) => {
    const table = new Table().seat('ben');
    // try keeps the old room on a refusal, so only a deep copy can reveal that reduce changed it
    // in place.
    const before = structuredClone(table.room);
    expect(table.try(uid, command)).toBe(error);
    expect(table.room).toEqual(before);
  });

  test('forgets what a refused start had begun', () => {
    const table = new Table().seat('ben').do('ben', { type: 'ready', ready: false });
    // Only ben's ready is missing: Ann never sent one, and other tests show that the host can
    // start without it.
    expect(table.try('ann', { type: 'start' })).toBe('players_not_ready');
    const alone = new Table({ fillBots: false });
    expect(alone.try('ann', { type: 'start' })).toBe('seats_not_filled');
    expect(alone.names).toEqual(['Ann', '', '', '']);
  });

  test('takes only settings that make sense, and moves people to the seats that stay', () => {
    const table = new Table({ mode: 'solo' }).seat('ben').do('ben', { type: 'sit', seat: 3 });
    // Two seats leave no seat 3, so ben moves to seat 1. Of the other wishes, 900 seconds are cut
    // to 90, and the invalid pace and banter become "normal" and "off".
    const cfg = { seats: 2, pace: 'constructor', banter: {}, turnSeconds: 900, seed: 5 };
    table.do('ann', { type: 'config', cfg: cfg as unknown as TableWishes });
    expect(table.names).toEqual(['Ann', 'ben']);
    expect(table.room.cfg).toMatchObject({
      seats: 2,
      pace: 'normal',
      banter: 'off',
      turnSeconds: 90,
    });
    expect(table.room.cfg).not.toHaveProperty('seed');
  });

  test('passes the host on, and closes behind the last person', () => {
    const table = new Table().seat('ben').do('ann', { type: 'leave' });
    expect(table.room.hostUid).toBe('ben');
    table.do('ben', { type: 'leave' });
    expect(table.room).toMatchObject({ phase: 'closed', closedReason: 'empty' });
    expect(table.try('eve', { type: 'join', name: 'Eve' })).toBe('room_closed');
  });
});

test('a person who is called like a bot keeps their own seat, hand and ticks', () => {
  // This person moves from seat 1 to seat 2, and the start then puts a bot with the very same uid
  // into seat 1. Whatever looks a player up by uid has to skip that bot.
  const table = new Table()
    .seat('bot:1')
    .do('bot:1', { type: 'sit', seat: 2 })
    .do('bot:1', { type: 'ready', ready: true });
  table.start().do('ann', { type: 'presence', connected: false });
  expect(table.room.seats[1]).toMatchObject({ bot: true, uid: 'bot:1' });
  expect(privateHands(table.room)['bot:1']).toEqual(table.room.round!.hands[2]);
  // With Ann disconnected, seat 2 is the first that a connected person holds, so the ticks fall to
  // it.
  expect(tickPlan(table.room, 'bot:1', table.now)).toMatchObject({ owner: 2, mine: true });
  table.do('bot:1', { type: 'presence', connected: false });
  expect(table.room.seats.map(seat => seat.connected)).toEqual([false, true, false, true]);
});

describe('the clock', () => {
  const sixes = '66 65 64 63 62 61 60';
  const blanks = '00 01 02 03 04 05 11';

  test('passes for a person who cannot play, after a moment', () => {
    // Ann holds all seven sixes and ben none. Once 66 lies on the table both ends ask for a six,
    // so ben has no move.
    const table = fourPeople({}, { rng: dealing(sixes, blanks) });
    table.do('ann', { type: 'play', tile: tiles('66')[0]! });
    expect(table.room.deadline).toEqual({ kind: 'auto', seat: 1, at: table.now + 1540 });
    // A deadline counts as reached at its exact millisecond: nothing happens at 1,539, and the
    // pass comes at 1,540.
    expect(table.wait(1539).room.round!.turn).toBe(1);
    expect(table.wait(1).room.events.at(-1)).toMatchObject({ k: 'pass', seat: 1 });
  });

  test('plays for whoever misses two turns, until they act again', () => {
    const table = fourPeople();
    const first = table.room.round!.turn;
    // The opening turn allows 2,400 ms more than the 30,000 that the next test finds after Ann has
    // woken up.
    expect(table.room.deadline).toMatchObject({ kind: 'turn', at: table.now + 32_400 });
    table.until(room => room.seats[first]!.away);
    expect(table.room.seats[first]!.timeouts).toBe(2);
    // All four seats belong to people, so a "bot" deadline means that the turn is at somebody who
    // is away. That needn't be the first sleeper, hence the lookup of the uid below.
    table.until(room => room.deadline?.kind === 'bot' && room.phase === 'playing');
    const { tile, end } = legalMoves(table.room.round!, table.room.round!.turn)[0]!;
    const uid = table.room.seats[table.room.round!.turn]!.uid!;
    table.do(uid, { type: 'play', tile, end });
    expect(table.room.seats.find(seat => seat.uid === uid)).toMatchObject({
      away: false,
      timeouts: 0,
    });
  });

  test('rests after the round that a person slept through, until they touch the table', () => {
    const table = new Table().start().until(room => room.phase === 'roundEnd');
    // Ann is the only person and never acted, so nextDue gives null and the table sets no deadline
    // until she does something.
    expect([table.room.seats[0]!.away, nextDue(table.room, table.now)]).toEqual([true, null]);
    table.do('ann', { type: 'ready', ready: true });
    expect(table.room.deadline).toEqual({ kind: 'next', at: table.now + 26_000 });
    table.until(room => room.phase === 'playing' && room.seats[0]!.away && room.round!.turn === 0);
    table.do('ann', { type: 'ready', ready: true });
    expect(table.room.deadline).toEqual({ kind: 'turn', seat: 0, at: table.now + 30_000 });
  });

  test('lets a person take the opening from their bot partner, or refuse it', () => {
    const table = new Table({ offerOpen: true }).start().until(room => room.phase === 'roundEnd');
    const { room } = table;
    // Builds the case by hand from copies: a later round, opened by Ann's bot partner in seat 2,
    // with nobody marked as away.
    table.room = {
      ...room,
      session: { ...room.session!, firstRound: false, nextStarter: 2 },
      seats: room.seats.map(seat => ({ ...seat, away: false })),
    };
    const { deadline } = table.do('ann', { type: 'continue' }).room;
    expect(deadline).toMatchObject({ kind: 'bot', seat: 2, offer: true });
    expect(deadline!.at - table.now).toBeGreaterThan(8_000 + 2_400);

    // Commands leave the old room intact, so it can be kept and put back to try the other answer
    // from the same position.
    const asked = table.room;
    table.do('ann', { type: 'nooffer' });
    expect(table.room.deadline).toEqual({ kind: 'bot', seat: 2, at: table.now + 350 });
    expect(table.try('ann', { type: 'take' })).toBe('no_offer');
    table.room = asked;
    table.do('ann', { type: 'take' });
    expect(table.room.round).toMatchObject({ turn: 0, starter: 0 });
  });

  test.each([
    ['ann', 1_250, true],
    ['ben', 4_000, false],
  ])('tells %s when to tick', (uid, delay, mine) => {
    const { room, now } = fourPeople();
    // One second before the deadline, Ann's delay of 1,250 is that second plus 250 ms, and ben's
    // 4,000 is the second plus 3,000. The owner's page ticks first and the others step in only if
    // it fails to.
    const at = room.deadline!.at - 1_000;
    expect(now).toBeLessThan(at);
    expect(tickPlan(room, uid, at)).toEqual({ owner: 0, mine, delay });
    // A page has only the public record, so the plan must come out the same from that.
    expect(tickPlan(toPublic(room), uid, at)).toEqual({ owner: 0, mine, delay });
    expect(tickPlan({ ...room, phase: 'closed' }, uid, at)).toBeNull();
  });
});

describe('when somebody drops out', () => {
  // Cat leaves seat 2 in a running game, and the settle one millisecond later opens the vote.
  const dropped = () => fourPeople().do('cat', { type: 'leave' }).wait(1);

  test('the others decide', () => {
    const table = dropped();
    expect(table.room.dropVote).toMatchObject({ seat: 2 });
    expect(table.try('cat', { type: 'dropVote', choice: 'bot' })).toBe('cannot_vote');
    table
      .do('ann', { type: 'dropVote', choice: 'end' })
      .do('ben', { type: 'dropVote', choice: 'end' });
    // The public view tells who has voted but not what they chose. Dan's vote below is the last
    // one awaited, and two for "end" against one for "bot" close the table.
    expect(toPublic(table.room).dropVote!.votes).toEqual({ ann: true, ben: true });
    table.do('dan', { type: 'dropVote', choice: 'bot' });
    expect(table.room).toMatchObject({
      phase: 'closed',
      closedReason: 'player_left',
      deadline: null,
    });
  });

  test('a bot sits in, and the seat comes back with the tickets', () => {
    const table = dropped();
    // importBank writes into the room it is given; the key names both pairs, so these tickets
    // belong to exactly this line-up.
    importBank(table.room, { 'ann+cat|ben+dan': { 'ann+cat': 2, 'ben+dan': 1 } });
    // Nobody votes, so after 25,000 ms the bot takes the seat and tickets are switched off. Cat's
    // reclaim takes effect only with the next deal, hence the wait for round 2, and brings the
    // banked 2 and 1 back.
    table.wait(25_000);
    expect(table.room.seats[2]).toMatchObject({ name: 'cat (bot)', bot: true, replacedUid: 'cat' });
    expect(table.room.session).toMatchObject({ ticketsOn: false, tickets: [0, 0] });
    table.do('cat', { type: 'reclaim' }).until(room => room.round!.round === 2);
    expect(table.room.seats[2]).toMatchObject({ name: 'cat', bot: false, uid: 'cat' });
    expect(table.room.session).toMatchObject({ ticketsOn: true, tickets: [2, 1] });
  });

  test.each<PlayerCommand>([
    { type: 'presence', connected: true },
    { type: 'join', name: 'cat' },
  ])('their return ends the vote: %o', command => {
    const table = dropped().do('cat', command);
    expect(table.room.dropVote).toBeNull();
    // Waits as long as an unanswered vote would last, to show that no bot comes after all.
    expect(table.wait(25_000).room.seats[2]!.uid).toBe('cat');
  });

  test('whoever leaves and closes the page is voted on at once, and may come back as a player', () => {
    const table = fourPeople().do('cat', { type: 'leave' });
    // Closing the page after leaving must not turn the departure into a mere lost connection,
    // which would be given a minute.
    table.do('cat', { type: 'presence', connected: false }).wait(1);
    expect(table.room.dropVote).toMatchObject({ seat: 2 });
    table.do('cat', { type: 'presence', connected: true });
    expect(table.room.seats[2]).not.toHaveProperty('left');
  });

  test('the seat stays with the bot when its player is gone again before the next deal, or has left', () => {
    // Both ways of going away cancel the reclaim, so round 2 is dealt with the bot still in seat
    // 2.
    for (const gone of [{ type: 'presence', connected: false }, { type: 'leave' }] as const) {
      const table = dropped().wait(25_000).do('cat', { type: 'reclaim' }).do('cat', gone);
      expect(table.until(room => room.round!.round === 2).room.seats[2]!.bot).toBe(true);
    }
  });

  test('nobody waits for the Continue of somebody who is gone, or asleep', () => {
    // Everybody has slept through the round; a sign of life wakes them.
    const wake = (...names: string[]) => {
      const table = fourPeople().until(room => room.phase === 'roundEnd');
      for (const uid of names) table.do(uid, { type: 'ready', ready: true });
      for (const uid of ['ann', 'ben', 'cat']) table.do(uid, { type: 'continue' });
      return table;
    };
    // Dan is still asleep, so three Continues are enough. Awake, he is waited for, until his lost
    // connection lets the table go on at once.
    expect(wake('ann', 'ben', 'cat').room.phase).toBe('playing');
    const table = wake('ann', 'ben', 'cat', 'dan');
    expect(table.room.phase).toBe('roundEnd');
    table.do('dan', { type: 'presence', connected: false });
    expect(table.room.phase).toBe('playing');
  });

  test('nobody waits for the vote of somebody who is asleep', () => {
    const table = fourPeople().until(room => room.phase === 'roundEnd');
    // Ben and dan are asleep, which makes Ann's vote the only one awaited.
    table.do('cat', { type: 'leave' }).wait(1).do('ann', { type: 'dropVote', choice: 'bot' });
    expect(table.room.seats[2]!.bot).toBe(true);
  });

  test('whoever is in another app when the game starts gets a minute to come back', () => {
    const table = new Table().seat('ben').do('ben', { type: 'presence', connected: false });
    // The clock is set directly, so nothing is settled while ben is away. His two minutes in the
    // lobby don't count: the minute runs from the start, with no vote at 60,000 ms and one at
    // 60,001.
    table.now += 120_000;
    expect(table.start().wait(60_000).room.dropVote).toBeNull();
    expect(table.wait(1).room.dropVote).toMatchObject({ seat: 1 });
  });

  test.each(['gameEnd', 'gigaVote'])('a bot that sits in during %s ends the standoff', phase => {
    const table = fourPeople({ targets: { game: 10 }, matchWins: 1 });
    // Low targets bring the standoff about quickly. The session must reach it first; then the
    // room's own phase picks the case.
    table.until(({ session }) => session!.phase === 'gigaVote').until(room => room.phase === phase);
    const { matchNo } = table.do('dan', { type: 'leave' }).wait(1).room.session!;
    const others = ['ann', 'ben', 'cat'];
    // People who slept through the game have to show a sign of life first, or their votes wouldn't
    // be waited for.
    for (const uid of others) table.do(uid, { type: 'ready', ready: true });
    for (const uid of others) {
      if (phase === 'gigaVote') table.do(uid, { type: 'gigaVote', choice: 'play' });
      table.do(uid, { type: 'dropVote', choice: 'bot' });
    }
    table.until(room => room.phase === 'playing');
    // Three votes to play don't bring the deciding game once a bot sits in: the next match begins,
    // with no tickets.
    expect(table.room.session).toMatchObject({
      isGiga: false,
      matchNo: matchNo + 1,
      tickets: [0, 0],
    });
  });

  test('the table closes when nobody is left', () => {
    const table = new Table().start().do('ann', { type: 'leave' }).wait(1);
    expect(table.room.closedReason).toBe('everyone_left');
  });

  test('the table goes on for somebody who waits to have their seat back', () => {
    const table = dropped().wait(25_000).do('cat', { type: 'reclaim' });
    // Each departure takes one millisecond to open its vote and 25,000 to let it run out. After
    // the third, only cat's pending reclaim keeps the table open.
    for (const uid of ['ann', 'ben', 'dan']) table.do(uid, { type: 'leave' }).wait(25_001);
    table.until(room => room.round!.round === 2);
    expect(table.room.seats.map(({ bot }) => bot)).toEqual([true, true, false, true]);
  });
});

test('two teams with a ticket each vote on a standoff, in secret', () => {
  const table = fourPeople({ targets: { game: 10 }, matchWins: 1 });
  table.until(room => room.phase === 'gigaVote');
  // How many tickets each team holds depends on the games played, so they are read before the vote
  // spends one of each.
  const tickets = table.room.session!.tickets;
  for (const uid of ['ann', 'ben', 'cat'])
    table.do(uid, { type: 'gigaVote', choice: 'play', target: 500 });
  expect(toPublic(table.room).votes).toEqual({ ann: true, ben: true, cat: true });
  table.do('dan', { type: 'gigaVote', choice: 'play', target: 350 });
  // Three ask for 500 and dan for 350, and the game is played to 350.
  expect(table.room.session).toMatchObject({ isGiga: true, target: 350 });
  expect(table.room.bank).toEqual({
    'ann+cat|ben+dan': { 'ann+cat': tickets[0]! - 1, 'ben+dan': tickets[1]! - 1 },
  });
});

/** Anything that one of four people may send, some of it out of place. */
const anything = (
  { round, phase }: RoomState,
  seat: SeatIndex,
  rng: () => number,
): PlayerCommand => {
  const moves = round && phase === 'playing' ? legalMoves(round, seat) : [];
  // With no moves the index is 0 and the move undefined, so the list below gets no play at all.
  const move = moves[Math.floor(rng() * moves.length)];
  // A possible move is listed twice to make it likelier: with a leave in the list as well, play
  // has 2 chances in 12.
  const commands: PlayerCommand[] = [
    { type: 'presence', connected: rng() < 0.7 },
    { type: 'join', name: 'Back' },
    { type: 'continue' },
    { type: 'gigaVote', choice: 'play', target: 500 },
    { type: 'dropVote', choice: rng() < 0.1 ? 'end' : 'bot' },
    { type: 'emote', id: 'gg' },
    { type: 'reclaim' },
    { type: 'lead' },
    { type: 'take' },
    ...(rng() < 0.2 ? [{ type: 'leave' } as const] : []),
    ...(move ? [{ type: 'play', ...move } as const, { type: 'play', ...move } as const] : []),
  ];
  return commands[Math.floor(rng() * commands.length)]!;
};

const freeze = <Value>(value: Value): Value => {
  // Parts that are already frozen are skipped, so what successive rooms share isn't walked again.
  // Module code is strict, so a later write to a frozen record throws and fails the test where it
  // happens.
  if (typeof value === 'object' && value !== null && !Object.isFrozen(value)) {
    Object.freeze(value);
    Object.values(value).forEach(freeze);
  }
  return value;
};

// This many games take longer than the usual limit when the machine is busy.
test('a table never stands still, whatever its players do, and no record is changed in place', () => {
  const phases = new Set<string>();
  for (let seed = 0; seed < 50; seed++) {
    const rng = makeRng(seed);
    // The table's own generator starts from the same seed each time; the loop's seed varies only
    // what the players do.
    const table = fourPeople({
      targets: { game: 20 },
      matchWins: 1,
      offerOpen: true,
      banter: 'fun',
    });
    for (let steps = 0; steps < 400 && table.room.phase !== 'closed'; steps++) {
      const seat = Math.floor(rng() * 4);
      // try is used because many of these commands are refused, which is fine here.
      if (rng() < 0.4)
        table.try(['ann', 'ben', 'cat', 'dan'][seat]!, anything(table.room, seat, rng));
      const due = nextDue(freeze(table.room), table.now);
      // A table may rest only until a person acts, so the loop goes on to the next random command.
      if (due === null) continue;
      table.now = Math.max(table.now, due);
      // A plain tick, not settle, because its answer tells whether anything was done.
      const answer = reduce(table.room, { type: 'tick' }, table.now, table.ctx);
      // A tick that is due must do something, or pages and timers would send it for ever.
      if (!answer.ok || answer.noop) throw new Error(`seed ${seed}: ${JSON.stringify(answer)}`);
      table.room = answer.room;
      phases.add(table.room.phase);
    }
  }
  // Guards the test itself: if the random games stopped reaching one of these phases, the loop
  // would prove less than it seems to.
  expect([...phases].sort()).toEqual(['closed', 'gameEnd', 'gigaVote', 'playing', 'roundEnd']);
});
