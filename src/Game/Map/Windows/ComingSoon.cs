namespace Pelloria.Game;

/// <summary>Behind the last episode: tells that more will come, and leads back when it closes.</summary>
public sealed class ComingSoon : MapNotice
{
    /// <summary>The episode that the map shows again afterwards; none: the last one.</summary>
    private int? episodeBefore;

    public static void Open(int episodeBefore)
    {
        var window = ScreenStack.Instance.OpenScreen(nameof(ComingSoon));
        if (window != null && window.Get<ComingSoon>() is { } opened) opened.episodeBefore = episodeBefore;
    }

    protected override void OnEnable()
    {
        if (MapController.Instance != null) MapController.Instance.ShowPagingButtons();
    }

    protected override void OnDisable()
    {
        if (MapController.Instance == null || !ScreenStack.HasInstance) return;
        MapController.Instance.State.ShowEpisode(episodeBefore ?? UserProfile.Instance.EpisodeCount);
        MapController.Instance.ShowPagingButtons();
    }
}
