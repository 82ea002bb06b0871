import { chooseAction } from '../src/games/domino/bots';
import { makeRng } from '../src/games/domino/random';
import { create, reduce } from '../src/games/domino/room';
import { publicView } from '../src/games/domino/round';
import { DominoBanter } from '../src/games/domino/talk/catalogue';
import { BANTER, CHIP_VARIANTS, TONES } from '../src/games/domino/talk/counts';
import { tileName } from '../src/games/domino/talk/naming';
import { calledName, spokenLine } from '../src/games/domino/talk/spokenLine';
import { TILES } from '../src/games/domino/tiles';
import type { PlayerCommand, RoomEvent, RoomState } from '../src/games/domino/types';
import { isKeyOf } from '../src/games/domino/values';

/**
 * node --import tsx scripts/talkSample.ts [seed] [fun|spicy|savage] [remarks]: a page of what is said
 * while a person and three bots play, in both languages.
 */

const [seedText = '1', heat = 'spicy', remarksText = '30'] = process.argv.slice(2);
const seed = Number(seedText);
const banter = isKeyOf(BANTER, heat) ? heat : 'spicy';
const PERSON = { uid: 'nour', name: 'Nour' };
const SEAT = 0;
const REPLY_MS = 2500;
const REPLY_CHANCE = 0.4;

const texts = { en: DominoBanter.dict('en'), ar: DominoBanter.dict('ar') };
const rng = makeRng(seed);
const ctx = { rng: makeRng(seed + 1) };
let left = Number(remarksText);
let now = 0;
let room: RoomState = create({ host: PERSON, cfg: { banter } }, now);

const nameOf = (seat: number): string => calledName(room.seats[seat]!.name);

const report = (event: RoomEvent): void => {
  if (event.k === 'deal') console.log(`\n— round ${event.round} —`);
  if (event.k === 'play')
    console.log(`${nameOf(event.seat)}: ${tileName('en', ...TILES[event.tile]!)}`);
  if (event.k === 'pass') console.log(`${nameOf(event.seat)} passes`);
  if (event.k === 'roundOver') {
    console.log(event.winner === null ? 'a tie' : `${nameOf(event.winner)} wins ${event.points}`);
  }
  if (event.k !== 'emote') return;
  const key = `e_${DominoBanter.split(event.id).id}`;
  const addressee = event.to === undefined ? '' : nameOf(event.to);
  console.log(`    ${nameOf(event.seat)} [${event.id}]`);
  for (const lang of ['en', 'ar'] as const) {
    const text = texts[lang][key];
    if (text) console.log(`      ${spokenLine(lang, event, text, addressee)}`);
  }
  left -= 1;
};

const apply = (command: PlayerCommand): void => {
  const answer = reduce(room, { ...command, uid: PERSON.uid }, now, ctx);
  if (!answer.ok) return;
  room = answer.room;
  for (const event of room.events) if (event.n === room.seq) report(event);
};

/** The person answers some of what is said to them, in any tone. */
const reply = (): void => {
  const last = room.events.at(-1);
  const spokenTo = last?.k === 'emote' && last.to === SEAT && last.n === room.seq && !last.end;
  if (!spokenTo || rng() > REPLY_CHANCE) return;
  const tone = TONES[Math.floor(rng() * TONES.length)]!;
  now += REPLY_MS;
  apply({ type: 'emote', id: `u${BANTER[banter]}${tone}${1 + Math.floor(rng() * CHIP_VARIANTS)}` });
};

apply({ type: 'start' });
while (left > 0 && room.phase !== 'closed' && room.deadline) {
  reply();
  const { round, deadline } = room;
  if (deadline.kind === 'turn' && round) {
    now = Math.max(now, (room.turnAt ?? now) + 1000 + Math.floor(rng() * 8000));
    const action = chooseAction(publicView(round, SEAT), 'medium', rng);
    if (action) apply(action as PlayerCommand);
  } else {
    now = Math.max(now, deadline.at);
    apply({ type: 'tick' });
  }
}
