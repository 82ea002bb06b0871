/**
 * The embedded player of the season's video site. It answers the page around it in the messages that
 * such players speak: the page says "listening", the player tells how it is doing.
 */
const video = document.querySelector('video');
const refusal = Number(document.body.dataset.error);
const PLAYING = 1;
const PAUSED = 2;
const ENDED = 0;

let tell = () => {};

const tellState = () => {
  const playerState = video.ended ? ENDED : video.paused ? PAUSED : PLAYING;
  const { currentTime, duration } = video;
  tell('infoDelivery', { playerState, currentTime, duration: duration || 0 });
};

addEventListener('message', ({ data, origin, source }) => {
  if (source !== parent || source === window) return;
  let message;
  try {
    message = JSON.parse(data);
  } catch {
    return;
  }
  if (message?.event !== 'listening') return;
  const { id, channel } = message;
  tell = (event, info) => source.postMessage(JSON.stringify({ event, info, id, channel }), origin);
  tell('onReady', null);
  if (refusal) tell('onError', refusal);
  else tellState();
});

if (video) {
  for (const event of ['play', 'pause', 'ended', 'timeupdate']) {
    video.addEventListener(event, tellState);
  }
}
