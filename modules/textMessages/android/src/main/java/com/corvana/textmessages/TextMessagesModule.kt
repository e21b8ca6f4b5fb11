package com.corvana.textmessages

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import androidx.core.content.ContextCompat
import androidx.core.content.IntentCompat
import com.google.android.gms.auth.api.phone.SmsRetriever
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val MESSAGE = "onMessage"
private const val QUESTION = 6061

/**
 * Tells of text messages with a code, for as long as somebody listens. The system asks the user about each one, so the app
 * needs no permission to read messages.
 */
class TextMessagesModule : Module() {
  private var receiver: BroadcastReceiver? = null

  override fun definition() = ModuleDefinition {
    Name("TextMessages")
    Events(MESSAGE)
    OnStartObserving { start() }
    OnStopObserving { stop() }
    OnDestroy { stop() }

    OnActivityResult { _, (requestCode, _, answer) ->
      if (requestCode == QUESTION) {
        // Who declines gives none.
        val text = answer?.getStringExtra(SmsRetriever.EXTRA_SMS_MESSAGE)
        if (text != null) sendEvent(MESSAGE, mapOf("text" to text))
        waitForMessage()
      }
    }
  }

  private fun start() {
    val context = appContext.reactContext ?: return
    val listening = object : BroadcastReceiver() {
      override fun onReceive(context: Context, intent: Intent) = ask(intent)
    }
    ContextCompat.registerReceiver(
      context,
      listening,
      IntentFilter(SmsRetriever.SMS_RETRIEVED_ACTION),
      SmsRetriever.SEND_PERMISSION,
      null,
      ContextCompat.RECEIVER_EXPORTED
    )
    receiver = listening
    waitForMessage()
  }

  private fun stop() {
    receiver?.let { appContext.reactContext?.unregisterReceiver(it) }
    receiver = null
  }

  /** The system waits for one message, and for five minutes at most. */
  private fun waitForMessage() {
    val context = appContext.reactContext ?: return
    if (receiver != null) SmsRetriever.getClient(context).startSmsUserConsent(null)
  }

  private fun ask(arrival: Intent) {
    val question =
      IntentCompat.getParcelableExtra(arrival, SmsRetriever.EXTRA_CONSENT_INTENT, Intent::class.java)
    val activity = appContext.currentActivity
    if (question != null && activity != null) activity.startActivityForResult(question, QUESTION)
    else waitForMessage()
  }
}
