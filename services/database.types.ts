/**
 * Describes the `api` schema to the compiler, so that a Supabase client typed with it can check
 * table names, columns, embedded selects and function arguments. Each table gives one shape for
 * reading, one for inserting and one for updating, plus its foreign keys; each function pairs its
 * arguments with its result. The helper types at the end look these shapes up by name. `Json`
 * stands for columns and arguments whose inner structure the compiler doesn't know. Apart from
 * `Constants` nothing here exists at run time, so a change in the database goes unnoticed until
 * these types change as well.
 */
export type Json =
  | string
  | number
  | boolean
  | null
  | { [key: string]: Json | undefined }
  | Json[]

/**
 * Each key at this level is a schema, and `api` is the one there is. The helper types below take
 * it as their default, so `Tables<'links'>` needs no schema name. A second schema would become a
 * sibling of `api` and be reached with `{ schema: ... }`.
 */
export type Database = {
  api: {
    Tables: {
      /**
       * An add-on's `id` is a string, while services and packages are numbered. The compiler
       * therefore stops a mix-up of the two kinds. The price is kept in `price_cents`, but
       * services and packages have a plain `price`; both are numbers, so nothing in the types
       * stops someone from adding them up without converting.
       */
      add_ons: {
        /**
         * A row as it is read: each column is present, so none is optional, and a column that can
         * be empty says so with `null`. Timestamps arrive as strings because the answer is JSON,
         * and have to be parsed before any arithmetic.
         */
        Row: {
          active: boolean
          created_at: string
          description: string | null
          duration_minutes: number
          id: string
          max_quantity: number | null
          name: string
          order_number: number | null
          price_cents: number
          updated_at: string
          user_id: string
        }
        /**
         * A question mark means that the insert may leave the column out, and the database then
         * uses its default, or null. Here `{ name: 'Polish', user_id }` is enough. Leaving out
         * `max_quantity` and sending null aren't the same request: null is written as it stands,
         * while an absent column gets its default.
         */
        Insert: {
          active?: boolean
          created_at?: string
          description?: string | null
          duration_minutes?: number
          id?: string
          max_quantity?: number | null
          name: string
          order_number?: number | null
          price_cents?: number
          updated_at?: string
          user_id: string
        }
        /**
         * Everything is optional because an update names just the columns that change: `{
         * price_cents: 500 }` leaves the name as it was. A key that is `undefined` disappears when
         * the body is turned into JSON, so it doesn't clear a column. To clear one, send null,
         * which the type allows for nullable columns alone.
         */
        Update: {
          active?: boolean
          created_at?: string
          description?: string | null
          duration_minutes?: number
          id?: string
          max_quantity?: number | null
          name?: string
          order_number?: number | null
          price_cents?: number
          updated_at?: string
          user_id?: string
        }
        /**
         * The client library reads these entries to work out the type of an embedded select, such
         * as an add-on together with its user. `columns` belong to this table and pair up by
         * position with `referencedColumns` in the other one. A key that isn't listed can't be
         * followed in a typed select.
         */
        Relationships: [
          {
            foreignKeyName: "add_ons_user_id_fkey"
            columns: ["user_id"]
            /**
             * False means that several rows may hold the same `user_id`. Seen from `users`, the
             * embedded add-ons are therefore an array; with true they would be a single object or
             * null.
             */
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Settings without an owner: there is no `user_id` and no foreign key. Both versions are
       * required on insert and are plain strings. JavaScript compares strings character by
       * character, so `'1.10.0' < '1.9.0'` is true; versions written like that have to be split
       * into numbers before they are compared.
       */
      app_config: {
        Row: {
          android_store_url: string | null
          created_at: string
          current_version: string
          force_update: boolean
          id: number
          ios_store_url: string | null
          min_version: string
        }
        Insert: {
          android_store_url?: string | null
          created_at?: string
          current_version: string
          force_update?: boolean
          id?: number
          ios_store_url?: string | null
          min_version: string
        }
        Update: {
          android_store_url?: string | null
          created_at?: string
          current_version?: string
          force_update?: boolean
          id?: number
          ios_store_url?: string | null
          min_version?: string
        }
        Relationships: []
      }
      /**
       * The line has a name, price and duration of its own, next to the ones of the add-on it
       * points to. Changing the add-on isn't a change to this row, so the two can differ. For what
       * was put on the appointment read the line, and for today's offer read `add_on`.
       */
      appointment_add_ons: {
        Row: {
          add_on_id: string
          appointment_id: number
          duration_minutes: number
          id: number
          name: string | null
          price_cents: number
          quantity: number
          service_id: number | null
          /**
           * Not a column but the result of the function `add_on` further down, which takes a row
           * of this table. It has to be named in the select to be returned, and it is null when no
           * add-on is found. `Insert` and `Update` don't have it, so remove it from a row before
           * writing that row back.
           */
          add_on: {
            active: boolean
            created_at: string
            description: string | null
            duration_minutes: number
            id: string
            max_quantity: number | null
            name: string
            order_number: number | null
            price_cents: number
            updated_at: string
            user_id: string
          } | null
        }
        /**
         * Both ids are required, and the appointment must exist already because of the foreign
         * key. When an appointment and its add-ons belong together, `book_appointment` takes them
         * in one call through `p_add_ons`, so the caller needs no appointment id beforehand.
         */
        Insert: {
          add_on_id: string
          appointment_id: number
          duration_minutes?: number
          id?: number
          name?: string | null
          price_cents?: number
          quantity?: number
          service_id?: number | null
        }
        Update: {
          add_on_id?: string
          appointment_id?: number
          duration_minutes?: number
          id?: number
          name?: string | null
          price_cents?: number
          quantity?: number
          service_id?: number | null
        }
        /**
         * `add_on_id` isn't among these keys. The way from a line to its add-on is the function
         * `add_on`, whose `SetofOptions` describe the same kind of link.
         */
        Relationships: [
          {
            foreignKeyName: "appointment_add_ons_appointment_id_fkey"
            columns: ["appointment_id"]
            isOneToOne: false
            referencedRelation: "appointments"
            referencedColumns: ["appointment_id"]
          },
          {
            foreignKeyName: "appointment_add_ons_service_id_fkey"
            columns: ["service_id"]
            isOneToOne: false
            referencedRelation: "services"
            referencedColumns: ["service_id"]
          },
        ]
      }
      /**
       * `service_id` and `package_id` are both nullable, and the type doesn't ask for exactly one
       * of them. Code that reads a row must be ready for a service, a package, both or neither.
       * The name, price and duration are kept on the row and may be null too, so a fallback is
       * needed before they are shown or summed.
       */
      appointment_services: {
        Row: {
          appointment_id: number
          contents: Json | null
          duration: number | null
          id: number
          name: string | null
          package_id: number | null
          price: number | null
          service_id: number | null
        }
        Insert: {
          appointment_id: number
          contents?: Json | null
          duration?: number | null
          id?: number
          name?: string | null
          package_id?: number | null
          price?: number | null
          service_id?: number | null
        }
        Update: {
          appointment_id?: number
          contents?: Json | null
          duration?: number | null
          id?: number
          name?: string | null
          package_id?: number | null
          price?: number | null
          service_id?: number | null
        }
        /**
         * The service and the package are reached through nullable columns, so an embedded service
         * or package can be null even though the row itself was found. The appointment can't be
         * missing, since its column is required.
         */
        Relationships: [
          {
            foreignKeyName: "appointment_services_appointment_id_fkey"
            columns: ["appointment_id"]
            isOneToOne: false
            referencedRelation: "appointments"
            referencedColumns: ["appointment_id"]
          },
          {
            foreignKeyName: "appointment_services_package_id_fkey"
            columns: ["package_id"]
            isOneToOne: false
            referencedRelation: "packages"
            referencedColumns: ["package_id"]
          },
          {
            foreignKeyName: "appointment_services_service_id_fkey"
            columns: ["service_id"]
            isOneToOne: false
            referencedRelation: "services"
            referencedColumns: ["service_id"]
          },
        ]
      }
      /**
       * `client` holds the `client_id` of a row in `client_info`; other tables, such as
       * `payments`, call the same value `client_id`. Filters on appointments must use the shorter
       * name. The day and the two times are separate strings, and all three are required on insert
       * together with the client, the type and the user.
       */
      appointments: {
        Row: {
          appointment_id: number
          change_count: number
          client: number
          confirmed: boolean
          created_at: string
          date: string
          draft_key: string | null
          /**
           * Null and a JSON value are both possible, and the compiler knows nothing about the
           * value's fields. Narrow it to an object before reading from it; an array or a bare
           * string would satisfy the type as well.
           */
          due_notice: Json | null
          end_time: string
          has_user_read: boolean
          notes: string | null
          paid: boolean
          price: number
          start_time: string
          /**
           * A plain string, as is `type` below, because the schema declares no enums. A misspelled
           * status compiles and simply matches no row in a filter, so it pays to keep the allowed
           * values in one place in the app.
           */
          status: string
          status_step: string | null
          type: string
          user_id: string
        }
        Insert: {
          appointment_id?: number
          change_count?: number
          client: number
          confirmed?: boolean
          created_at?: string
          date: string
          draft_key?: string | null
          due_notice?: Json | null
          end_time: string
          has_user_read?: boolean
          notes?: string | null
          paid?: boolean
          price?: number
          start_time: string
          status?: string
          status_step?: string | null
          type: string
          user_id: string
        }
        Update: {
          appointment_id?: number
          change_count?: number
          client?: number
          confirmed?: boolean
          created_at?: string
          date?: string
          draft_key?: string | null
          due_notice?: Json | null
          end_time?: string
          has_user_read?: boolean
          notes?: string | null
          paid?: boolean
          price?: number
          start_time?: string
          status?: string
          status_step?: string | null
          type?: string
          user_id?: string
        }
        /**
         * The first key joins `client` to `client_id`, two columns with different names. A join
         * written by hand must follow the pair given here and not look for `client_id` on
         * appointments.
         */
        Relationships: [
          {
            foreignKeyName: "appointments_client_fkey"
            columns: ["client"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
          {
            foreignKeyName: "appointments_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * No foreign keys are listed, so a typed select can't embed the user or a payment; that
       * takes a second query by `user_id` or `payment_intent_id`. The amount, type and user must
       * be given on insert. `amount` is any number as far as the type goes, so its sign has to be
       * settled by the code that writes it.
       */
      balance_transactions: {
        Row: {
          amount: number
          created_at: string
          id: string
          payment_intent_id: string | null
          transaction_type: string
          user_id: string
        }
        Insert: {
          amount: number
          created_at?: string
          id?: string
          payment_intent_id?: string | null
          transaction_type: string
          user_id: string
        }
        Update: {
          amount?: number
          created_at?: string
          id?: string
          payment_intent_id?: string | null
          transaction_type?: string
          user_id?: string
        }
        Relationships: []
      }
      /**
       * At most one row per user, as the one-to-one key shows, and `user_id` alone is enough to
       * insert it. A user may also have no row yet: a select that expects exactly one then fails,
       * while an embedded one gives null.
       */
      booking_preferences: {
        Row: {
          advance_booking_months: number
          advance_booking_time: number
          auto_approve: boolean
          require_payment_info: boolean
          scheduling_strategy: string
          /**
           * This interval is a string, whereas `advance_booking_time` is a number. Added to a
           * number without parsing it would be joined as text: `30 + '15'` is `'3015'`, not 45.
           */
          time_slot_interval: string
          user_id: string
        }
        Insert: {
          advance_booking_months?: number
          advance_booking_time?: number
          auto_approve?: boolean
          require_payment_info?: boolean
          scheduling_strategy?: string
          time_slot_interval?: string
          user_id: string
        }
        Update: {
          advance_booking_months?: number
          advance_booking_time?: number
          auto_approve?: boolean
          require_payment_info?: boolean
          scheduling_strategy?: string
          time_slot_interval?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "booking_preferences_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * A break has no `user_id`. Its owner is found through `business_hour_id`, which leads to
       * the row of `business_hours` that has one. For the same reason the working hours must be
       * saved first, since their id is needed to insert the break.
       */
      break_hours: {
        Row: {
          business_hour_id: number
          end_time: string
          id: number
          start_time: string
        }
        Insert: {
          business_hour_id: number
          end_time: string
          id?: number
          start_time: string
        }
        Update: {
          business_hour_id?: number
          end_time?: string
          id?: number
          start_time?: string
        }
        Relationships: [
          {
            foreignKeyName: "break_hours_business_hour_id_fkey"
            columns: ["business_hour_id"]
            isOneToOne: false
            referencedRelation: "business_hours"
            referencedColumns: ["id"]
          },
        ]
      }
      /**
       * The text columns can't be null in a row, so a missing suite or city has to be some string,
       * and a check against null would find nothing. A user has at most one address. On insert
       * `user_id` is enough, and the database fills in the rest.
       */
      business_addresses: {
        Row: {
          apartment_suite: string
          city: string
          country: string
          hide_street_address: boolean
          id: number
          postal_code: string
          state: string
          street_address: string
          user_id: string
        }
        Insert: {
          apartment_suite?: string
          city?: string
          country?: string
          hide_street_address?: boolean
          id?: number
          postal_code?: string
          state?: string
          street_address?: string
          user_id: string
        }
        Update: {
          apartment_suite?: string
          city?: string
          country?: string
          hide_street_address?: boolean
          id?: number
          postal_code?: string
          state?: string
          street_address?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "business_addresses_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * A user can have several rows, and each names its day as a string. Nothing in the types
       * rules out two rows for the same day or an end before the start. Breaks point to a row's
       * `id`, so replacing a row instead of updating it would affect the breaks that hang on it.
       */
      business_hours: {
        Row: {
          day_of_week: string
          end_time: string
          id: number
          start_time: string
          updated_at: string
          user_id: string
        }
        Insert: {
          day_of_week: string
          end_time: string
          id?: number
          start_time: string
          updated_at?: string
          user_id: string
        }
        Update: {
          day_of_week?: string
          end_time?: string
          id?: number
          start_time?: string
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "business_hours_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Connects clients with users. Neither key is one-to-one: a client can be known to several
       * users, and a user has many clients. The name, e-mail address and notes here belong to the
       * pair, so changing them for one user doesn't touch what another has for the same client.
       * The phone number isn't repeated here and has to be read from `client_info`.
       */
      client_beautician: {
        Row: {
          blocked: boolean
          client: number
          draft_key: string | null
          earlier: Json | null
          email: string | null
          full_name: string | null
          id: number
          notes: string
          /**
           * A flag, not a deletion: a select without a filter on this column returns rows with
           * either value. The same goes for `blocked`, which is stored separately, so a row can
           * have both set.
           */
          removed: boolean
          user_id: string
        }
        Insert: {
          blocked?: boolean
          client: number
          draft_key?: string | null
          earlier?: Json | null
          email?: string | null
          full_name?: string | null
          id?: number
          notes?: string
          removed?: boolean
          user_id: string
        }
        Update: {
          blocked?: boolean
          client?: number
          draft_key?: string | null
          earlier?: Json | null
          email?: string | null
          full_name?: string | null
          id?: number
          notes?: string
          removed?: boolean
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "client_beautician_client_fkey"
            columns: ["client"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
          {
            foreignKeyName: "client_beautician_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * The client as shared by all users, hence no `user_id`. Appointments, payments, reports,
       * lookups and memberships refer to `client_id`, so deleting or renumbering a client reaches
       * far beyond one client book. Everything but the id can be null.
       */
      client_info: {
        Row: {
          client_id: number
          email: string | null
          full_name: string | null
          phone_number: string | null
        }
        /**
         * Even an empty object is a valid insert, since no column is required. The id may also be
         * chosen by the caller: the import test creates its clients with nothing but ids from
         * 10,001 on.
         */
        Insert: {
          client_id?: number
          email?: string | null
          full_name?: string | null
          phone_number?: string | null
        }
        Update: {
          client_id?: number
          email?: string | null
          full_name?: string | null
          phone_number?: string | null
        }
        Relationships: []
      }
      /**
       * One row ties a user to a client at a point in time. The import test puts 2,000 of them
       * under one user, leaves `created_at` to its default, and expects the next import to fail
       * with the reason `clientLimit`. Rows written here thus count against what a user can still
       * import that day.
       */
      client_lookups: {
        Row: {
          client_id: number
          created_at: string
          user_id: string
        }
        Insert: {
          client_id: number
          created_at?: string
          user_id: string
        }
        Update: {
          client_id?: number
          created_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "client_lookups_client_id_fkey"
            columns: ["client_id"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
        ]
      }
      /**
       * Names the reporter in `reporter_user_id` instead of the usual `user_id`, so a general
       * filter by user doesn't fit this table. The client can be embedded, but `appointment_id`
       * isn't listed as a key and needs a query of its own. The note can be left out; the reason
       * can't.
       */
      client_reports: {
        Row: {
          appointment_id: number | null
          client_id: number
          created_at: string
          draft_key: string | null
          id: number
          report_note: string
          report_reason: string
          reporter_user_id: string
        }
        Insert: {
          appointment_id?: number | null
          client_id: number
          created_at?: string
          draft_key?: string | null
          id?: number
          report_note?: string
          report_reason: string
          reporter_user_id: string
        }
        Update: {
          appointment_id?: number | null
          client_id?: number
          created_at?: string
          draft_key?: string | null
          id?: number
          report_note?: string
          report_reason?: string
          reporter_user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "client_reports_client_id_fkey"
            columns: ["client_id"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
        ]
      }
      /**
       * An appointment has at most one deposit, but the key to `payments` isn't one-to-one, so
       * several deposits may share a payment. Appointment, payment and user can each be null,
       * which means that a deposit can exist before it is tied to any of them.
       */
      deposits: {
        Row: {
          /**
           * Null and 0 are different here: no amount is recorded, or the amount is zero. A test
           * such as `if (amount)` treats both alike, so compare with null where the difference
           * matters.
           */
          amount: number | null
          appointment_id: number | null
          created_at: string
          id: string
          payment_id: string | null
          status: string
          user_id: string | null
        }
        Insert: {
          amount?: number | null
          appointment_id?: number | null
          created_at?: string
          id?: string
          payment_id?: string | null
          status?: string
          user_id?: string | null
        }
        Update: {
          amount?: number | null
          appointment_id?: number | null
          created_at?: string
          id?: string
          payment_id?: string | null
          status?: string
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "deposits_appointment_id_fkey"
            columns: ["appointment_id"]
            isOneToOne: true
            referencedRelation: "appointments"
            referencedColumns: ["appointment_id"]
          },
          {
            foreignKeyName: "deposits_payment_id_fkey"
            columns: ["payment_id"]
            isOneToOne: false
            referencedRelation: "payments"
            referencedColumns: ["id"]
          },
        ]
      }
      /**
       * The row can keep the wording of the question in `question_text`, next to the key of the
       * question itself. If the question is reworded later, the two differ, and the text here is
       * the one that goes with the answer. It can be null, in which case the wording has to come
       * from the embedded question.
       */
      form_answers: {
        Row: {
          /**
           * A single string, even for a question that offers a list of `options`. An answer made
           * of several choices has to be packed into this one value and split again by the reader.
           */
          answer: string | null
          appointment_id: number
          created_at: string
          id: string
          question_id: string
          question_text: string | null
        }
        Insert: {
          answer?: string | null
          appointment_id: number
          created_at?: string
          id?: string
          question_id: string
          question_text?: string | null
        }
        Update: {
          answer?: string | null
          appointment_id?: number
          created_at?: string
          id?: string
          question_id?: string
          question_text?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "form_answers_appointment_id_fkey"
            columns: ["appointment_id"]
            isOneToOne: false
            referencedRelation: "appointments"
            referencedColumns: ["appointment_id"]
          },
          {
            foreignKeyName: "form_answers_question_id_fkey"
            columns: ["question_id"]
            isOneToOne: false
            referencedRelation: "form_questions"
            referencedColumns: ["id"]
          },
        ]
      }
      /**
       * `forms_id` points to `form_id` in `forms`; the column names differ by one letter, and a
       * filter needs the right one for its table. It can be null, so a question can exist without
       * a form. That is also why `delete_form` has to be told what to do with the questions.
       */
      form_questions: {
        Row: {
          created_at: string
          forms_id: string | null
          id: string
          is_active: boolean
          /**
           * Null and an empty array are both allowed, so read this as `options ?? []` before
           * mapping over it. The type doesn't tie it to `question_type`.
           */
          options: string[] | null
          order_number: number
          question_text: string
          question_type: string
          required: boolean
          user_id: string | null
        }
        Insert: {
          created_at?: string
          forms_id?: string | null
          id?: string
          is_active?: boolean
          options?: string[] | null
          order_number?: number
          question_text: string
          question_type: string
          required?: boolean
          user_id?: string | null
        }
        Update: {
          created_at?: string
          forms_id?: string | null
          id?: string
          is_active?: boolean
          options?: string[] | null
          order_number?: number
          question_text?: string
          question_type?: string
          required?: boolean
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "form_questions_forms_id_fkey"
            columns: ["forms_id"]
            isOneToOne: false
            referencedRelation: "forms"
            referencedColumns: ["form_id"]
          },
          {
            foreignKeyName: "form_questions_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      forms: {
        Row: {
          description: string | null
          form_id: string
          is_active: boolean
          name: string
          order_number: number
          /**
           * A JSON column, not an array column as the name suggests. `NonNullable` removes the
           * null that `Json` would let in, but strings, numbers and objects remain, so check with
           * `Array.isArray` before use. As JSON it also has no foreign key: the ids in it aren't
           * tied to `services`, and one may belong to a service that no longer exists.
           */
          service_ids: NonNullable<Json>
          user_id: string
        }
        Insert: {
          description?: string | null
          form_id?: string
          is_active?: boolean
          name: string
          order_number?: number
          service_ids?: NonNullable<Json>
          user_id: string
        }
        Update: {
          description?: string | null
          form_id?: string
          is_active?: boolean
          name?: string
          order_number?: number
          service_ids?: NonNullable<Json>
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "forms_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Images in the portfolio can point to a link by its `id`, so a link that is deleted and
       * inserted again is a different one to them. Only `user_id` is required on insert; even
       * `url` and `name` can be null and need a check before a link is shown.
       */
      links: {
        Row: {
          created_at: string
          description: string
          draft_key: string | null
          id: number
          name: string | null
          /**
           * The position is called `order_index` here and `order_number` in the other tables, so a
           * shared sorting helper needs to be told which to use. It can be null, and in a
           * subtraction JavaScript takes null as 0: a link without a position would sort before
           * one with position 3.
           */
          order_index: number | null
          section: string | null
          url: string | null
          user_id: string
        }
        Insert: {
          created_at?: string
          description?: string
          draft_key?: string | null
          id?: number
          name?: string | null
          order_index?: number | null
          section?: string | null
          url?: string | null
          user_id: string
        }
        Update: {
          created_at?: string
          description?: string
          draft_key?: string | null
          id?: number
          name?: string | null
          order_index?: number | null
          section?: string | null
          url?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "links_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * One row per subscription, with `subscription_id` as its key and no id of its own. The
       * ledger below records changes in `delta`, while this row has the resulting number. An
       * update sets `balance` to a value and can't add to it.
       */
      membership_credit_balance: {
        Row: {
          balance: number
          subscription_id: string
        }
        Insert: {
          balance?: number
          subscription_id: string
        }
        Update: {
          balance?: number
          subscription_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "membership_credit_balance_subscription_id_fkey"
            columns: ["subscription_id"]
            isOneToOne: true
            referencedRelation: "membership_subscriptions"
            referencedColumns: ["id"]
          },
        ]
      }
      /**
       * Many rows per subscription, each with a change and its reason. With deltas of 4, -1 and -1
       * the sum is 2, which is the kind of figure to compare with `membership_credit_balance`.
       * `appointment_id` can be null, as not every change needs an appointment, and it isn't
       * listed as a foreign key.
       */
      membership_credit_ledger: {
        Row: {
          appointment_id: number | null
          created_at: string
          delta: number
          id: string
          metadata: Json | null
          reason: string
          subscription_id: string
        }
        Insert: {
          appointment_id?: number | null
          created_at?: string
          delta: number
          id?: string
          metadata?: Json | null
          reason: string
          subscription_id: string
        }
        Update: {
          appointment_id?: number | null
          created_at?: string
          delta?: number
          id?: string
          metadata?: Json | null
          reason?: string
          subscription_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "membership_credit_ledger_subscription_id_fkey"
            columns: ["subscription_id"]
            isOneToOne: false
            referencedRelation: "membership_subscriptions"
            referencedColumns: ["id"]
          },
        ]
      }
      /**
       * The user is called `provider_user_id` here and in `membership_subscriptions`, so filters
       * by `user_id` don't compile. The key to the client isn't one-to-one: the same client can
       * have several Stripe customers, for instance one with each provider. `client_id` may be
       * null, whereas the Stripe id is required.
       */
      membership_customers: {
        Row: {
          client_id: number | null
          provider_user_id: string
          stripe_customer_id: string
        }
        Insert: {
          client_id?: number | null
          provider_user_id: string
          stripe_customer_id: string
        }
        Update: {
          client_id?: number | null
          provider_user_id?: string
          stripe_customer_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "membership_customers_client_id_fkey"
            columns: ["client_id"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
        ]
      }
      /**
       * Easily confused with `subscription_memberships`. This table has the client, the status and
       * the current period, so it is about one client's subscription; the other has the name,
       * price and interval of what is subscribed to. `membership_id` leads from here to there.
       */
      membership_subscriptions: {
        Row: {
          /**
           * Separate from `canceled_at`. In Stripe's terms a subscription with this flag runs on
           * until `current_period_end`, so the flag alone doesn't mean that it is over. Look at
           * `status` for that.
           */
          cancel_at_period_end: boolean
          canceled_at: string | null
          client_id: number | null
          created_at: string
          current_period_end: string | null
          current_period_start: string | null
          id: string
          membership_id: string | null
          provider_user_id: string
          status: string
          stripe_customer_id: string | null
          stripe_subscription_id: string | null
        }
        Insert: {
          cancel_at_period_end?: boolean
          canceled_at?: string | null
          client_id?: number | null
          created_at?: string
          current_period_end?: string | null
          current_period_start?: string | null
          id?: string
          membership_id?: string | null
          provider_user_id: string
          status: string
          stripe_customer_id?: string | null
          stripe_subscription_id?: string | null
        }
        Update: {
          cancel_at_period_end?: boolean
          canceled_at?: string | null
          client_id?: number | null
          created_at?: string
          current_period_end?: string | null
          current_period_start?: string | null
          id?: string
          membership_id?: string | null
          provider_user_id?: string
          status?: string
          stripe_customer_id?: string | null
          stripe_subscription_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "membership_subscriptions_client_id_fkey"
            columns: ["client_id"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
          {
            /**
             * The column is nullable, so an embedded membership can be null. Code that shows a
             * name or price for a subscription needs a fallback for that case.
             */
            foreignKeyName: "membership_subscriptions_membership_id_fkey"
            columns: ["membership_id"]
            isOneToOne: false
            referencedRelation: "subscription_memberships"
            referencedColumns: ["membership_id"]
          },
        ]
      }
      /**
       * Publication and the time window are stored apart: `is_published` is a boolean, while
       * `published_at`, `starts_at` and `ends_at` may each be null. Code that chooses what to show
       * has to combine them itself and treat a missing start or end as no limit on that side, or
       * leave the choice to `list_news_feed_for_user`.
       */
      news_items: {
        Row: {
          accent_hex: string | null
          body: string | null
          category: string | null
          created_at: string
          cta_label: string | null
          cta_route: string | null
          ends_at: string | null
          id: number
          image_url: string | null
          is_published: boolean
          priority: number | null
          published_at: string | null
          starts_at: string | null
          subtitle: string | null
          summary: string | null
          title: string
        }
        Insert: {
          accent_hex?: string | null
          body?: string | null
          category?: string | null
          created_at?: string
          cta_label?: string | null
          cta_route?: string | null
          ends_at?: string | null
          id?: number
          image_url?: string | null
          is_published?: boolean
          priority?: number | null
          published_at?: string | null
          starts_at?: string | null
          subtitle?: string | null
          summary?: string | null
          title: string
        }
        Update: {
          accent_hex?: string | null
          body?: string | null
          category?: string | null
          created_at?: string
          cta_label?: string | null
          cta_route?: string | null
          ends_at?: string | null
          id?: number
          image_url?: string | null
          is_published?: boolean
          priority?: number | null
          published_at?: string | null
          starts_at?: string | null
          subtitle?: string | null
          summary?: string | null
          title?: string
        }
        Relationships: []
      }
      /**
       * Pairs a user with a news item; there is no id, so a row is addressed by both columns. The
       * platform and version may be null here, although `track_news_view_and_read` requires both
       * as arguments.
       */
      news_reads: {
        Row: {
          app_version: string | null
          created_at: string
          news_item_id: number
          platform: string | null
          user_id: string
        }
        Insert: {
          app_version?: string | null
          created_at?: string
          news_item_id: number
          platform?: string | null
          user_id: string
        }
        Update: {
          app_version?: string | null
          created_at?: string
          news_item_id?: number
          platform?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "news_reads_news_item_id_fkey"
            columns: ["news_item_id"]
            isOneToOne: false
            referencedRelation: "news_items"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "news_reads_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Insert needs nothing but the user, so an entry can be written even when the recipient,
       * subject or provider id isn't known. A reader therefore has to expect null in most of the
       * descriptive columns. `appointment_id` isn't listed as a foreign key, and the appointment
       * can't be embedded.
       */
      notification_delivery_logs: {
        Row: {
          appointment_id: number | null
          channel: string
          created_at: string
          error_message: string | null
          /**
           * `appointments` has a flag of the same name, and `user_notifications` has `is_read`.
           * These are three separate columns: setting one doesn't set the others.
           */
          has_user_read: boolean
          id: string
          metadata: Json | null
          notification_type: string | null
          provider_id: string | null
          recipient: string | null
          status: string | null
          subject: string | null
          user_id: string
        }
        Insert: {
          appointment_id?: number | null
          channel?: string
          created_at?: string
          error_message?: string | null
          has_user_read?: boolean
          id?: string
          metadata?: Json | null
          notification_type?: string | null
          provider_id?: string | null
          recipient?: string | null
          status?: string | null
          subject?: string | null
          user_id: string
        }
        Update: {
          appointment_id?: number | null
          channel?: string
          created_at?: string
          error_message?: string | null
          has_user_read?: boolean
          id?: string
          metadata?: Json | null
          notification_type?: string | null
          provider_id?: string | null
          recipient?: string | null
          status?: string | null
          subject?: string | null
          user_id?: string
        }
        Relationships: []
      }
      /**
       * Holds the contents of a package, one row per service. Both ids are required, so the
       * package and the service must exist first. `save_package` takes the package's fields and
       * its service ids together, which spares the caller this order.
       */
      package_services: {
        Row: {
          id: number
          package_id: number
          service_id: number
          user_id: string
        }
        Insert: {
          id?: number
          package_id: number
          service_id: number
          user_id: string
        }
        Update: {
          id?: number
          package_id?: number
          service_id?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "package_services_package_id_fkey"
            columns: ["package_id"]
            isOneToOne: false
            referencedRelation: "packages"
            referencedColumns: ["package_id"]
          },
          {
            foreignKeyName: "package_services_service_id_fkey"
            columns: ["service_id"]
            isOneToOne: false
            referencedRelation: "services"
            referencedColumns: ["service_id"]
          },
          {
            foreignKeyName: "package_services_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Nearly the same columns as `services`, which allows both to be shown in one menu. The
       * differences are the key, `package_id` instead of `service_id`, and `padding`, which a
       * package doesn't have. Code that handles both must therefore get the padding of a package
       * from elsewhere or do without it.
       */
      packages: {
        Row: {
          appointment_color: number | null
          created_at: string
          description: string | null
          draft_key: string | null
          duration: number
          duration_type: string
          menu_id: number | null
          name: string
          order_number: number | null
          package_id: number
          price: number
          price_type: string
          school: string | null
          /**
           * Stands next to the nullable `appointment_color`. The flag can be true while `menu_id`
           * is null, so code that takes the colour from the section needs a fallback for a package
           * without one.
           */
          use_section_color: boolean
          user_id: string
        }
        Insert: {
          appointment_color?: number | null
          created_at?: string
          description?: string | null
          draft_key?: string | null
          duration?: number
          duration_type?: string
          menu_id?: number | null
          name: string
          order_number?: number | null
          package_id?: number
          price?: number
          price_type?: string
          school?: string | null
          use_section_color?: boolean
          user_id: string
        }
        Update: {
          appointment_color?: number | null
          created_at?: string
          description?: string | null
          draft_key?: string | null
          duration?: number
          duration_type?: string
          menu_id?: number | null
          name?: string
          order_number?: number | null
          package_id?: number
          price?: number
          price_type?: string
          school?: string | null
          use_section_color?: boolean
          user_id?: string
        }
        Relationships: [
          {
            /**
             * The section's key is called `menu_id`, but the table is `service_sections`. There is
             * no table for menus, so this is the one to embed.
             */
            foreignKeyName: "packages_menu_id_fkey"
            columns: ["menu_id"]
            isOneToOne: false
            referencedRelation: "service_sections"
            referencedColumns: ["menu_id"]
          },
          {
            foreignKeyName: "packages_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * A payment has its own string `id`; `payment_intent_id` is a separate column that can be
       * null, so don't use it to find a payment that may have none. The appointment and client can
       * be null as well. `user_id` is required but isn't listed as a foreign key.
       */
      payments: {
        Row: {
          amount: number
          appointment_id: number | null
          client_id: number | null
          created_at: string
          id: string
          name: string | null
          paid: boolean
          payment_intent_id: string | null
          payment_link: string | null
          /**
           * Null is possible here and in `total_amount`, while `amount` always has a number. A sum
           * needs a default: with an amount of 50 and no tip, `amount + (tip_amount ?? 0)` is 50,
           * and without the default it doesn't compile in strict mode.
           */
          tip_amount: number | null
          total_amount: number | null
          type: string | null
          updated_at: string
          user_id: string
        }
        Insert: {
          amount?: number
          appointment_id?: number | null
          client_id?: number | null
          created_at?: string
          id?: string
          name?: string | null
          paid?: boolean
          payment_intent_id?: string | null
          payment_link?: string | null
          tip_amount?: number | null
          total_amount?: number | null
          type?: string | null
          updated_at?: string
          user_id: string
        }
        Update: {
          amount?: number
          appointment_id?: number | null
          client_id?: number | null
          created_at?: string
          id?: string
          name?: string | null
          paid?: boolean
          payment_intent_id?: string | null
          payment_link?: string | null
          tip_amount?: number | null
          total_amount?: number | null
          type?: string | null
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "payments_appointment_id_fkey"
            columns: ["appointment_id"]
            isOneToOne: false
            referencedRelation: "appointments"
            referencedColumns: ["appointment_id"]
          },
          {
            foreignKeyName: "payments_client_id_fkey"
            columns: ["client_id"]
            isOneToOne: false
            referencedRelation: "client_info"
            referencedColumns: ["client_id"]
          },
        ]
      }
      /**
       * Cancellation, deposit and no-show each have a switch, a fee amount, a fee type and a text.
       * The switch can be true while the amount is null, so being enabled doesn't prove that there
       * is a fee to charge. A user has at most one row.
       */
      policies: {
        Row: {
          cancellation_enabled: boolean
          cancellation_fee_amount: number | null
          cancellation_fee_type: string
          cancellation_policy: string | null
          cancellation_time_period: number
          deposit_enabled: boolean
          deposit_fee_amount: number | null
          deposit_fee_type: string
          deposit_policy: string | null
          id: number
          late_policy: string | null
          /**
           * Spelled with two underscores, whereas the switch, amount and type below begin with
           * `noshow_`. Building the column names from one prefix works for cancellations and
           * deposits but not here.
           */
          no_show_policy: string | null
          noshow_enabled: boolean
          noshow_fee_amount: number | null
          noshow_fee_type: string
          user_id: string
        }
        Insert: {
          cancellation_enabled?: boolean
          cancellation_fee_amount?: number | null
          cancellation_fee_type?: string
          cancellation_policy?: string | null
          cancellation_time_period?: number
          deposit_enabled?: boolean
          deposit_fee_amount?: number | null
          deposit_fee_type?: string
          deposit_policy?: string | null
          id?: number
          late_policy?: string | null
          no_show_policy?: string | null
          noshow_enabled?: boolean
          noshow_fee_amount?: number | null
          noshow_fee_type?: string
          user_id: string
        }
        Update: {
          cancellation_enabled?: boolean
          cancellation_fee_amount?: number | null
          cancellation_fee_type?: string
          cancellation_policy?: string | null
          cancellation_time_period?: number
          deposit_enabled?: boolean
          deposit_fee_amount?: number | null
          deposit_fee_type?: string
          deposit_policy?: string | null
          id?: number
          late_policy?: string | null
          no_show_policy?: string | null
          noshow_enabled?: boolean
          noshow_fee_amount?: number | null
          noshow_fee_type?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "policies_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * An image can carry a `link_id`, a `custom_link_url`, a `service_id`, or several of them at
       * once, since the type excludes no combination. Whoever opens an image needs a fixed order
       * in which to look at them. The image's own address is the one thing that can't be null.
       */
      portfolio_images: {
        Row: {
          caption: string | null
          created_at: string
          custom_link_url: string | null
          draft_key: string | null
          id: number
          image_url: string
          link_id: number | null
          service_id: number | null
          user_id: string
        }
        Insert: {
          caption?: string | null
          created_at?: string
          custom_link_url?: string | null
          draft_key?: string | null
          id?: number
          image_url: string
          link_id?: number | null
          service_id?: number | null
          user_id: string
        }
        Update: {
          caption?: string | null
          created_at?: string
          custom_link_url?: string | null
          draft_key?: string | null
          id?: number
          image_url?: string
          link_id?: number | null
          service_id?: number | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "portfolio_images_link_id_fkey"
            columns: ["link_id"]
            isOneToOne: false
            referencedRelation: "links"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "portfolio_images_service_id_fkey"
            columns: ["service_id"]
            isOneToOne: false
            referencedRelation: "services"
            referencedColumns: ["service_id"]
          },
          {
            foreignKeyName: "portfolio_images_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * At most one row per user. `users` has a `job_title` too, and the two are independent
       * columns: an update to one leaves the other as it was, so a change of title may need both.
       */
      professionals: {
        Row: {
          job_title: string | null
          user_id: string
        }
        Insert: {
          job_title?: string | null
          user_id: string
        }
        Update: {
          job_title?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "professionals_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * A user can have several tokens, for example one per phone, so a message to a user goes
       * through a list and not a single row. Both the device type and the token type are plain
       * strings and required. There is no foreign key listed, so the tokens can't be embedded in a
       * select on `users`.
       */
      push_tokens: {
        Row: {
          created_at: string
          device_type: string
          token: string
          token_type: string
          updated_at: string
          user_id: string
        }
        Insert: {
          created_at?: string
          device_type: string
          token: string
          token_type: string
          updated_at?: string
          user_id: string
        }
        Update: {
          created_at?: string
          device_type?: string
          token?: string
          token_type?: string
          updated_at?: string
          user_id?: string
        }
        Relationships: []
      }
      /**
       * States which add-on goes with which service. The two ids have different types, a string
       * for the add-on and a number for the service. Without an id of its own, a row is removed by
       * filtering on both; a filter on `add_on_id` alone would take the add-on away from all its
       * services.
       */
      service_add_ons: {
        Row: {
          add_on_id: string
          service_id: number
          user_id: string
        }
        Insert: {
          add_on_id: string
          service_id: number
          user_id: string
        }
        Update: {
          add_on_id?: string
          service_id?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "service_add_ons_add_on_id_fkey"
            columns: ["add_on_id"]
            isOneToOne: false
            referencedRelation: "add_ons"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "service_add_ons_service_id_fkey"
            columns: ["service_id"]
            isOneToOne: false
            referencedRelation: "services"
            referencedColumns: ["service_id"]
          },
          {
            foreignKeyName: "service_add_ons_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Services and packages belong to a section through `menu_id`, which is the key of this
       * table. Since their column is nullable, a list grouped by section also needs a place for
       * those that have none.
       */
      service_sections: {
        Row: {
          draft_key: string | null
          menu_id: number
          name: string
          order_number: number | null
          school_name: string | null
          user_id: string
        }
        Insert: {
          draft_key?: string | null
          menu_id?: number
          name: string
          order_number?: number | null
          school_name?: string | null
          user_id: string
        }
        Update: {
          draft_key?: string | null
          menu_id?: number
          name?: string
          order_number?: number | null
          school_name?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "service_sections_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * The name and the user are enough to insert a service. `service_id` is the number that
       * appointments, packages, forms and memberships use to refer to it, so an edit should update
       * the row and keep that number.
       */
      services: {
        Row: {
          appointment_color: number | null
          created_at: string
          description: string | null
          draft_key: string | null
          duration: number
          duration_type: string
          menu_id: number | null
          name: string
          order_number: number | null
          /**
           * A separate number next to `duration`, and not null. With a duration of 60 and a
           * padding of 15 the row holds two values, not 75, so code that needs the whole time has
           * to add them itself.
           */
          padding: number
          price: number
          price_type: string
          school: string | null
          service_id: number
          use_section_color: boolean
          user_id: string
        }
        Insert: {
          appointment_color?: number | null
          created_at?: string
          description?: string | null
          draft_key?: string | null
          duration?: number
          duration_type?: string
          menu_id?: number | null
          name: string
          order_number?: number | null
          padding?: number
          price?: number
          price_type?: string
          school?: string | null
          service_id?: number
          use_section_color?: boolean
          user_id: string
        }
        Update: {
          appointment_color?: number | null
          created_at?: string
          description?: string | null
          draft_key?: string | null
          duration?: number
          duration_type?: string
          menu_id?: number | null
          name?: string
          order_number?: number | null
          padding?: number
          price?: number
          price_type?: string
          school?: string | null
          service_id?: number
          use_section_color?: boolean
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "services_menu_id_fkey"
            columns: ["menu_id"]
            isOneToOne: false
            referencedRelation: "service_sections"
            referencedColumns: ["menu_id"]
          },
          {
            foreignKeyName: "services_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Each of the four appointment messages has a text and a switch with almost the same name:
       * `appointment_reminder_text` is the wording, `appointment_reminders` the boolean. On top of
       * these there is `enabled` for the row as a whole, so code that sends a message has two
       * switches to look at. A user has at most one row.
       */
      sms_settings: {
        Row: {
          appointment_cancellation_text: string
          appointment_cancellations: boolean
          appointment_confirmation_text: string
          appointment_confirmations: boolean
          appointment_reminder_text: string
          appointment_reminders: boolean
          appointment_reschedule_text: string
          appointment_reschedules: boolean
          /**
           * Nullable, unlike the switches for appointments, so there are three states. `if
           * (!deposit_charged)` treats null and false alike; compare with null if it matters
           * whether a choice was ever stored.
           */
          deposit_charged: boolean | null
          enabled: boolean
          fee_charged: boolean | null
          fee_payments: boolean | null
          marketing_messages: boolean
          /**
           * A boolean in spite of its ending. The other columns that end in `_text` hold wording,
           * so code that picks texts by that ending would catch this switch too.
           */
          rebooking_text: boolean | null
          reminder_hours_before: number
          updated_at: string
          user_id: string
        }
        Insert: {
          appointment_cancellation_text?: string
          appointment_cancellations?: boolean
          appointment_confirmation_text?: string
          appointment_confirmations?: boolean
          appointment_reminder_text?: string
          appointment_reminders?: boolean
          appointment_reschedule_text?: string
          appointment_reschedules?: boolean
          deposit_charged?: boolean | null
          enabled?: boolean
          fee_charged?: boolean | null
          fee_payments?: boolean | null
          marketing_messages?: boolean
          rebooking_text?: boolean | null
          reminder_hours_before?: number
          updated_at?: string
          user_id: string
        }
        Update: {
          appointment_cancellation_text?: string
          appointment_cancellations?: boolean
          appointment_confirmation_text?: string
          appointment_confirmations?: boolean
          appointment_reminder_text?: string
          appointment_reminders?: boolean
          appointment_reschedule_text?: string
          appointment_reschedules?: boolean
          deposit_charged?: boolean | null
          enabled?: boolean
          fee_charged?: boolean | null
          fee_payments?: boolean | null
          marketing_messages?: boolean
          rebooking_text?: boolean | null
          reminder_hours_before?: number
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "sms_settings_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * A row can exist with a null `account_id`, so finding a row doesn't mean that there is an
       * account. Stripe reports charges and payouts separately, and one can be enabled without the
       * other; check the flag for the action at hand.
       */
      stripe_accounts: {
        Row: {
          account_id: string | null
          charges_enabled: boolean
          details_submitted: boolean
          location_id: string | null
          payouts_enabled: boolean
          user_id: string
        }
        Insert: {
          account_id?: string | null
          charges_enabled?: boolean
          details_submitted?: boolean
          location_id?: string | null
          payouts_enabled?: boolean
          user_id: string
        }
        Update: {
          account_id?: string | null
          charges_enabled?: boolean
          details_submitted?: boolean
          location_id?: string | null
          payouts_enabled?: boolean
          user_id?: string
        }
        Relationships: []
      }
      /**
       * The counterpart of `professionals`, also with at most one row per user. Nothing in the
       * types keeps a user from having a row in both tables, or in neither.
       */
      students: {
        Row: {
          school_name: string | null
          user_id: string
        }
        Insert: {
          school_name?: string | null
          user_id: string
        }
        Update: {
          school_name?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "students_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Lists the services that a membership covers. `credit_cost` can be null, which isn't the
       * same as a cost of 0, so decide on a default before subtracting it from a balance. The pair
       * of ids identifies a row, as there is no separate id.
       */
      subscription_membership_services: {
        Row: {
          credit_cost: number | null
          membership_id: string
          service_id: number
        }
        Insert: {
          credit_cost?: number | null
          membership_id: string
          service_id: number
        }
        Update: {
          credit_cost?: number | null
          membership_id?: string
          service_id?: number
        }
        Relationships: [
          {
            foreignKeyName: "subscription_membership_services_membership_id_fkey"
            columns: ["membership_id"]
            isOneToOne: false
            referencedRelation: "subscription_memberships"
            referencedColumns: ["membership_id"]
          },
          {
            foreignKeyName: "subscription_membership_services_service_id_fkey"
            columns: ["service_id"]
            isOneToOne: false
            referencedRelation: "services"
            referencedColumns: ["service_id"]
          },
        ]
      }
      /**
       * What clients can subscribe to. The billing period is made of two columns, in the way
       * Stripe does it: an `interval` of `month` with an `interval_count` of 3 means once every
       * three months. Reading the interval alone would give a period that is too short.
       * `credits_per_cycle` applies to that whole period, not to each month.
       */
      subscription_memberships: {
        Row: {
          active: boolean
          created_at: string
          credits_per_cycle: number
          description: string | null
          interval: string
          interval_count: number
          membership_id: string
          name: string
          order_number: number | null
          price: number
          terms_members_know: Json | null
          user_id: string
        }
        Insert: {
          active?: boolean
          created_at?: string
          credits_per_cycle?: number
          description?: string | null
          interval?: string
          interval_count?: number
          membership_id?: string
          name: string
          order_number?: number | null
          price?: number
          terms_members_know?: Json | null
          user_id: string
        }
        Update: {
          active?: boolean
          created_at?: string
          credits_per_cycle?: number
          description?: string | null
          interval?: string
          interval_count?: number
          membership_id?: string
          name?: string
          order_number?: number | null
          price?: number
          terms_members_know?: Json | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "subscription_memberships_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * At most one row per user, and apart from `user_id` every column can be null. The `show_`
       * columns thus have three states: shown, hidden and not chosen. Writing `show_links ?? true`
       * or `?? false` decides the third one, and it should be decided the same way wherever the
       * column is read.
       */
      templates: {
        Row: {
          color_scheme_id: string | null
          custom_colors: Json | null
          font_pairing_id: string | null
          /**
           * Null means that no order is stored, and an empty array that an order without sections
           * is. The names in it are plain strings, so one that the app doesn't know has to be
           * skipped and a section that isn't in the list needs a place.
           */
          section_order: string[] | null
          show_about: boolean | null
          show_create_site: boolean | null
          show_links: boolean | null
          show_portfolio: boolean | null
          show_pricing: boolean | null
          template_id: string | null
          user_id: string
          wallpaper_config: Json | null
        }
        Insert: {
          color_scheme_id?: string | null
          custom_colors?: Json | null
          font_pairing_id?: string | null
          section_order?: string[] | null
          show_about?: boolean | null
          show_create_site?: boolean | null
          show_links?: boolean | null
          show_portfolio?: boolean | null
          show_pricing?: boolean | null
          template_id?: string | null
          user_id: string
          wallpaper_config?: Json | null
        }
        Update: {
          color_scheme_id?: string | null
          custom_colors?: Json | null
          font_pairing_id?: string | null
          section_order?: string[] | null
          show_about?: boolean | null
          show_create_site?: boolean | null
          show_links?: boolean | null
          show_portfolio?: boolean | null
          show_pricing?: boolean | null
          template_id?: string | null
          user_id?: string
          wallpaper_config?: Json | null
        }
        Relationships: [
          {
            foreignKeyName: "templates_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * The status has no default and must be given along with the user, while the id and time can
       * be left to the database. The status is a plain string, so the compiler accepts any value.
       */
      text_texts: {
        Row: {
          created_at: string
          id: string
          status: string
          user_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          status: string
          user_id: string
        }
        Update: {
          created_at?: string
          id?: string
          status?: string
          user_id?: string
        }
        Relationships: []
      }
      /**
       * The limits are two independent numbers, and the type doesn't require the minimum to be
       * below the maximum. An update can send one of them alone: with a stored maximum of 10, `{
       * min_tip_amount: 20 }` compiles, so a check needs the stored value of the other.
       */
      tipping_settings: {
        Row: {
          allow_custom_amount: boolean
          custom_message: string
          enabled: boolean
          link_sent_time: number | null
          max_tip_amount: number
          min_tip_amount: number
          show_no_tip_option: boolean
          tipping_method: string | null
          user_id: string
        }
        Insert: {
          allow_custom_amount?: boolean
          custom_message?: string
          enabled?: boolean
          link_sent_time?: number | null
          max_tip_amount?: number
          min_tip_amount?: number
          show_no_tip_option?: boolean
          tipping_method?: string | null
          user_id: string
        }
        Update: {
          allow_custom_amount?: boolean
          custom_message?: string
          enabled?: boolean
          link_sent_time?: number | null
          max_tip_amount?: number
          min_tip_amount?: number
          show_no_tip_option?: boolean
          tipping_method?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "tipping_settings_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * `fee_type` is a number here, whereas the fee types in `policies` are strings. Despite the
       * similar names the values can't be compared or passed from one to the other.
       */
      transaction_fee_preferences: {
        Row: {
          fee_type: number
          user_id: string
        }
        Insert: {
          fee_type?: number
          user_id: string
        }
        Update: {
          fee_type?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "transaction_fee_preferences_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * Holds one current figure, while `balance_transactions` holds single movements. An update
       * replaces `balance`: if two callers both read 100 and then write 90 and 80, the last one
       * wins and the other deduction is lost. A change that depends on the old value therefore
       * belongs in one step on the server.
       */
      user_balances: {
        Row: {
          auto_reload_amount: number | null
          auto_reload_enabled: boolean | null
          balance: number
          updated_at: string
          user_id: string
        }
        Insert: {
          auto_reload_amount?: number | null
          auto_reload_enabled?: boolean | null
          balance?: number
          updated_at?: string
          user_id: string
        }
        Update: {
          auto_reload_amount?: number | null
          auto_reload_enabled?: boolean | null
          balance?: number
          updated_at?: string
          user_id?: string
        }
        Relationships: []
      }
      /**
       * `data` is JSON without a known shape, so narrow it before using it, for example to decide
       * where a tap leads. The title and message may both be null. Type and read state have
       * defaults, and `user_id` is the one column an insert must supply.
       */
      user_notifications: {
        Row: {
          created_at: string
          data: Json | null
          id: string
          is_read: boolean
          message: string | null
          notification_type: string
          title: string | null
          user_id: string
        }
        Insert: {
          created_at?: string
          data?: Json | null
          id?: string
          is_read?: boolean
          message?: string | null
          notification_type?: string
          title?: string | null
          user_id: string
        }
        Update: {
          created_at?: string
          data?: Json | null
          id?: string
          is_read?: boolean
          message?: string | null
          notification_type?: string
          title?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_notifications_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      /**
       * The table most others point to. `user_id` is required even on insert, so it isn't made up
       * here but has to be known beforehand. The name, phone number and username can all be null,
       * also for a user who has a row.
       */
      users: {
        Row: {
          avatar_url: string | null
          bio: string | null
          full_name: string | null
          job_title: string | null
          onboard: boolean
          phone_number: string | null
          status: string | null
          stripe_enabled: boolean
          /**
           * Null, false and true are all possible, while `stripe_enabled` is never null. The
           * columns that follow hold the session, the status and the error of the identity check;
           * each can be null on its own, so an error from one attempt may stand next to a changed
           * status unless the update clears it.
           */
          stripe_identity: boolean | null
          stripe_identity_error_code: string | null
          stripe_identity_error_reason: string | null
          stripe_identity_session_id: string | null
          stripe_identity_status: string | null
          stripe_identity_updated_at: string | null
          theme_id: number | null
          tutorial: boolean
          user_id: string
          username: string | null
        }
        Insert: {
          avatar_url?: string | null
          bio?: string | null
          full_name?: string | null
          job_title?: string | null
          onboard?: boolean
          phone_number?: string | null
          status?: string | null
          stripe_enabled?: boolean
          stripe_identity?: boolean | null
          stripe_identity_error_code?: string | null
          stripe_identity_error_reason?: string | null
          stripe_identity_session_id?: string | null
          stripe_identity_status?: string | null
          stripe_identity_updated_at?: string | null
          theme_id?: number | null
          tutorial?: boolean
          user_id: string
          username?: string | null
        }
        Update: {
          avatar_url?: string | null
          bio?: string | null
          full_name?: string | null
          job_title?: string | null
          onboard?: boolean
          phone_number?: string | null
          status?: string | null
          stripe_enabled?: boolean
          stripe_identity?: boolean | null
          stripe_identity_error_code?: string | null
          stripe_identity_error_reason?: string | null
          stripe_identity_session_id?: string | null
          stripe_identity_status?: string | null
          stripe_identity_updated_at?: string | null
          theme_id?: number | null
          tutorial?: boolean
          user_id?: string
          username?: string | null
        }
        Relationships: []
      }
      /**
       * A user can have any number of these. Each is a span between two strings, with no separate
       * date column as in `appointments`, so the start and end can't be compared with an
       * appointment's times until that one's date is added.
       */
      vacation_hours: {
        Row: {
          draft_key: string | null
          end_time: string
          id: number
          reason: string
          start_time: string
          user_id: string
        }
        Insert: {
          draft_key?: string | null
          end_time: string
          id?: number
          reason?: string
          start_time: string
          user_id: string
        }
        Update: {
          draft_key?: string | null
          end_time?: string
          id?: number
          reason?: string
          start_time?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "vacation_hours_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
    }
    /**
     * A mapped type over `never` has no keys, so this is an empty object. `Tables` below joins it
     * with the real tables, and as long as it is empty that adds no names.
     */
    Views: {
      [_ in never]: never
    }
    /**
     * Arguments are matched by name, not by position, so each `p_` name must be spelled as it is
     * in the database. An optional one has a default there and can be left out. A result that ends
     * in `[]` comes as an array even when one row is expected.
     */
    Functions: {
      /**
       * All five arguments are strings and none accepts null, so a missing e-mail address or note
       * goes in as an empty string, as the import test does. The answer is an array; its first
       * element says which client it is and whether the client is new, which lets the caller tell
       * an addition from a match.
       */
      add_client: {
        Args: {
          p_draft_key: string
          p_email: string
          p_full_name: string
          p_notes: string
          p_phone_number: string
        }
        Returns: {
          client_id: number
          is_new: boolean
        }[]
      }
      /**
       * Makes `add_on` available as a field on a row of `appointment_add_ons`. The argument is the
       * whole row, not an id, because the database passes it in when a select asks for the field.
       */
      add_on: {
        Args: { line: Database["api"]["Tables"]["appointment_add_ons"]["Row"] }
        Returns: {
          active: boolean
          created_at: string
          description: string | null
          duration_minutes: number
          id: string
          max_quantity: number | null
          name: string
          order_number: number | null
          price_cents: number
          updated_at: string
          user_id: string
        }
        /**
         * Links the two tables as a foreign key would. The function is declared as returning a
         * set, but `isOneToOne` says that it holds at most one row, so the embedded value is an
         * object or null and not an array.
         */
        SetofOptions: {
          from: "appointment_add_ons"
          to: "add_ons"
          isOneToOne: true
          isSetofReturn: true
        }
      }
      /**
       * Books the appointment with its services or package and its add-ons in one call.
       * `p_service_ids` and `p_package_id` are both optional, so the compiler accepts a booking
       * that has neither. `p_add_ons` is JSON, and a misspelled key in it isn't noticed before the
       * server reads it.
       */
      book_appointment: {
        Args: {
          p_add_ons?: Json
          p_client: number
          p_date: string
          p_draft_key?: string
          p_end_time: string
          p_notes?: string
          p_package_id?: number
          p_price: number
          p_service_ids?: number[]
          p_start_time: string
        }
        Returns: {
          appointment_id: number
          change_count: number
          client: number
          confirmed: boolean
          created_at: string
          date: string
          draft_key: string | null
          due_notice: Json | null
          end_time: string
          has_user_read: boolean
          notes: string | null
          paid: boolean
          price: number
          start_time: string
          status: string
          status_step: string | null
          type: string
          user_id: string
        }
        /**
         * The function returns one row of `appointments`, not a set, so the result is an object
         * without `[0]`. Because the row is of a known table, a select can be chained to the call
         * to embed what `Relationships` lists for appointments.
         */
        SetofOptions: {
          from: "*"
          to: "appointments"
          isOneToOne: true
          isSetofReturn: false
        }
      }
      /**
       * The reason is required and the notice optional. The result is a bare number, not the
       * appointment, so a caller that shows the appointment has to read it again or change its own
       * copy.
       */
      cancel_appointment: {
        Args: { p_appointment_id: number; p_notice?: Json; p_reason: string }
        Returns: number
      }
      /**
       * Only the id is required; what is left out takes the function's default. `p_fields` is
       * JSON, so unlike the table's `Update` type it doesn't check column names: `{ strat_time:
       * '10:00' }` would compile. The result is the appointment after the change, which saves a
       * second read.
       */
      change_booking: {
        Args: {
          p_add_ons?: Json
          p_appointment_id: number
          p_fields?: Json
          p_package_id?: number
          p_service_ids?: number[]
        }
        Returns: {
          appointment_id: number
          change_count: number
          client: number
          confirmed: boolean
          created_at: string
          date: string
          draft_key: string | null
          due_notice: Json | null
          end_time: string
          has_user_read: boolean
          notes: string | null
          paid: boolean
          price: number
          start_time: string
          status: string
          status_step: string | null
          type: string
          user_id: string
        }
        SetofOptions: {
          from: "*"
          to: "appointments"
          isOneToOne: true
          isSetofReturn: false
        }
      }
      /**
       * A false result isn't an error: the request succeeded, `error` is null and `throwOnError`
       * doesn't throw. The caller has to look at the value itself.
       */
      decline_request: { Args: { p_appointment_id: number }; Returns: boolean }
      /**
       * Whether the questions go too has no default, so each caller has to decide it. There is no
       * result to read; success shows only in the absence of an error.
       */
      delete_form: {
        Args: { p_form_id: string; p_with_questions: boolean }
        Returns: undefined
      }
      /**
       * Returns one row per client in pages. The offset counts rows, not pages: with a limit of 20
       * the third page starts at offset 40. The time zone is an argument because the borders of a
       * week or month depend on it.
       */
      fetch_beautician_analytics_v1: {
        Args: {
          p_limit?: number
          p_offset?: number
          p_tz?: string
          p_user_id: string
        }
        Returns: {
          avg_tip: number
          client_id: number
          client_name: string
          last_visit: string
          month_bookings: number
          tip_frequency: number
          tip_trend: string
          total_bookings: number
          total_spent: number
          week_bookings: number
        }[]
      }
      /**
       * The result is plain `Json`, so its fields have to be checked or cast by the caller, and a
       * change on the server raises no type error here. There is an offset but no limit, so the
       * size of a page is up to the server.
       */
      fetch_beautician_appointments_history_v1: {
        Args: {
          p_appointment_id?: number
          p_offset?: number
          p_user_id: string
        }
        Returns: Json
      }
      /**
       * Both dates are optional, in contrast to `fetch_beautician_revenue_insights_v1` below,
       * which requires them as well as the time zone. The result is paged like the analytics
       * above. `paid` and `payment_state` come separately, so a label can be more precise than the
       * boolean.
       */
      fetch_beautician_booking_analytics_v1: {
        Args: {
          p_date_from?: string
          p_date_to?: string
          p_limit?: number
          p_offset?: number
          p_user_id: string
        }
        Returns: {
          appointment_date: string
          appointment_id: number
          client_id: number
          client_name: string
          created_at: string
          end_time: string
          paid: boolean
          payment_state: string
          price: number
          start_time: string
          status: string
        }[]
      }
      fetch_beautician_revenue_insights_v1: {
        Args: {
          p_date_from: string
          p_date_to: string
          p_tz: string
          p_user_id: string
        }
        Returns: Json
      }
      /**
       * Just the user is required; each further argument narrows the result. Leave a filter out to
       * switch it off, since its type doesn't accept null.
       */
      fetch_notification_delivery_logs_v1: {
        Args: {
          p_appointment_id?: number
          p_channel?: string
          p_limit?: number
          p_notification_type?: string
          p_offset?: number
          p_status?: string
          p_user_id: string
        }
        Returns: {
          appointment_id: number | null
          channel: string
          created_at: string
          error_message: string | null
          has_user_read: boolean
          id: string
          metadata: Json | null
          notification_type: string | null
          provider_id: string | null
          recipient: string | null
          status: string | null
          subject: string | null
          user_id: string
        }[]
        /**
         * Here the set can hold many rows of one table, so the result is an array of complete log
         * rows. The star means that the function belongs to no particular table and is called by
         * itself, not embedded in a select.
         */
        SetofOptions: {
          from: "*"
          to: "notification_delivery_logs"
          isOneToOne: false
          isSetofReturn: true
        }
      }
      /**
       * Takes many ids in one call instead of one call for each. The result is a bare list of
       * numbers, and its type promises neither the length nor the order of the input, so look ids
       * up in it with a set and not by position.
       */
      find_closed_requests: {
        Args: { p_appointment_ids: number[] }
        Returns: number[]
      }
      /**
       * The phone number is required and can't be null, so someone without one doesn't fit this
       * call; `import_clients` does take such contacts. A number is compared in the form in which
       * it is sent, so bring it into the app's usual form first.
       */
      find_or_create_client: {
        Args: { p_phone_number: string }
        Returns: number
      }
      /**
       * `p_today` and `p_tz` are optional, but the day it is depends on the time zone: at 23:30 in
       * New York it is already the next day in UTC. Pass both when the result has to agree with
       * the calendar on the phone. Actual and projected figures are separate columns in an array.
       */
      get_monthly_analytics_v2: {
        Args: { p_today?: string; p_tz?: string; p_user_id: string }
        Returns: {
          actual_profit: number
          appointment_count_actual: number
          appointment_count_projected: number
          projected_profit: number
        }[]
      }
      /**
       * Takes the same arguments as the monthly function but returns more: cancellations and tips
       * have no counterpart there. A view that shows both periods has to cope with these figures
       * being absent for the month.
       */
      get_weekly_analytics: {
        Args: { p_today?: string; p_tz?: string; p_user_id: string }
        Returns: {
          actual_profit: number
          appointment_count_actual: number
          appointment_count_projected: number
          cancelled_amount: number
          cancelled_count: number
          projected_profit: number
          total_tips: number
        }[]
      }
      /**
       * The import relies on an answer with one client id per contact, in the order sent, because
       * it reads `clientIds[place]`. A contact who matches an earlier one gets the same id: four
       * contacts with the ids 5, 6, 7 and 6 count as three added and one skipped. The contacts are
       * JSON, so their keys `full_name`, `phone_number` and `email` aren't checked by the
       * compiler.
       */
      import_clients: { Args: { p_contacts: Json }; Returns: number[] }
      /**
       * The answer holds for the moment of the call. Someone else can take the name before it is
       * saved, so saving still has to handle a refusal.
       */
      is_username_available: { Args: { p_username: string }; Returns: boolean }
      /**
       * Gives the columns of `news_items` plus `is_new`, and takes no user id. The columns show no
       * null here, although several of the same names are nullable in the table: Postgres doesn't
       * state for a function's result whether a column can be null. Treat texts and dates as
       * possibly absent, as the table does.
       */
      list_news_feed_for_user: {
        Args: { p_limit?: number; p_offset?: number }
        Returns: {
          accent_hex: string
          body: string
          category: string
          created_at: string
          cta_label: string
          cta_route: string
          ends_at: string
          id: number
          image_url: string
          is_new: boolean
          is_published: boolean
          priority: number
          published_at: string
          starts_at: string
          subtitle: string
          summary: string
          title: string
        }[]
      }
      /**
       * `Record<PropertyKey, never>` means no arguments: any key would need a value of type
       * `never`, which can't be supplied. The result is the number itself, not a row that contains
       * it.
       */
      news_feed_unread_count: {
        Args: Record<PropertyKey, never>
        Returns: number
      }
      /**
       * The two ids have different types, so they can't be swapped by accident. The result is a
       * number, and 0 is a valid answer without an error.
       */
      refund_membership_credits_for_appointment: {
        Args: { p_appointment_id: number; p_user_id: string }
        Returns: number
      }
      /**
       * The appointment is optional, since a report is about a client and may have no appointment.
       * The note is required here, although the table gives it a default, so send an empty string
       * when there is none. The reporter isn't an argument.
       */
      report_client: {
        Args: {
          p_appointment_id?: number
          p_client_id: number
          p_draft_key: string
          p_note: string
          p_reason: string
        }
        Returns: undefined
      }
      /**
       * Without `p_add_on_id` there is no existing add-on to name, so the same function serves for
       * adding and changing. The services come as two lists of numbers, those to offer the add-on
       * with and those to withdraw it from, so the caller has to work out the difference from the
       * earlier choice: from 1, 2 to 2, 3 means offering with 3 and withdrawing from 1.
       */
      save_add_on: {
        Args: {
          p_add_on_id?: string
          p_fields: Json
          p_offer_with?: number[]
          p_withdraw_from?: number[]
        }
        Returns: {
          active: boolean
          created_at: string
          description: string | null
          duration_minutes: number
          id: string
          max_quantity: number | null
          name: string
          order_number: number | null
          price_cents: number
          updated_at: string
          user_id: string
        }
        SetofOptions: {
          from: "*"
          to: "add_ons"
          isOneToOne: true
          isSetofReturn: false
        }
      }
      /**
       * Takes the text the caller started from as well as the new one, which lets the server
       * notice that the stored notes have changed in between. `p_before` must therefore be the
       * text as it was loaded, not the current state of the input field. Show the notes that come
       * back, as they needn't equal those sent, and expect an array.
       */
      save_appointment_notes: {
        Args: { p_appointment_id: number; p_before: string; p_notes: string }
        Returns: {
          notes: string
        }[]
      }
      /**
       * All days go in one call, as JSON whose shape the compiler doesn't check. Nothing comes
       * back, so ids of the saved rows have to be read from `business_hours` afterwards.
       */
      save_business_hours: { Args: { p_days: Json }; Returns: undefined }
      /**
       * Works with the same pair of texts as `save_appointment_notes`. The argument is called
       * `p_client`, like the column in `client_beautician`, and not `p_client_id` as in
       * `report_client`.
       */
      save_client_notes: {
        Args: { p_before: string; p_client: number; p_notes: string }
        Returns: {
          notes: string
        }[]
      }
      /**
       * The added and removed ids are strings, as the ids of questions are, while
       * `save_membership` takes numbers. Both lists can be left out when just the fields change.
       * The result is the saved form, including an id that a new form didn't have before.
       */
      save_form: {
        Args: {
          p_added_ids?: string[]
          p_fields: Json
          p_form_id?: string
          p_removed_ids?: string[]
        }
        Returns: {
          description: string | null
          form_id: string
          is_active: boolean
          name: string
          order_number: number
          service_ids: NonNullable<Json>
          user_id: string
        }
        SetofOptions: {
          from: "*"
          to: "forms"
          isOneToOne: true
          isSetofReturn: false
        }
      }
      /**
       * `p_added_ids` is required even when nothing is added, so pass an empty array then;
       * `p_removed_ids` may be left out. The membership's id is optional and is a string, while
       * the ids in the lists are numbers.
       */
      save_membership: {
        Args: {
          p_added_ids: number[]
          p_fields: Json
          p_membership_id?: string
          p_removed_ids?: number[]
        }
        Returns: {
          active: boolean
          created_at: string
          credits_per_cycle: number
          description: string | null
          interval: string
          interval_count: number
          membership_id: string
          name: string
          order_number: number | null
          price: number
          terms_members_know: Json | null
          user_id: string
        }
        SetofOptions: {
          from: "*"
          to: "subscription_memberships"
          isOneToOne: true
          isSetofReturn: false
        }
      }
      /**
       * Takes one list of service ids, not separate lists of added and removed ones, and it is
       * required on each call. The result is a number and not the saved row, unlike in
       * `save_add_on`.
       */
      save_package: {
        Args: { p_fields: Json; p_package_id?: number; p_service_ids: number[] }
        Returns: number
      }
      /**
       * The ids are strings because add-ons have string ids; the number of a service or package
       * has to be converted, so 12 becomes `'12'`. The ids and their numbers travel in two arrays,
       * `['12', '7']` with `[1, 2]` for instance. The types don't make the arrays equally long, so
       * build both from the same list.
       */
      set_menu_order: {
        Args: { p_ids: string[]; p_kind: string; p_numbers: number[] }
        Returns: undefined
      }
      /**
       * Requires the version and platform, and returns nothing. A count of unread news that is
       * already on the screen doesn't change through this call and has to be fetched again.
       */
      track_news_view_and_read: {
        Args: {
          p_app_version: string
          p_news_item_id: number
          p_platform: string
        }
        Returns: undefined
      }
    }
    /**
     * Empty, so each status, kind and type in the tables above is a plain string. Once the
     * database gets an enum its values appear here, and the columns that use it become unions the
     * compiler can check.
     */
    Enums: {
      [_ in never]: never
    }
    /**
     * Also without keys, so `CompositeTypes` below has no name to accept for this schema. The key
     * has to stay all the same, because that helper looks it up.
     */
    CompositeTypes: {
      [_ in never]: never
    }
  }
}

/**
 * Takes out a key that holds settings for the client library and isn't a schema, so that it can't
 * be offered as a schema name. `Omit` accepts a key that doesn't exist, so the result here is
 * simply `Database` with its `api`.
 */
type DatabaseWithoutInternals = Omit<Database, "__InternalSupabase">

/**
 * `Extract` yields `"api"` as long as `Database` has that key and `never` otherwise. The helpers
 * use this as the schema when they are given a bare name, so renaming the schema means changing it
 * here, in `Database` and in `Constants`.
 */
type DefaultSchema = DatabaseWithoutInternals[Extract<keyof Database, "api">]

/**
 * Gives the type of a row as it is read. `Tables<'links'>` looks in the default schema, and
 * `Tables<{ schema: 'api' }, 'links'>` names the schema and leads to the same type. A union of
 * names gives a union of rows, because the condition is applied to each name in turn.
 */
export type Tables<
  DefaultSchemaTableNameOrOptions extends
    | keyof (DefaultSchema["Tables"] & DefaultSchema["Views"])
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    /**
     * The second parameter takes table names only when the first is an object with a schema. With
     * a bare name it is `never`, which is also its default, so `Tables<'links', 'forms'>` is
     * rejected instead of the second name being ignored.
     */
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof (DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"] &
        DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Views"])
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends {
  /**
   * The form with a schema is tried first, since a string has no `schema` and falls through to the
   * lookup by name.
   */
  schema: keyof DatabaseWithoutInternals
}
  ? (DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"] &
      DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Views"])[TableName] extends {
      /**
       * Picks the `Row` out of the entry. Views are joined in because they can be read too; an
       * entry without `Row` ends in `never`.
       */
      Row: infer R
    }
    ? R
    : never
  : DefaultSchemaTableNameOrOptions extends keyof (DefaultSchema["Tables"] &
        DefaultSchema["Views"])
    ? (DefaultSchema["Tables"] &
        DefaultSchema["Views"])[DefaultSchemaTableNameOrOptions] extends {
        Row: infer R
      }
      ? R
      : never
    : never

/**
 * The shape for an insert, found in the same two steps as in `Tables` but without the views.
 * `TablesInsert<'client_lookups'>` is `{ client_id: number; created_at?: string; user_id: string
 * }`, so a forgotten client or user is an error while the time can be left out.
 */
export type TablesInsert<
  DefaultSchemaTableNameOrOptions extends
    | keyof DefaultSchema["Tables"]
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"]
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"][TableName] extends {
      /**
       * `Insert` is taken as it stands, with its optional marks. Building this type from `Row`
       * instead would lose the information about which columns have defaults.
       */
      Insert: infer I
    }
    ? I
    : never
  : DefaultSchemaTableNameOrOptions extends keyof DefaultSchema["Tables"]
    ? DefaultSchema["Tables"][DefaultSchemaTableNameOrOptions] extends {
        Insert: infer I
      }
      ? I
      : never
    : never

/**
 * The shape for a change, in which each column is optional. `TablesUpdate<'students'>` accepts `{
 * school_name: null }` and also `{}`, so the type doesn't tell whether there is anything to save.
 * It has no part in choosing the rows; that is up to the filter on the query.
 */
export type TablesUpdate<
  DefaultSchemaTableNameOrOptions extends
    | keyof DefaultSchema["Tables"]
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"]
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"][TableName] extends {
      Update: infer U
    }
    ? U
    : never
  : DefaultSchemaTableNameOrOptions extends keyof DefaultSchema["Tables"]
    ? DefaultSchema["Tables"][DefaultSchemaTableNameOrOptions] extends {
        Update: infer U
      }
      ? U
      : never
    : never

/**
 * Looks up an enum by name or by schema and name. `keyof` an empty object is `never`, so at
 * present no bare name is accepted. Unlike the table helpers it returns the entry directly, as an
 * enum has no separate shapes for reading and writing.
 */
export type Enums<
  DefaultSchemaEnumNameOrOptions extends
    | keyof DefaultSchema["Enums"]
    | { schema: keyof DatabaseWithoutInternals },
  EnumName extends (DefaultSchemaEnumNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaEnumNameOrOptions["schema"]]["Enums"]
    : never) = never,
> = DefaultSchemaEnumNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[DefaultSchemaEnumNameOrOptions["schema"]]["Enums"][EnumName]
  : DefaultSchemaEnumNameOrOptions extends keyof DefaultSchema["Enums"]
    ? DefaultSchema["Enums"][DefaultSchemaEnumNameOrOptions]
    : never

/**
 * Follows the same pattern as `Enums` for composite types. Its parameters differ in name alone,
 * and with no composite types in the schema it accepts no bare name either.
 */
export type CompositeTypes<
  PublicCompositeTypeNameOrOptions extends
    | keyof DefaultSchema["CompositeTypes"]
    | { schema: keyof DatabaseWithoutInternals },
  CompositeTypeName extends (PublicCompositeTypeNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[PublicCompositeTypeNameOrOptions["schema"]]["CompositeTypes"]
    : never) = never,
> = PublicCompositeTypeNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[PublicCompositeTypeNameOrOptions["schema"]]["CompositeTypes"][CompositeTypeName]
  : PublicCompositeTypeNameOrOptions extends keyof DefaultSchema["CompositeTypes"]
    ? DefaultSchema["CompositeTypes"][PublicCompositeTypeNameOrOptions]
    : never

/**
 * The one value that remains at run time, meant for lists of enum values that a type can't supply,
 * for example to fill a menu. It is empty just as `Enums` is. `as const` keeps the exact literals
 * and makes it read-only to the compiler, though it doesn't freeze the object. A new enum has to
 * be entered both here and in `Database`.
 */
export const Constants = {
  api: {
    Enums: {},
  },
} as const
