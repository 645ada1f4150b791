namespace Pelloria.Game;

/// <summary>The map tells players that their data will be erased: they can still take that wish back.</summary>
public partial class MapScreen
{
    public void OpenErasureNoticeScreen() => CallLater(nameof(RemindOfErasure), 0.5f);

    public void RemindOfErasure()
    {
        if (ErasureRequest.IsPending)
            MapController.RemindOfErasure();
    }

    /// <summary>
    /// For an erasure that was asked for on another device. Nobody calls it: <see cref="ErasureWatch.FollowList"/>
    /// looks for that, too.
    /// </summary>
    public void OpenErasureWindow()
    {
        const string window = "GDPR_DeleteData";
        if (ErasureElsewhere.IsRequested && Stack.PeekScreenName() != window)
            Stack.OpenScreen(window);
    }
}
