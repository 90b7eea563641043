/*
 * Compares the installed version with the newest row of `app_config` to decide whether an update
 * is due and whether it is forced, and builds the path of the update screen from that result.
 */
import Constants from 'expo-constants'
import { within } from '@/utils/timeout'
import { initializeSupabaseClient, supabase } from './supabase'
import { compareVersions } from './versions'

type AppVersionStatus = { needsUpdate: boolean; isForced: boolean; requiredVersion: string }

const noUpdate: AppVersionStatus = { needsUpdate: false, isForced: false, requiredVersion: '1.0.0' }

export const getCurrentVersion = (): string => Constants.expoConfig?.version ?? '1.0.0'

/** Checks whether she has to update the app. Never fails: without a usable answer she can go on. */
export async function checkAppVersion(): Promise<AppVersionStatus> {
  try {
    await initializeSupabaseClient()
    // The five seconds cover only this query, not the initialisation before it. An empty table
    // makes `single` fail, which ends in `noUpdate` too.
    const { data } = await within(
      5_000,
      supabase
        .from('app_config')
        .select('min_version, current_version, force_update')
        .order('created_at', { ascending: false })
        .limit(1)
        .single()
        .throwOnError(),
    )
    const installed = getCurrentVersion()
    const isForced = compareVersions(installed, data.min_version) < 0
    const isOlder = compareVersions(installed, data.current_version) < 0
    // With 1.2.0 installed, a minimum of 1.1.0 and a current version of 1.3.0, `isForced` is false
    // and `force_update` decides about `needsUpdate`. With a minimum of 1.2.5 the update is forced
    // whatever that flag says.
    return {
      needsUpdate: isForced || (isOlder && data.force_update),
      isForced,
      requiredVersion: isForced ? data.min_version : data.current_version,
    }
  } catch (error) {
    console.error('Version check failed:', error)
    return noUpdate
  }
}

export const getUpdateScreenPath = (isForced: boolean, requiredVersion: string): string =>
  `/update?isForced=${isForced}&currentVersion=${getCurrentVersion()}&requiredVersion=${requiredVersion}`
