import type { PushPayload, QuickPredictOffer } from '../src/domain/alerts/pushPayload';
import { isRecord } from '../src/domain/base/isRecord';
import { isSecureLink, localUrl } from '../src/domain/base/links';

const MAX_BODY = 200;

const text = (value: unknown): string => (value == null ? '' : String(value));

/** An offer without signatures can't lock anything. */
const offerIn = (value: unknown): QuickPredictOffer | undefined =>
  isRecord(value) && isRecord(value.sigs) ? (value as unknown as QuickPredictOffer) : undefined;

const fieldsOf = (data: PushMessageData | null): Record<string, unknown> => {
  try {
    const fields: unknown = data?.json() ?? {};
    if (isRecord(fields)) return fields;
  } catch {}
  return { body: data?.text() };
};

/** What the server sent, with every field fit to be shown; a message in plain text is all body. */
export const readPayload = (data: PushMessageData | null): PushPayload => {
  const { title, body, tag, url, image, group, head, line, qp } = fieldsOf(data);
  return {
    title: text(title) || 'Trovalo',
    body: text(body).slice(0, MAX_BODY),
    tag: text(tag),
    url: localUrl(url),
    image: isSecureLink(image) ? image : undefined,
    group: text(group),
    head: text(head),
    line: text(line),
    qp: offerIn(qp),
  };
};
