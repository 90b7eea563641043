/*
 * Lays out the top of the page as one centred column: the picture, the name and job title, and a
 * row of icons for social links. The owner gets a picture that can be changed, while others get a
 * plain image with the name as its label. Missing names, titles and links leave out their element,
 * and the spacing below the words adapts to that.
 */
import { StyleSheet, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import { Pressable } from '../../../ui/buttons/pressable'
import { AvatarImagePicker, ProfilePicture } from '../../../ui/fields/avatar-image-picker'
import { FittedText } from '../../look/fitted-text'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { SocialIcon } from '../../social-icon'
import type { TemplateProps } from '../template-props'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/** Who she is: photo, name, job title and social networks. */
export function DefaultProfileHeader({ fullName, jobTitle, avatarUrl, links, isHers }: TemplateProps) {
  const layout = useDefaultTemplateLayout()
  // Comes from the nearest PageLook, which the template wraps around this header with a colour
  // chosen for this height. The icons append CC to it for 80% opacity, so it has to be a six-digit
  // hex colour.
  const { primary } = usePageLook().colors
  // Links of the section "product" are left to the links tab.
  const social = links.filter(({ section }) => section === 'social')
  // Also sets how far the touch area of an icon reaches sideways. Half the gap on each side makes
  // neighbours meet without overlapping: a gap of 2 adds 1 point to each.
  const gap = layout.socialRowGap
  // Shared by the picker and the plain picture so that both have the same size. A missing name
  // becomes an empty string.
  const picture = { fullName: fullName ?? '', size: layout.avatarSize }
  return (
    <View
      style={[
        styles.header,
        { paddingTop: layout.headerPaddingTop, paddingHorizontal: layout.headerPaddingHorizontal },
      ]}
    >
      {isHers ? (
        <AvatarImagePicker {...picture} />
      ) : (
        <View accessible role="img" aria-label={picture.fullName}>
          <ProfilePicture {...picture} avatarUrl={avatarUrl} />
        </View>
      )}
      <View
        style={[
          styles.words,
          { marginTop: layout.infoContainerMarginTop, marginBottom: social.length ? 4 : 18 },
        ]}
      >
        {fullName && (
          <FittedText
            hasTailRoom
            role="heading"
            type="heading"
            minimumScale={0.7}
            allowFontScaling={false}
            style={styles.line}
          >
            {fullName}
          </FittedText>
        )}
        {jobTitle && (
          <PageText hasTailRoom type="subheading" allowFontScaling={false} style={styles.line}>
            {jobTitle}
          </PageText>
        )}
      </View>
      {social.length > 0 && (
        <View style={[styles.social, { gap, marginBottom: layout.socialRowMarginBottom }]}>
          {social.map(({ id, name, url }) => (
            <Pressable
              key={id}
              role="link"
              label={name || 'Link'}
              hitSlop={{ top: 12, bottom: 12, left: gap / 2, right: gap / 2 }}
              pressedOpacity={0.6}
              onPress={() => openTypedLink(url)}
              style={[
                styles.centre,
                { minWidth: layout.socialButtonSize, minHeight: layout.socialButtonSize },
              ]}
            >
              <SocialIcon name={name} size={layout.socialIconSize} color={`${primary}CC`} />
            </Pressable>
          ))}
        </View>
      )}
    </View>
  )
}

/**
 * The words stretch across the header, since its centring would otherwise make them only as wide
 * as their text.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center' },
  words: { alignSelf: 'stretch' },
  line: { textAlign: 'center' },
  social: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  centre: { alignItems: 'center', justifyContent: 'center' },
})
