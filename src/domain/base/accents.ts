/** No script puts more marks on one letter. A tower of them would cover other people's lines. */
const TOWER = /([\p{Mn}\p{Me}]{4})[\p{Mn}\p{Me}]+/gu;

export const withoutTowers = (text: string): string => text.replace(TOWER, '$1');
