// The designer's theme, else the system's, before anything is painted. `ThemeProviderWrapper` follows both. It is a file
// of its own, because the host lets the page run no other scripts.
{
  const kept = /"userThemeMode":"(dark|light)"/.exec(localStorage.getItem('rootPersist'))
  const isDark = matchMedia('(prefers-color-scheme: dark)').matches
  document.body.className = kept ? kept[1] : isDark ? 'dark' : 'light'
}
