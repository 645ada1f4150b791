using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a won level of the road or of a season. The player has been given everything before it opens: this
/// window only shows what was new, and leads on.
/// </summary>
public sealed partial class LevelComplete : WonWindow, IWindow
{
    /// <summary>Seconds from the opening until the player may be asked to log in.</summary>
    private const float PromptDelay = 3;

    /// <summary>
    /// The level of this result. <see cref="UserProfile.CurrentLevel"/> is already the next one when the player has
    /// tapped "Next".
    /// </summary>
    private int wonLevel;

    private static bool HasUnlockedLevel => Win is { UnlocksLevel: true };

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    private static int LastLevel => IsEvent ? EventLevels.Count : UserProfile.TotalLevels;

    /// <summary>
    /// The player has tapped one of the buttons that lead on. Nothing may open over this window any more.
    /// </summary>
    private bool IsLeaving => Return.OpensLevelWindow || Return.WalksOn;

    protected override void OnEnable()
    {
        ClipTurns.CountLevelEnd();
        wonLevel = UserProfile.CurrentLevel;
        Analytics.Instance.LogScreen("level_complete");
        ReadPrompts();
        if (Object.Get<ShareOffer>() is { } share)
            share.Prepare(ShareCard);
        Return = ReturnAfterWin();
        NoteEndOfRoad();
        ShowResult();
        ShowButtons();
        PlanReview();
        CallLater(nameof(PromptLogin), PromptDelay);
    }

    protected override void OnDisable() => EndShow();

    /// <summary>Before the map appears, an advertising clip may be shown.</summary>
    void IWindow.OnClosed()
    {
        if (Object.GetSoundSource() is { } music)
            music.Stop();
        ShowAdBetweenLevels();
    }

    /// <summary>What the map has to show about the win.</summary>
    private static MapReturn ReturnAfterWin()
    {
        var level = UserProfile.CurrentLevel;
        return new MapReturn
        {
            Win = Win,
            UnlocksLevel = HasUnlockedLevel,
            Episode = HasUnlockedLevel && !IsEvent ? NewEpisode(level) : 0,
            ShowsLeagueList = LeagueManager.Instance.ListNews.IsDueAfterLevel,
            IsGameWon = !IsEvent && level >= LastLevel,
        };
    }

    /// <summary>
    /// The episode that this win has opened; 0 if it has opened none, or the player has seen that episode before.
    /// </summary>
    private static int NewEpisode(int level)
    {
        var profile = UserProfile.Instance;
        if (!profile.Episodes.All.Any(episode => episode.LastLevel == level))
            return 0;
        var episode = profile.Episodes.NumberOf(UserProfile.LastUnlockedLevel, "");
        return Settings.GetInt(EpisodeUnlock.ShownKey, 1) < episode ? episode : 0;
    }

    /// <summary>
    /// Notes that the player has won the last level of the road. Levels that are being made may have any number.
    /// </summary>
    private static void NoteEndOfRoad()
    {
        if (IsEvent)
            return;
        var level = UserProfile.CurrentLevel;
        if (level == LastLevel)
            NoteEnd(LastLevel);
        if (level >= LastLevel && !GameEditor.IsMakingLevels)
            Settings.SetInt(MapPlayButton.CompleteKey, LastLevel);
    }

    /// <summary>
    /// Notes that the player has won the last one of so many levels. More of them may come with an update.
    /// </summary>
    internal static void NoteEnd(int levels) =>
        Settings.SetInt(string.Create(CultureInfo.InvariantCulture, $"LastLevelComplete_{levels}"), 1);
}
