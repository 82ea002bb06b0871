export { DropVote, GigaVote } from '../board/results/Votes';
export { Lobby } from '../screens/Lobby';
export { OnlineMenu } from '../screens/OnlineMenu';
