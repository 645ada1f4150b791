namespace Pelloria.Game;

/// <summary>The map tells players that their data will be erased: they can still take that wish back.</summary>
public partial class MapScreen
{
    private const float ReminderDelay = 0.5f;

    private const string ErasureElsewhereWindow = "GDPR_DeleteData";

    public void OpenErasureNoticeScreen() => CallLater(nameof(RemindOfErasure), ReminderDelay);

    public void RemindOfErasure()
    {
        if (ErasureRequest.IsPending)
            MapController.RemindOfErasure();
    }

    /// <summary>
    /// Tells of an erasure that was asked for on another device, in the window <see cref="ErasureElsewhereNotice"/>.
    /// The game itself does not use that window at present: <see cref="ErasureWatch.FollowList"/> finds such wishes,
    /// too, and then <see cref="RemindOfErasure"/> tells of them like of the player's own.
    /// </summary>
    public void OpenErasureWindow()
    {
        if (ErasureElsewhere.IsRequested && Stack.PeekScreenName() != ErasureElsewhereWindow)
            Stack.OpenScreen(ErasureElsewhereWindow);
    }
}
