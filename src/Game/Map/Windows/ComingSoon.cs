namespace Pelloria.Game;

/// <summary>Behind the last episode: tells that more will come, and leads back when it closes.</summary>
public sealed class ComingSoon : MapNotice
{
    /// <summary>The episode to go back to; -1 for the last one.</summary>
    public int CurrentEpisodeNumber = -1;

    protected override void OnEnable()
    {
        if (MapController.Instance != null) MapController.Instance.ShowPagingButtons();
    }

    protected override void OnDisable()
    {
        if (MapController.Instance == null || !ScreenStack.HasInstance) return;
        MapController.Instance.State.ShowEpisode(CurrentEpisodeNumber == -1 ? UserProfile.Instance.EpisodeCount : CurrentEpisodeNumber);
        MapController.Instance.ShowPagingButtons();
    }
}
