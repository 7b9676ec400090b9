/** The dispatch centre redirects to http addresses, which phones refuse. */
export function steerToTls(centre: string, address: string, failed: boolean) {
  const bare = (page: string) => page.replace(/\/$/, '')
  const home = bare(centre) + '/qvpaas/home/index.htm'
  if (failed) return bare(address) === bare(centre).replace('https://', 'http://') ? home : undefined
  // The second "http://" is in the return address for after the login.
  return address ? address.replace('http://', 'https://').replace('http://', 'https://') : home
}
