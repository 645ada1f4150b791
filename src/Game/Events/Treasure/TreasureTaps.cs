using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens when the player taps a treasure on the map. Until the last level before it is won, a window shows what
/// it holds. Then the treasure opens; once it has been taken, taps do nothing.
/// </summary>
internal static class TreasureTaps
{
    /// <param name="episode">The one at whose end the treasure stands.</param>
    internal static void OnTreasureTapped(Button button, int episode)
    {
        if (UserProfile.PlayedEventName.Length > 0)
        {
            OnSeasonTreasureTapped(button, episode);
            return;
        }

        // A tap on an earlier treasure, which mostly does nothing any more, doesn't hold up the next tap.
        if (episode >= ReachedEpisodes.Newest)
            InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        if (ReachedEpisodes.IsWon(episode))
            OpenUnlessTaken(episode);
        else
            ShowLocked(button, episode);
    }

    /// <summary>
    /// Opens the window of a won treasure, in which the player claims it. It also celebrates the next episode, if the
    /// player's newest level lies in that and is not the last of the game.
    /// </summary>
    internal static void OpenUnlessTaken(int episode)
    {
        if (EpisodeRewards.IsTaken(episode))
            return;
        var next = episode + 1;
        var isAtLastLevel = UserProfile.LastUnlockedLevel == UserProfile.TotalLevels;
        var isNextNew = next == ReachedEpisodes.Newest && !isAtLastLevel;
        EpisodeTreasureWindow.OpenWith(TreasureContent.ForEpisode(episode), nextEpisode: isNextNew ? next : null);
    }

    private static void OnSeasonTreasureTapped(Button button, int episode)
    {
        if (!IsSeasonWon)
            ShowLocked(button, episode);
        else if (Settings.GetInt(EpisodeRewards.SeasonTakenKey) <= 0)
            EpisodeTreasureWindow.OpenWith(TreasureContent.ForSeason());
    }

    private static bool IsSeasonWon =>
        EventLevels.LastUnlocked == EventLevels.Count
        && EventLevels.Records.Find(one => one.LevelNo == EventLevels.Count) is { LevelScore: >= 1 };

    private static void ShowLocked(Button button, int episode)
    {
        GameUIController.Instance.OnButtonTap(button);
        LockedTreasureWindow.Open(episode);
    }
}
