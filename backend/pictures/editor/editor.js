/**
 * Talks to the page that holds this frame: says "done" when ready and when a picture is open, opens a
 * picture that comes as bytes, and posts the edited one back when it is asked to.
 */

const EXPORT = 'app.activeDocument.saveToOE("png");';
/** Longer sides are scaled down to this. */
const MOST_SIDE = 2000;

const canvas = document.querySelector('canvas');
const context = canvas.getContext('2d', { willReadFrequently: true });
const status = document.querySelector('[role=status]');
const turnButton = document.querySelector('#turn');
const form = document.querySelector('form');

const part = name => form.elements[name].valueAsNumber / 100;
const tell = message => parent.postMessage(message, location.origin);

const show = () => {
  canvas.style.filter = `brightness(${part('brightness')}) contrast(${part('contrast')})`;
};

const open = async bytes => {
  try {
    const picture = await createImageBitmap(new Blob([bytes]));
    const scale = Math.min(1, MOST_SIDE / Math.max(picture.width, picture.height));
    canvas.width = Math.max(1, Math.round(picture.width * scale));
    canvas.height = Math.max(1, Math.round(picture.height * scale));
    context.drawImage(picture, 0, 0, canvas.width, canvas.height);
    canvas.hidden = false;
    status.hidden = true;
    turnButton.disabled = false;
    tell('done');
  } catch {
    status.textContent = 'This picture could not be opened.';
  }
};

const turn = () => {
  const before = context.getImageData(0, 0, canvas.width, canvas.height);
  const { width, height } = before;
  const from = new Uint32Array(before.data.buffer);
  const after = new ImageData(height, width);
  const to = new Uint32Array(after.data.buffer);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) to[x * height + height - 1 - y] = from[y * width + x];
  }
  canvas.width = height;
  canvas.height = width;
  context.putImageData(after, 0, 0);
};

/** What the style sheet's filter shows, written into the pixels: not every browser draws with filters. */
const develop = () => {
  const pixels = context.getImageData(0, 0, canvas.width, canvas.height);
  const light = Uint8ClampedArray.from({ length: 256 }, (_, value) => {
    const bright = Math.min(255, value * part('brightness'));
    return (bright - 127.5) * part('contrast') + 127.5;
  });
  for (let byte = 0; byte < pixels.data.length; byte++) {
    if (byte % 4 !== 3) pixels.data[byte] = light[pixels.data[byte]];
  }
  const copy = new OffscreenCanvas(canvas.width, canvas.height);
  copy.getContext('2d').putImageData(pixels, 0, 0);
  return copy.convertToBlob({ type: 'image/png' });
};

addEventListener('message', async ({ source, origin, data }) => {
  if (source !== parent || origin !== location.origin) return;
  if (data instanceof ArrayBuffer) await open(data);
  else if (data === EXPORT) tell(await (await develop()).arrayBuffer());
});
form.addEventListener('input', show);
form.addEventListener('reset', () => setTimeout(show));
turnButton.addEventListener('click', turn);
tell('done');
