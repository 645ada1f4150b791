namespace Pelloria.Game;

/// <summary>Behind the last episode: tells that more will come, and leads back when it closes.</summary>
public sealed class ComingSoon : MapNotice
{
    /// <summary>The episode to go back to; -1 for the last one.</summary>
    public int CurrentEpisodeNumber = -1;

    protected override void OnEnable()
    {
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.EnableNavigationbutton();
    }

    protected override void OnDisable()
    {
        if (EpisodeScreenManager.instance == null || !StackManager.HasInstance) return;
        EpisodeScreenManager.instance.EpisodeData._currentEpisodeNumber =
            CurrentEpisodeNumber == -1 ? UserProfile.instance.InGameEpisodes : CurrentEpisodeNumber;
        EpisodeScreenManager.instance.EnableNavigationbutton();
    }
}
