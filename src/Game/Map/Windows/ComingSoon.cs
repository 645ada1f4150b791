namespace Pelloria.Game;

/// <summary>
/// Tells the player who has won the last level, or turns the map beyond the last episode, that more levels will come.
/// Then the map goes on with an episode that exists.
/// </summary>
public sealed class ComingSoon : MapNotice
{
    /// <summary>
    /// The episode from which the player has turned the map; null if the window has opened by itself. Then the map goes
    /// on with the last one.
    /// </summary>
    private int? episodeBefore;

    internal static void Open(int episodeBefore)
    {
        if (ScreenStack.Instance.OpenScreen(nameof(ComingSoon)) is { } window)
            window.Require<ComingSoon>().episodeBefore = episodeBefore;
    }

    protected override void OnEnable()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.Paging.ShowButtons(isPastLastEpisode: true);
    }

    protected override void OnDisable()
    {
        if (MapController.Instance == null || MapScreen.Instance == null || !ScreenStack.HasInstance)
            return;
        MapController.Instance.State.ShowEpisode(episodeBefore ?? UserProfile.Instance.Episodes.LastNumber);
        MapScreen.Instance.Paging.ShowButtons(isPastLastEpisode: false);
    }
}
