/*
 * Ties each name in `FontFamily`, except "serif", to a function that hands back its font file.
 * `loadFont` in fonts.ts looks a name up here, and `fetchFont` then calls the function and
 * registers the file under that same name, which a text can put in its `fontFamily` from then on.
 * A name without an entry counts as loaded at once, and nothing is fetched for it. Since the
 * entries are functions, a file's `require` only runs when a text or a pair of fonts asks for that
 * typeface.
 */
import type { FontFamily } from '@/constants/page/fonts'
import type { FontFile } from '@/platform/fonts/types'

/** Where each typeface's file lies. Every phone and browser has a "serif" of its own. */
export const fontFiles: Record<Exclude<FontFamily, 'serif'>, () => FontFile> = {
  // The path is written out although it repeats the key, because the bundler resolves `require`
  // while it builds and can't follow a path put together from a variable. A new typeface therefore
  // needs a literal entry here and a member in `FontFamily`. The `Record` type reports either one
  // without the other.
  PlayfairDisplay_400Regular: () =>
    require('@expo-google-fonts/playfair-display/400Regular/PlayfairDisplay_400Regular.ttf'),
  // An italic is a typeface with a name of its own, not a slant put on the upright one. Loading
  // `PlayfairDisplay_400Regular` leaves this one unloaded, and a text that names it has the
  // phone's usual typeface until this file is registered.
  PlayfairDisplay_400Regular_Italic: () =>
    require('@expo-google-fonts/playfair-display/400Regular_Italic/PlayfairDisplay_400Regular_Italic.ttf'),
  // Weights are separate typefaces too. For a pair that uses the 400 and the 500, `loadFonts`
  // waits for both. If the 500 is refused, the results are [true, false] and it gives false, but
  // the 400 stays registered and can be drawn.
  PlayfairDisplay_500Medium: () =>
    require('@expo-google-fonts/playfair-display/500Medium/PlayfairDisplay_500Medium.ttf'),
  PlayfairDisplay_500Medium_Italic: () =>
    require('@expo-google-fonts/playfair-display/500Medium_Italic/PlayfairDisplay_500Medium_Italic.ttf'),
  // The function is called within the `try` of `fetchFont`. A `require` that throws thus ends as a
  // logged error and a false result for this one typeface, where a plain value in the table would
  // throw while the module loads and take all the others with it.
  PlayfairDisplay_600SemiBold: () =>
    require('@expo-google-fonts/playfair-display/600SemiBold/PlayfairDisplay_600SemiBold.ttf'),
  PlayfairDisplay_600SemiBold_Italic: () =>
    require('@expo-google-fonts/playfair-display/600SemiBold_Italic/PlayfairDisplay_600SemiBold_Italic.ttf'),
  // However many texts name this typeface at the same time, the function runs once: `loads` keeps
  // the first promise under the key and hands it to the later ones. It runs again only after a
  // refusal, which takes the key out.
  PlayfairDisplay_700Bold: () =>
    require('@expo-google-fonts/playfair-display/700Bold/PlayfairDisplay_700Bold.ttf'),
  PlayfairDisplay_700Bold_Italic: () =>
    require('@expo-google-fonts/playfair-display/700Bold_Italic/PlayfairDisplay_700Bold_Italic.ttf'),
  PlayfairDisplay_800ExtraBold: () =>
    require('@expo-google-fonts/playfair-display/800ExtraBold/PlayfairDisplay_800ExtraBold.ttf'),
  PlayfairDisplay_800ExtraBold_Italic: () =>
    require('@expo-google-fonts/playfair-display/800ExtraBold_Italic/PlayfairDisplay_800ExtraBold_Italic.ttf'),
  PlayfairDisplay_900Black: () =>
    require('@expo-google-fonts/playfair-display/900Black/PlayfairDisplay_900Black.ttf'),
  PlayfairDisplay_900Black_Italic: () =>
    require('@expo-google-fonts/playfair-display/900Black_Italic/PlayfairDisplay_900Black_Italic.ttf'),
  // Lora has italics for 400, 500 and 600, but not for 700. A name without an entry, such as
  // `Lora_700Bold_Italic`, makes `loadFont` answer true with nothing registered. `useFont` then
  // keeps giving undefined, so the text stays in the phone's usual typeface and no error is
  // logged.
  Lora_400Regular: () => require('@expo-google-fonts/lora/400Regular/Lora_400Regular.ttf'),
  Lora_500Medium: () => require('@expo-google-fonts/lora/500Medium/Lora_500Medium.ttf'),
  Lora_600SemiBold: () => require('@expo-google-fonts/lora/600SemiBold/Lora_600SemiBold.ttf'),
  Lora_700Bold: () => require('@expo-google-fonts/lora/700Bold/Lora_700Bold.ttf'),
  Lora_400Regular_Italic: () =>
    require('@expo-google-fonts/lora/400Regular_Italic/Lora_400Regular_Italic.ttf'),
  Lora_500Medium_Italic: () => require('@expo-google-fonts/lora/500Medium_Italic/Lora_500Medium_Italic.ttf'),
  Lora_600SemiBold_Italic: () =>
    require('@expo-google-fonts/lora/600SemiBold_Italic/Lora_600SemiBold_Italic.ttf'),
  // Cormorant Garamond starts at 500 here. A text style that wants its lightest form has to name
  // this entry, as there is none for 400.
  CormorantGaramond_500Medium: () =>
    require('@expo-google-fonts/cormorant-garamond/500Medium/CormorantGaramond_500Medium.ttf'),
  CormorantGaramond_600SemiBold: () =>
    require('@expo-google-fonts/cormorant-garamond/600SemiBold/CormorantGaramond_600SemiBold.ttf'),
  InstrumentSerif_400Regular: () =>
    require('@expo-google-fonts/instrument-serif/400Regular/InstrumentSerif_400Regular.ttf'),
  InstrumentSerif_400Regular_Italic: () =>
    require('@expo-google-fonts/instrument-serif/400Regular_Italic/InstrumentSerif_400Regular_Italic.ttf'),
  Gloock_400Regular: () => require('@expo-google-fonts/gloock/400Regular/Gloock_400Regular.ttf'),
  AbrilFatface_400Regular: () =>
    require('@expo-google-fonts/abril-fatface/400Regular/AbrilFatface_400Regular.ttf'),
  Fraunces_600SemiBold: () => require('@expo-google-fonts/fraunces/600SemiBold/Fraunces_600SemiBold.ttf'),
  Fraunces_700Bold: () => require('@expo-google-fonts/fraunces/700Bold/Fraunces_700Bold.ttf'),
  // This file lies among the app's own assets, as that of `Ojuju_700Bold` does, and not in a font
  // package. It has to keep its folder and name, or the bundler can't resolve the path. For
  // `loadFont` it makes no difference where a file comes from.
  Goldman_400Regular: () => require('@/assets/fonts/Goldman_400Regular.ttf'),
  Chicle_400Regular: () => require('@expo-google-fonts/chicle/400Regular/Chicle_400Regular.ttf'),
  CherryBombOne_400Regular: () =>
    require('@expo-google-fonts/cherry-bomb-one/400Regular/CherryBombOne_400Regular.ttf'),
  // Source Sans 3 has eight weights from 200 to 900, each upright and italic. They share nothing
  // with the `SourceSansPro` entries further down, which come from another package: a text that
  // names one isn't served by the other, even at the same weight.
  SourceSans3_200ExtraLight: () =>
    require('@expo-google-fonts/source-sans-3/200ExtraLight/SourceSans3_200ExtraLight.ttf'),
  SourceSans3_200ExtraLight_Italic: () =>
    require('@expo-google-fonts/source-sans-3/200ExtraLight_Italic/SourceSans3_200ExtraLight_Italic.ttf'),
  SourceSans3_300Light: () => require('@expo-google-fonts/source-sans-3/300Light/SourceSans3_300Light.ttf'),
  SourceSans3_300Light_Italic: () =>
    require('@expo-google-fonts/source-sans-3/300Light_Italic/SourceSans3_300Light_Italic.ttf'),
  SourceSans3_400Regular: () =>
    require('@expo-google-fonts/source-sans-3/400Regular/SourceSans3_400Regular.ttf'),
  SourceSans3_400Regular_Italic: () =>
    require('@expo-google-fonts/source-sans-3/400Regular_Italic/SourceSans3_400Regular_Italic.ttf'),
  SourceSans3_500Medium: () =>
    require('@expo-google-fonts/source-sans-3/500Medium/SourceSans3_500Medium.ttf'),
  SourceSans3_500Medium_Italic: () =>
    require('@expo-google-fonts/source-sans-3/500Medium_Italic/SourceSans3_500Medium_Italic.ttf'),
  SourceSans3_600SemiBold: () =>
    require('@expo-google-fonts/source-sans-3/600SemiBold/SourceSans3_600SemiBold.ttf'),
  SourceSans3_600SemiBold_Italic: () =>
    require('@expo-google-fonts/source-sans-3/600SemiBold_Italic/SourceSans3_600SemiBold_Italic.ttf'),
  SourceSans3_700Bold: () => require('@expo-google-fonts/source-sans-3/700Bold/SourceSans3_700Bold.ttf'),
  SourceSans3_700Bold_Italic: () =>
    require('@expo-google-fonts/source-sans-3/700Bold_Italic/SourceSans3_700Bold_Italic.ttf'),
  SourceSans3_800ExtraBold: () =>
    require('@expo-google-fonts/source-sans-3/800ExtraBold/SourceSans3_800ExtraBold.ttf'),
  SourceSans3_800ExtraBold_Italic: () =>
    require('@expo-google-fonts/source-sans-3/800ExtraBold_Italic/SourceSans3_800ExtraBold_Italic.ttf'),
  SourceSans3_900Black: () => require('@expo-google-fonts/source-sans-3/900Black/SourceSans3_900Black.ttf'),
  SourceSans3_900Black_Italic: () =>
    require('@expo-google-fonts/source-sans-3/900Black_Italic/SourceSans3_900Black_Italic.ttf'),
  // Names are compared as exact strings, with their underscore and capitals.
  // `useFont('Inter_400Regular')` gives undefined before the file is registered and
  // 'Inter_400Regular' afterwards, while a bare 'Inter' finds no entry here and never gets into
  // `loadedFamilies`.
  Inter_400Regular: () => require('@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf'),
  Inter_500Medium: () => require('@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf'),
  Inter_600SemiBold: () => require('@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf'),
  Oswald_300Light: () => require('@expo-google-fonts/oswald/300Light/Oswald_300Light.ttf'),
  Oswald_400Regular: () => require('@expo-google-fonts/oswald/400Regular/Oswald_400Regular.ttf'),
  Oswald_500Medium: () => require('@expo-google-fonts/oswald/500Medium/Oswald_500Medium.ttf'),
  Oswald_600SemiBold: () => require('@expo-google-fonts/oswald/600SemiBold/Oswald_600SemiBold.ttf'),
  Montserrat_400Regular: () => require('@expo-google-fonts/montserrat/400Regular/Montserrat_400Regular.ttf'),
  Montserrat_500Medium: () => require('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
  Montserrat_600SemiBold: () =>
    require('@expo-google-fonts/montserrat/600SemiBold/Montserrat_600SemiBold.ttf'),
  Outfit_200ExtraLight: () => require('@expo-google-fonts/outfit/200ExtraLight/Outfit_200ExtraLight.ttf'),
  Outfit_300Light: () => require('@expo-google-fonts/outfit/300Light/Outfit_300Light.ttf'),
  Outfit_400Regular: () => require('@expo-google-fonts/outfit/400Regular/Outfit_400Regular.ttf'),
  Outfit_500Medium: () => require('@expo-google-fonts/outfit/500Medium/Outfit_500Medium.ttf'),
  Outfit_600SemiBold: () => require('@expo-google-fonts/outfit/600SemiBold/Outfit_600SemiBold.ttf'),
  // The thinnest weight stands after the 600 without any effect. Entries are found by key, so they
  // can be moved about freely.
  Outfit_100Thin: () => require('@expo-google-fonts/outfit/100Thin/Outfit_100Thin.ttf'),
  JosefinSans_300Light: () => require('@expo-google-fonts/josefin-sans/300Light/JosefinSans_300Light.ttf'),
  JosefinSans_400Regular: () =>
    require('@expo-google-fonts/josefin-sans/400Regular/JosefinSans_400Regular.ttf'),
  JosefinSans_500Medium: () => require('@expo-google-fonts/josefin-sans/500Medium/JosefinSans_500Medium.ttf'),
  JosefinSans_600SemiBold: () =>
    require('@expo-google-fonts/josefin-sans/600SemiBold/JosefinSans_600SemiBold.ttf'),
  // In this package the files lie at the top, without the folder for the weight that the
  // neighbouring paths have. `Salsa_400Regular` and `SpicyRice_400Regular` are like that as well.
  // Look at the layout of the installed package before copying a line for a new typeface.
  SourceSansPro_400Regular: () => require('@expo-google-fonts/source-sans-pro/SourceSansPro_400Regular.ttf'),
  SourceSansPro_600SemiBold: () =>
    require('@expo-google-fonts/source-sans-pro/SourceSansPro_600SemiBold.ttf'),
  Raleway_400Regular: () => require('@expo-google-fonts/raleway/400Regular/Raleway_400Regular.ttf'),
  Raleway_500Medium: () => require('@expo-google-fonts/raleway/500Medium/Raleway_500Medium.ttf'),
  Raleway_600SemiBold: () => require('@expo-google-fonts/raleway/600SemiBold/Raleway_600SemiBold.ttf'),
  // The weights on offer differ: Lato has 400 and 700, Roboto 400, 500 and 700, Poppins 400, 500
  // and 600. To exchange one typeface for another in a text style, check that the weight exists
  // here too. Replacing only the first half of `Poppins_600SemiBold` with Roboto gives a name that
  // has no entry.
  Lato_400Regular: () => require('@expo-google-fonts/lato/400Regular/Lato_400Regular.ttf'),
  Lato_700Bold: () => require('@expo-google-fonts/lato/700Bold/Lato_700Bold.ttf'),
  Roboto_400Regular: () => require('@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf'),
  Roboto_500Medium: () => require('@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf'),
  Roboto_700Bold: () => require('@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf'),
  Poppins_400Regular: () => require('@expo-google-fonts/poppins/400Regular/Poppins_400Regular.ttf'),
  Poppins_500Medium: () => require('@expo-google-fonts/poppins/500Medium/Poppins_500Medium.ttf'),
  Poppins_600SemiBold: () => require('@expo-google-fonts/poppins/600SemiBold/Poppins_600SemiBold.ttf'),
  SpaceGrotesk_400Regular: () =>
    require('@expo-google-fonts/space-grotesk/400Regular/SpaceGrotesk_400Regular.ttf'),
  SpaceGrotesk_500Medium: () =>
    require('@expo-google-fonts/space-grotesk/500Medium/SpaceGrotesk_500Medium.ttf'),
  SpaceGrotesk_600SemiBold: () =>
    require('@expo-google-fonts/space-grotesk/600SemiBold/SpaceGrotesk_600SemiBold.ttf'),
  SpaceGrotesk_700Bold: () => require('@expo-google-fonts/space-grotesk/700Bold/SpaceGrotesk_700Bold.ttf'),
  // A slow file doesn't hold the page back for good. After `patienceMs`, which is three seconds,
  // `useFontPairing` lets the page show while the load goes on. When the file is registered after
  // all, `loadedFamilies` changes and the texts that name it are drawn again in it.
  Nunito_400Regular: () => require('@expo-google-fonts/nunito/400Regular/Nunito_400Regular.ttf'),
  Nunito_600SemiBold: () => require('@expo-google-fonts/nunito/600SemiBold/Nunito_600SemiBold.ttf'),
  Nunito_700Bold: () => require('@expo-google-fonts/nunito/700Bold/Nunito_700Bold.ttf'),
  Nunito_800ExtraBold: () => require('@expo-google-fonts/nunito/800ExtraBold/Nunito_800ExtraBold.ttf'),
  Quicksand_400Regular: () => require('@expo-google-fonts/quicksand/400Regular/Quicksand_400Regular.ttf'),
  Quicksand_500Medium: () => require('@expo-google-fonts/quicksand/500Medium/Quicksand_500Medium.ttf'),
  Quicksand_600SemiBold: () => require('@expo-google-fonts/quicksand/600SemiBold/Quicksand_600SemiBold.ttf'),
  WorkSans_400Regular: () => require('@expo-google-fonts/work-sans/400Regular/WorkSans_400Regular.ttf'),
  WorkSans_600SemiBold: () => require('@expo-google-fonts/work-sans/600SemiBold/WorkSans_600SemiBold.ttf'),
  SpaceMono_400Regular: () => require('@expo-google-fonts/space-mono/400Regular/SpaceMono_400Regular.ttf'),
  SpaceMono_700Bold: () => require('@expo-google-fonts/space-mono/700Bold/SpaceMono_700Bold.ttf'),
  Bangers_400Regular: () => require('@expo-google-fonts/bangers/400Regular/Bangers_400Regular.ttf'),
  BebasNeue_400Regular: () => require('@expo-google-fonts/bebas-neue/400Regular/BebasNeue_400Regular.ttf'),
  // Letters of a script typeface like this one may reach beyond the line that the text is given.
  // `PageText` leaves it to its caller to ask for more space with `hasTailRoom`; nothing in this
  // table marks which typefaces need it.
  Ephesis_400Regular: () => require('@expo-google-fonts/ephesis/400Regular/Ephesis_400Regular.ttf'),
  Sacramento_400Regular: () => require('@expo-google-fonts/sacramento/400Regular/Sacramento_400Regular.ttf'),
  Pacifico_400Regular: () => require('@expo-google-fonts/pacifico/400Regular/Pacifico_400Regular.ttf'),
  PermanentMarker_400Regular: () =>
    require('@expo-google-fonts/permanent-marker/400Regular/PermanentMarker_400Regular.ttf'),
  RockSalt_400Regular: () => require('@expo-google-fonts/rock-salt/400Regular/RockSalt_400Regular.ttf'),
  GreatVibes_400Regular: () => require('@expo-google-fonts/great-vibes/400Regular/GreatVibes_400Regular.ttf'),
  LobsterTwo_400Regular: () => require('@expo-google-fonts/lobster-two/400Regular/LobsterTwo_400Regular.ttf'),
  LobsterTwo_400Regular_Italic: () =>
    require('@expo-google-fonts/lobster-two/400Regular_Italic/LobsterTwo_400Regular_Italic.ttf'),
  // Only the bold file is here, so even an ordinary text in Amatic SC has to name the 700.
  AmaticSC_700Bold: () => require('@expo-google-fonts/amatic-sc/700Bold/AmaticSC_700Bold.ttf'),
  YoungSerif_400Regular: () => require('@expo-google-fonts/young-serif/400Regular/YoungSerif_400Regular.ttf'),
  DynaPuff_400Regular: () => require('@expo-google-fonts/dynapuff/400Regular/DynaPuff_400Regular.ttf'),
  Shrikhand_400Regular: () => require('@expo-google-fonts/shrikhand/400Regular/Shrikhand_400Regular.ttf'),
  Salsa_400Regular: () => require('@expo-google-fonts/salsa/Salsa_400Regular.ttf'),
  Syncopate_400Regular: () => require('@expo-google-fonts/syncopate/400Regular/Syncopate_400Regular.ttf'),
  Syncopate_700Bold: () => require('@expo-google-fonts/syncopate/700Bold/Syncopate_700Bold.ttf'),
  Caprasimo_400Regular: () => require('@expo-google-fonts/caprasimo/400Regular/Caprasimo_400Regular.ttf'),
  SpicyRice_400Regular: () => require('@expo-google-fonts/spicy-rice/SpicyRice_400Regular.ttf'),
  BagelFatOne_400Regular: () =>
    require('@expo-google-fonts/bagel-fat-one/400Regular/BagelFatOne_400Regular.ttf'),
  StyleScript_400Regular: () =>
    require('@expo-google-fonts/style-script/400Regular/StyleScript_400Regular.ttf'),
  // Going back to an earlier pair of fonts costs no second registration. The finished promise is
  // still in `loads` under each name, so `loadFont` returns it and this function isn't called
  // again.
  BricolageGrotesque_400Regular: () =>
    require('@expo-google-fonts/bricolage-grotesque/400Regular/BricolageGrotesque_400Regular.ttf'),
  BricolageGrotesque_500Medium: () =>
    require('@expo-google-fonts/bricolage-grotesque/500Medium/BricolageGrotesque_500Medium.ttf'),
  BricolageGrotesque_600SemiBold: () =>
    require('@expo-google-fonts/bricolage-grotesque/600SemiBold/BricolageGrotesque_600SemiBold.ttf'),
  BricolageGrotesque_700Bold: () =>
    require('@expo-google-fonts/bricolage-grotesque/700Bold/BricolageGrotesque_700Bold.ttf'),
  Forum_400Regular: () => require('@expo-google-fonts/forum/400Regular/Forum_400Regular.ttf'),
  TenorSans_400Regular: () => require('@expo-google-fonts/tenor-sans/400Regular/TenorSans_400Regular.ttf'),
  ManufacturingConsent_400Regular: () =>
    require('@expo-google-fonts/manufacturing-consent/400Regular/ManufacturingConsent_400Regular.ttf'),
  // The second of the two files that the app brings itself. Its weight is in the name as with the
  // packaged ones, and 700 is the only one here.
  Ojuju_700Bold: () => require('@/assets/fonts/Ojuju_700Bold.ttf'),
  IBMPlexMono_400Regular: () =>
    require('@expo-google-fonts/ibm-plex-mono/400Regular/IBMPlexMono_400Regular.ttf'),
  IBMPlexMono_500Medium: () =>
    require('@expo-google-fonts/ibm-plex-mono/500Medium/IBMPlexMono_500Medium.ttf'),
  IBMPlexMono_600SemiBold: () =>
    require('@expo-google-fonts/ibm-plex-mono/600SemiBold/IBMPlexMono_600SemiBold.ttf'),
  Oranienbaum_400Regular: () =>
    require('@expo-google-fonts/oranienbaum/400Regular/Oranienbaum_400Regular.ttf'),
  AlexBrush_400Regular: () => require('@expo-google-fonts/alex-brush/400Regular/AlexBrush_400Regular.ttf'),
  // To take a weight away, remove its name from `FontFamily` as well, or the `Record` type
  // complains about the gap. Text styles that still use the name then have to move to another
  // weight.
  Unbounded_300Light: () => require('@expo-google-fonts/unbounded/300Light/Unbounded_300Light.ttf'),
  Unbounded_400Regular: () => require('@expo-google-fonts/unbounded/400Regular/Unbounded_400Regular.ttf'),
  Unbounded_500Medium: () => require('@expo-google-fonts/unbounded/500Medium/Unbounded_500Medium.ttf'),
  Unbounded_600SemiBold: () => require('@expo-google-fonts/unbounded/600SemiBold/Unbounded_600SemiBold.ttf'),
  // If a pair needs only this typeface and `Inter_400Regular`, and both were registered earlier,
  // `useFontPairing` starts with `fontsLoaded` true and the page shows on its first render. With
  // one of them not yet there it starts false and waits.
  Unbounded_700Bold: () => require('@expo-google-fonts/unbounded/700Bold/Unbounded_700Bold.ttf'),
}
