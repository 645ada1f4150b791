namespace Pelloria.Game;

/// <summary>
/// Tells the player who has won the last level, or turns the map beyond the last episode, that more levels will come.
/// When it closes the map goes on with an episode that exists.
/// </summary>
public sealed class ComingSoon : MapNotice
{
    /// <summary>
    /// The episode that was shown when the player turned the map; null, the last one, if the window has opened by
    /// itself.
    /// </summary>
    private int? episodeBefore;

    public static void Open(int episodeBefore)
    {
        var window = ScreenStack.Instance.OpenScreen(nameof(ComingSoon));
        if (window != null && window.Get<ComingSoon>() is { } opened)
            opened.episodeBefore = episodeBefore;
    }

    protected override void OnEnable()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.Paging.ShowButtons(isBehindLastEpisode: true);
    }

    protected override void OnDisable()
    {
        if (MapController.Instance == null || MapScreen.Instance == null || !ScreenStack.HasInstance)
            return;
        MapController.Instance.State.ShowEpisode(episodeBefore ?? UserProfile.Instance.Episodes.Count);
        MapScreen.Instance.Paging.ShowButtons(isBehindLastEpisode: false);
    }
}
