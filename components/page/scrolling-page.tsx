import {
  createContext,
  type PropsWithChildren,
  type ReactElement,
  type Ref,
  use,
  useImperativeHandle,
  useRef,
} from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { isSection, type SectionId } from './content/sections'
import type { TemplateHandle } from './templates/template-props'

type Page = TemplateHandle & {
  /** Notes where a section begins. Returns a function that forgets it. */
  addSection(id: SectionId, title: View): () => void
}

const PageContext = createContext<Page | undefined>(undefined)

type Props = PropsWithChildren<{
  ref?: Ref<TemplateHandle>
  /** Lies over the top of the page, below the other bars there. What fills its frame reaches up behind those. */
  navBar: ReactElement
  navBarHeight: number
  /** The least distance of the content from the top, in points. */
  contentTop: number
  /** The content ends below the nav bar instead of passing under it. */
  isBelowNavBar?: boolean
  /** Gets the distance from the top, in points. */
  onScroll?(distance: number): void
}>

/** A page with all sections one below another, and a way to each of them. */
export function ScrollingPage({
  ref,
  navBar,
  navBarHeight,
  contentTop,
  isBelowNavBar = false,
  onScroll,
  children,
}: Props) {
  const insets = useSafeAreaInsets()
  const barsHeight = insets.top + navBarHeight
  const top = Math.max(contentTop, barsHeight)
  const scroller = useRef<ScrollView>(null)
  const content = useRef<View>(null)
  const titles = useRef(new Map<string, View>())

  const page: Page = {
    addSection(id, title) {
      titles.current.set(id, title)
      return () => titles.current.delete(id)
    },
    scrollToSection(name) {
      const scrollTo = (y: number) => scroller.current?.scrollTo({ y, animated: true })
      if (!isSection(name)) return scrollTo(0)
      const distance = name === 'links' ? 100 : 120
      const offset = isBelowNavBar ? distance : Math.max(distance, barsHeight + 8)
      if (content.current) {
        titles.current.get(name)?.measureLayout(
          content.current,
          (_left, titleTop) => scrollTo(titleTop - offset),
          () => scrollTo(0),
        )
      }
    },
  }
  useImperativeHandle(ref, () => page)

  return (
    <PageContext value={page}>
      <ScrollView
        ref={scroller}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => onScroll?.(nativeEvent.contentOffset.y)}
        style={isBelowNavBar && { marginTop: top }}
      >
        <View
          ref={content}
          style={{ paddingTop: isBelowNavBar ? 0 : top, paddingBottom: insets.bottom + 20 }}
        >
          {children}
        </View>
      </ScrollView>
      {/* On a phone its glass shows the wallpaper alone. Behind a page without a ground, Android would draw white. */}
      <View style={[styles.navBar, { height: barsHeight, paddingTop: insets.top }]}>{navBar}</View>
    </PageContext>
  )
}

function usePage(): Page {
  const page = use(PageContext)
  if (!page) throw new Error('Draw this inside a ScrollingPage.')
  return page
}

/** Brings the title of a section into view, if the section is on the page. */
export const useScrollToSection = () => usePage().scrollToSection

/** Goes around the title of a section, or around a section that begins with it. */
export function SectionStart({ id, children }: PropsWithChildren<{ id: SectionId }>) {
  const { addSection } = usePage()
  return <View ref={title => (title ? addSection(id, title) : undefined)}>{children}</View>
}

const styles = StyleSheet.create({
  navBar: { position: 'absolute', top: 0, right: 0, left: 0, pointerEvents: 'box-none' },
})
