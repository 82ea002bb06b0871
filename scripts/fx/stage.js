/*
 * Puts match cards on a bare page for trials, set up wholly by the address: theme, graphics,
 * teams, number of cards, choice and lock. The real MatchCard is rendered with a made-up match,
 * while picks and the lock are kept in two variables here. Each pick or lock changes one of them
 * and calls draw again, which renders all the cards anew.
 */
import { h, render } from 'preact';
import { applyTheme } from '/src/core/look/theme.ts';
import '/src/core/ui/base.css';
import { installCardShine } from '/src/card/effects/cardShine.ts';
import { MatchCard } from '/src/card/MatchCard.tsx';
import { normalizeCardStyle } from '/src/domain/app/cardStyles.ts';
import { initGraphics, setGraphicsMode } from '/src/effects/graphics.ts';
import * as scene from '/src/effects/scene/index.ts';

const query = new URLSearchParams(location.search);
const option = (name, otherwise) => query.get(name) ?? otherwise;

// Without a store: the theme of a trial must not become the app's.
applyTheme(option('theme', 'dark'), document.documentElement, null);
initGraphics();
setGraphicsMode(option('gfx', 'auto'));
installCardShine();

const crest = (color, second, letters) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 62 70">
  <path d="M31 2 58 10v26c0 16-12 26-27 32C16 62 4 52 4 36V10z" fill="${color}"/>
  <path d="M9 44 48 9h9v9L14 53z" fill="${second}"/>
  <path d="M31 2 58 10v26c0 16-12 26-27 32C16 62 4 52 4 36V10z" fill="none" stroke="#fff" stroke-width="2.2"/>
  <circle cx="31" cy="33" r="13" fill="#080e24"/><text x="31" y="38.5" text-anchor="middle"
  font-family="sans-serif" font-weight="700" font-size="13" fill="#fff">${letters}</text></svg>`)}`;

/**
 * The whole query is handed over, so the settings of a card's style stand in the address beside
 * the other options.
 */
const fx = normalizeCardStyle(Object.fromEntries(query));
const picks = new Map();
/**
 * One lock for the whole page: locking any card confirms them all and ends the picking.
 */
let isLocked = option('locked', '') === 'yes';

/**
 * Kick-off is 2 h 14 min 9 s after the moment of drawing, so each new draw moves it along.
 */
const match = place => ({
  id: 4711 + place,
  leagueId: 2021,
  utcDate: new Date(Date.now() + 8_049_000).toISOString(),
  status: 'TIMED',
  matchday: 20,
  competition: { id: 2021, name: 'Premier League' },
  homeTeam: {
    id: option('home', 57),
    name: option('homeName', 'Fulham'),
    crest: crest('#d4102a', '#fff', 'FUL'),
  },
  awayTeam: {
    id: option('away', 61),
    name: option('awayName', 'Everton'),
    crest: crest('#0b3f93', '#9fc4ff', 'EVE'),
  },
});

const draw = () =>
  render(
    Array.from({ length: Number(option('cards', 1)) }, (_, place) => {
      // What was picked on the page goes before the choice in the address.
      const choice = picks.get(place) ?? option('choice', 'W');
      return h(MatchCard, {
        key: place,
        match: match(place),
        pred: { choice, confirmed: isLocked },
        canPick: !isLocked,
        fx,
        art: query.has('poster') ? {} : null,
        onPick(picked) {
          picks.set(place, picked);
          draw();
        },
        onLock() {
          isLocked = true;
          draw();
        },
      });
    }),
    document.querySelector('main'),
  );
// Drawn before isReady is set, so a script that waits for that flag finds the cards in place.
draw();

// For the scripts that take pictures and measure.
Object.assign(window, { scene, isReady: true });
