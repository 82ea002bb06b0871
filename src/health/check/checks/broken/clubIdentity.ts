import * as clubIdentity from '../../../../domain/clubs/clubIdentity';
import { broken } from '../../broken';

const { teamIdentity } = clubIdentity;

export default [
  broken('identityRules', 'no two records are one club', clubIdentity, 'judgeClubPair', () => null),
  broken(
    'identityRules',
    'a birthday makes two players one',
    clubIdentity,
    'teamIdentity',
    (id, team) => {
      const { squad, ...others } = teamIdentity(id, team);
      return { ...others, squad: squad.map(player => ({ ...player, full: 'x', last: 'x' })) };
    },
  ),
];
