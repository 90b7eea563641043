import type { ReactElement } from 'react'
import { View, type ViewStyle } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import type { ProfileLink } from '@/services/page/links'
import { Pressable } from '../ui/buttons/pressable'
import { DraggableLinks } from './draggable-links'

type Props = {
  links: ProfileLink[]
  renderLink(link: ProfileLink): ReactElement
  /** Points between two links. */
  gap?: number
  /** With this function the links are there to be dragged, not to be opened. */
  onReorder?(ids: number[]): void
  /** For the link that she drags. */
  dragStyle?: ViewStyle
  /** How much larger it is then. */
  dragScale?: number
}

/** Links on her page in the look of its template. */
export const LinkList = ({ onReorder, ...list }: Props) =>
  onReorder ? (
    <DraggableLinks onReorder={onReorder} {...list} />
  ) : (
    <View style={{ gap: list.gap }}>
      {list.links.map(link => (
        <Pressable
          key={link.id}
          role="link"
          label={link.name || link.url || 'Link'}
          onPress={() => openTypedLink(link.url)}
        >
          {list.renderLink(link)}
        </Pressable>
      ))}
    </View>
  )
