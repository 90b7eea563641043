/*
 * Edits the answers of a multiple-choice question. The parent owns the array: typing, removing and
 * adding each hand it a new one through `onOptionsChange`, and the inputs change once it comes
 * back as a prop. The only state held here is a counter of additions, which drives the effect that
 * scrolls to the new input and focuses it.
 */
import Feather from '@expo/vector-icons/Feather'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, type TextInput, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { keyboard } from '@/platform/keyboard'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { Field } from '../ui/fields/field'
import { Input } from '../ui/fields/input'

type Props = { options: string[]; onOptionsChange(options: string[]): void }

/**
 * At this many options the remove buttons are disabled, so she can't go below two.
 */
const fewest = 2
const most = 5

/** The answers a client can choose from. */
export function OptionsField({ options, onOptionsChange }: Props) {
  const list = useRef<ScrollView>(null)
  const last = useRef<TextInput>(null)
  // A counter and not a flag, so that each addition changes the value and runs the effect again.
  const [added, setAdded] = useState(0)
  useEffect(() => {
    // Zero means that nothing has been added yet, so opening a question doesn't move the focus.
    if (!added) return
    // The wait gives the longer list time to come back from the parent and be laid out. Where no
    // inner ScrollView is drawn, `list` stays null and only the focus moves.
    const timer = setTimeout(() => {
      list.current?.scrollToEnd()
      last.current?.focus()
    }, 100)
    // A second addition within 100 ms cancels the first timer, and so does unmounting.
    return () => clearTimeout(timer)
  }, [added])

  const isFull = options.length >= most
  // Options have no ids and two can hold the same text, so the place is the key. When the second
  // of three is removed, keys 0 and 1 remain, and the input with key 1 now shows the text that was
  // third.
  const inputs = options.map((option, place) => {
    const label = `Option ${place + 1}`
    const canRemove = options.length > fewest
    return (
      <Input
        key={place}
        ref={place === options.length - 1 ? last : undefined}
        label={label}
        placeholder={label}
        onCard
        value={option}
        onChangeText={text => onOptionsChange(options.map((one, at) => (at === place ? text : one)))}
        right={
          <Pressable
            label={`Remove ${label}`}
            disabled={!canRemove}
            onPress={() => onOptionsChange(options.filter((_, at) => at !== place))}
            style={styles.remove}
          >
            <Feather name="x" size={18} color={canRemove ? Colors.icon : Colors.disabled} />
          </Pressable>
        }
      />
    )
  })
  return (
    <Field label="Options">
      <View style={styles.box}>
        {keyboard.sparesInnerLists ? (
          <ScrollView
            ref={list}
            keyboardShouldPersistTaps="handled"
            style={styles.list}
            contentContainerStyle={styles.options}
          >
            {inputs}
          </ScrollView>
        ) : (
          <View style={styles.options}>{inputs}</View>
        )}
        <Button
          kind="plain"
          icon="plus"
          label={`Add Option (${isFull ? `Max ${most}` : `${options.length}/${most}`})`}
          disabled={isFull}
          onPress={() => {
            onOptionsChange([...options, ''])
            setAdded(added + 1)
          }}
          style={styles.add}
        />
      </View>
    </Field>
  )
}

const styles = StyleSheet.create({
  box: { padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.backgroundTertiary },
  list: { maxHeight: 200 },
  options: { gap: spacing.s },
  remove: {
    width: touchSize,
    height: touchSize,
    marginRight: -spacing.m,
    alignItems: 'center',
    justifyContent: 'center',
  },
  add: { minHeight: touchSize, paddingVertical: spacing.s },
})
