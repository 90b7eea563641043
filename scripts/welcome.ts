import { demonstrationEmail, demonstrationPassword } from '../sandbox/seeds/studio'

/** Says where the app is. The browser tests read the address from the first line. */
export function welcome(appUrl: string, sandboxUrl: string): void {
  console.log(`Ready ${appUrl}`)
  console.log(`Sign in as ${demonstrationEmail} with the password ${demonstrationPassword}`)
  console.log(`E-mails, texts and codes arrive at ${sandboxUrl}/sandbox`)
}
