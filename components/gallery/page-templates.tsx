/*
 * Offers one chip for each template and marks the one in the user's design. The mark comes from
 * the user query and not from a state here, so a press alone doesn't move it: the query's data has
 * to change.
 */
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { type TemplateId, templateIds } from '@/constants/page/templates'
import { changeDesign, userQuery, useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { whyNot } from '@/utils/refusal'
import { Chip } from '../ui/buttons/chip'

/** Stores a template for whoever is signed in, so that the profile tab and the clients' page show it. */
export function PageTemplateParts() {
  const userId = useUserId()
  const { data: user } = useQuery(userQuery(userId))
  // Passes on the template alone, without the other fields of the design. A refusal ends in an
  // alert.
  const store = (template_id: TemplateId) =>
    changeDesign(userId, { template_id }).catch(error =>
      showAlert('Error', whyNot(error, 'Could not store the template.')),
    )
  // Until the user is loaded, or without a design, the id is undefined and no chip is checked.
  return (
    <View style={styles.templates}>
      {templateIds.map(template => (
        <Chip
          key={template}
          role="radio"
          label={template}
          checked={template === user?.design?.template_id}
          onPress={() => store(template)}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  templates: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
