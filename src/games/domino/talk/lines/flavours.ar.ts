import type { Lines } from '../lineLists';

export const flavours: Lines = {
  // opens a line
  prefix_f: `
    يا سلام!
    يا خبر!
    بصوا بقى.
    عموما.
    آه يا ناس.
    بيني وبينكم.
  `,

  // closes a line
  suffix_f: `
    وخلاص.
    على فكرة.
    دنيا بقى.
    وآدي الحال.
    عادي يعني.
    أهو كلام.
  `,

  // opens a line
  prefix_s: `
    من غير زعل.
    كلمة ونص.
    يا عيني!
    شفتوا بقى؟
    بلا نيلة.
    لا بجد.
  `,

  // closes a line
  suffix_s: `
    وحقكم عليا.
    صح يا بط؟
    والشاي عليكم.
    والحمار شاهد.
    أنا قلت أهو.
    بحبكم برضه.
  `,

  // opens a line
  prefix_x: `
    لا مؤاخذة.
    بكل احترام.
    اخرسوا بقى.
    يا نهار أسود!
    زفت زفت زفت.
    بلا خيبة.
  `,

  // closes a line
  suffix_x: `
    نورتونا.
    قرفتوني.
    عالم أغبيا.
    واتفلقوا.
    اللي بعده.
    بكل حب.
  `,

  // {v}: what savage lines call people
  vocatives: `
    يا نجم
    يا غبي
    يا فالح
    يا خايب
    يا فاشل
    يا لوح
    يا باشا
    يا حمار
    يا تنح
    يا بليد
  `,
};
