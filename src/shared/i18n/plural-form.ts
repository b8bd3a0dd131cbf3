function russianIndex(count: number, formCount: number): number {
  if (formCount === 2) return count === 1 ? 0 : 1;
  const hundreds = Math.abs(count) % 100;
  if (hundreds >= 5 && hundreds <= 20) return 2;
  const units = hundreds % 10;
  if (units === 1) return 0;
  return units >= 2 && units <= 4 ? 1 : 2;
}

export function pickPluralForm(forms: readonly string[], language: string | undefined, count = 0): string {
  let index = 0;
  if (language === "ru") index = russianIndex(count, forms.length);
  else if (language === "en") index = count === 1 ? 0 : 1;
  return forms[index] ?? "";
}
