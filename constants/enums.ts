/** Ways to sign in, as the sign-in service names them. */
export enum AuthStrategy {
  Google = 'oauth_google',
  Apple = 'oauth_apple',
}

export enum ModalType {
  Login = 'login',
  SignUp = 'signup',
}

/** Values of `payments.type` for charges that belong to an appointment. */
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

/** Not the values of `appointments.status` or `status_step`: the appointments service has those. */
export enum AppointmentStatus {
  PENDING = 'pending',
  CONFIRMED = 'confirmed',
  COMPLETED = 'completed',
  CANCELLED = 'cancelled',
  NO_SHOW = 'no-show',
}

/** Values of `user_notifications.notification_type`. */
export enum NotificationType {
  APPOINTMENT = 'appointment',
  PAYMENT = 'payment',
  MESSAGE = 'message',
  UPDATE = 'update',
  REMINDER = 'reminder',
  GENERAL = 'general',
}
