/** Ways to sign in, as the sign-in service names them. */
export enum AuthStrategy {
  Google = 'oauth_google',
  Apple = 'oauth_apple',
}

export enum FeeType {
  PERCENTAGE = 'percentage',
  FLAT = 'flat',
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
