export { BusinessPoliciesScreen as default } from '@/components/rules/policies/business-policies'
