export { Intro as default } from '@/components/auth/intro'
