using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reminds players on the map that their data will be erased, as long as they have not taken that wish back.
/// </summary>
public sealed class ErasureOnMap : Component
{
    private const float ReminderDelay = 0.5f;

    /// <summary>Has every map ask for the reminder whenever the player returns to it.</summary>
    internal static News Reminder => new(() => ErasureRequest.IsPending, QueueReminder) { IsToldOnEveryMap = true };

    internal static void QueueReminder() => MapQueue.Enqueue(nameof(ErasureNotice), PopupPriority.Urgent);

    /// <summary>
    /// The map has been loaded, or the player has closed the window for the erasure without taking the wish back.
    /// </summary>
    internal void RemindSoon() => CallLater(nameof(RemindIfPending), ReminderDelay);

    public void RemindIfPending()
    {
        if (ErasureRequest.IsPending)
            QueueReminder();
    }
}
