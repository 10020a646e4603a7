export const COPYRIGHT = `© ${new Date().getFullYear()} Olzara`
