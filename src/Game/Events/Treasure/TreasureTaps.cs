using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens when the player taps a treasure on the map. Once the last level before it is won, its reward is given,
/// but only once. Until then a window shows what it holds.
/// </summary>
internal static class TreasureTaps
{
    /// <param name="episode">The one at whose end the treasure stands.</param>
    internal static void Open(Button button, int episode)
    {
        if (UserProfile.PlayedEventName.Length > 0)
        {
            OpenInEvent(button, episode);
            return;
        }

        if (episode >= ReachedEpisodes.Newest)
            InputController.Instance.DisableInputFor(0.5f);
        if (ReachedEpisodes.IsWon(episode))
            Give(episode);
        else
            ShowLocked(button, episode);
    }

    /// <summary>
    /// Opens the window of a won treasure. It also celebrates the next episode, if the player has just come there.
    /// </summary>
    internal static void Give(int episode)
    {
        if (!EpisodeRewards.IsTaken(episode))
            EpisodeTreasureWindow.Open(episode, celebratesNext: episode + 1 == ReachedEpisodes.Newest);
    }

    private static void OpenInEvent(Button button, int episode)
    {
        if (!IsLastLevelWon)
            ShowLocked(button, episode);
        else if (Settings.GetInt(EpisodeRewards.SeasonTakenKey) <= 0)
            EpisodeTreasureWindow.OpenOfSeason();
    }

    private static bool IsLastLevelWon =>
        EventLevels.LastUnlocked == EventLevels.Count
        && EventLevels.Records.Find(one => one.LevelNo == EventLevels.Count) is { LevelScore: >= 1 };

    private static void ShowLocked(Button button, int episode)
    {
        GameUIController.Instance.OnButtonTap(button);
        LockedTreasureWindow.Open(episode);
    }
}
