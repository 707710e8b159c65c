/**
 * Returns the phone number in a text that the user has typed or pasted, without spaces and without the country
 * code of China. "+86 138 0000 0001" gives "13800000001". The plus of a foreign number stays. Without it, the
 * digits could be the Chinese number of somebody else.
 */
export const cleanMobileNumber = (text: string): string =>
  text.replace(/[^\d+]/g, '').replace(/^(?:\+|00)?86(?=1\d{10}$)/, '')
