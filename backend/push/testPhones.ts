import { createDecipheriv, createECDH, type ECDH, hkdfSync, randomBytes } from 'node:crypto';
import { importJWK, jwtVerify } from 'jose';
import type { PushPayload } from '../../src/domain/alerts/pushPayload';
import type { Post, PushRequest } from './post';

/** What a push service was given, after it and the phone have done their part. */
export interface Received {
  payload: PushPayload;
  /** In seconds. */
  ttl: number;
}

export interface TestPhone {
  /** As the page stores it below `app_data/push/<name>`. */
  record: { endpoint: string; keys: { p256dh: string; auth: string }; ua: string; ts: number };
  received: Received[];
  /** What its push service answers from now on. */
  status: number;
}

const SERVICE = 'https://push.example';
const TAG_BYTES = 16;

const derive = (secret: Buffer, salt: Buffer, info: Buffer | string, bytes: number): Buffer =>
  Buffer.from(hkdfSync('sha256', secret, salt, info, bytes));

/** Opens a message as a browser does: RFC 8291 on top of RFC 8188, in a single record. */
const decrypt = (body: Buffer, phone: ECDH, auth: Buffer): string => {
  const salt = body.subarray(0, 16);
  const keyEnd = 21 + body.readUInt8(20);
  const sender = body.subarray(21, keyEnd);
  const info = Buffer.concat([Buffer.from('WebPush: info\0'), phone.getPublicKey(), sender]);
  const secret = derive(phone.computeSecret(sender), auth, info, 32);
  const key = derive(secret, salt, 'Content-Encoding: aes128gcm\0', 16);
  const nonce = derive(secret, salt, 'Content-Encoding: nonce\0', 12);
  const decipher = createDecipheriv('aes-128-gcm', key, nonce);
  decipher.setAuthTag(body.subarray(-TAG_BYTES));
  const text = Buffer.concat([
    decipher.update(body.subarray(keyEnd, -TAG_BYTES)),
    decipher.final(),
  ]);
  // A mark and nothing but zeros follow the text.
  return text.subarray(0, text.lastIndexOf(2)).toString();
};

/** Only the server whose key the browser subscribed with may send. */
const checkSender = async ({ headers }: PushRequest, serverKey: string): Promise<void> => {
  const [, token = '', key] = /^vapid t=([^,]+), k=(.+)$/.exec(String(headers.Authorization)) ?? [];
  if (key !== serverKey) throw new Error('Signed by somebody else');
  const point = Buffer.from(serverKey, 'base64url');
  const [x, y] = [point.subarray(1, 33), point.subarray(33)].map(part =>
    part.toString('base64url'),
  );
  const publicKey = await importJWK({ kty: 'EC', crv: 'P-256', x, y }, 'ES256');
  await jwtVerify(token, publicKey, { audience: SERVICE });
};

/** Phones for tests, and the push service that reaches them: `post` goes into the backend's options. */
export const createTestPhones = (serverKey: () => string) => {
  const phones = new Map<string, { phone: TestPhone; curve: ECDH; auth: Buffer }>();

  const post: Post = async request => {
    const found = phones.get(request.endpoint);
    if (!found) return 404;
    const { phone, curve, auth } = found;
    await checkSender(request, serverKey());
    if (phone.status < 300) {
      const payload = JSON.parse(decrypt(request.body, curve, auth));
      phone.received.push({ payload, ttl: Number(request.headers.TTL) });
    }
    return phone.status;
  };

  const add = (ts = 1): TestPhone => {
    const curve = createECDH('prime256v1');
    curve.generateKeys();
    const auth = randomBytes(16);
    const endpoint = `${SERVICE}/${phones.size}`;
    const keys = { p256dh: curve.getPublicKey('base64url'), auth: auth.toString('base64url') };
    const record = { endpoint, keys, ua: 'Chrome · Android', ts };
    const phone: TestPhone = { record, received: [], status: 201 };
    phones.set(endpoint, { phone, curve, auth });
    return phone;
  };

  return { post, add };
};
