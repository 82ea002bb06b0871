import * as leagues from '../../../../domain/match/leagues';
import * as rivalries from '../../../../domain/match/rivalries';
import * as scoreboard from '../../../../providers/scoreboard';
import { broken } from '../../broken';

const { readEspnScoreboard } = scoreboard;

export default [
  broken('africaQualifiers', 'no feed has the league', leagues, 'liveFeedSlug', () => null),
  broken('africaQualifiers', 'it is in the menus all year', leagues, 'leagueInWindow', () => true),
  broken(
    'africaQualifiers',
    'the flags are lost',
    scoreboard,
    'readEspnScoreboard',
    (reply, leagueId) => {
      const board = readEspnScoreboard(reply, leagueId);
      const matches = board.matches.map(match => ({
        ...match,
        homeTeam: { ...match.homeTeam, crest: null },
      }));
      return { ...board, matches };
    },
  ),
  broken('africaQualifiers', 'it is a match like any other', rivalries, 'specialMatch', () => null),
];
