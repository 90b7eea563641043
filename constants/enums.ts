/** Ways to sign in, by the names that the sign-in service gives them. */
export enum AuthStrategy {
  Google = 'oauth_google',
  Apple = 'oauth_apple',
}

export enum ModalType {
  Login = 'login',
  SignUp = 'signup',
}

/** `payments.type` of what is charged for an appointment. */
export enum ChargeType {
  DEPOSIT = 'deposit',
  NO_SHOW = 'no-show',
  LATE_CANCELLATION = 'late-cancellation',
  SERVICE = 'service',
}

export enum ChargeStatus {
  PENDING = 'pending',
  PAID = 'paid',
  CANCELLED = 'cancelled',
  REFUNDED = 'refunded',
}

export enum FeeType {
  PERCENTAGE = 'percentage',
  FLAT = 'flat',
}

/** Not the words of an `appointments` row: those stand with the appointments service. */
export enum AppointmentStatus {
  PENDING = 'pending',
  CONFIRMED = 'confirmed',
  COMPLETED = 'completed',
  CANCELLED = 'cancelled',
  NO_SHOW = 'no-show',
}

/** `user_notifications.notification_type`. */
export enum NotificationType {
  APPOINTMENT = 'appointment',
  PAYMENT = 'payment',
  MESSAGE = 'message',
  UPDATE = 'update',
  REMINDER = 'reminder',
  GENERAL = 'general',
}
