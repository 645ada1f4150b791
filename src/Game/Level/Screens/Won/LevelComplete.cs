using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a won level of the road or of a season. The player has been given everything before it opens: this
/// window only shows what was new, and leads on.
/// </summary>
public sealed partial class LevelComplete : WonWindow, IWindow
{
    /// <summary>
    /// The level of this result. <see cref="UserProfile.CurrentLevel"/> is already the next one when the player has
    /// tapped "Next".
    /// </summary>
    private int wonLevel;

    /// <summary>None before the window has opened.</summary>
    private QuestionsAfterWin? questions;

    private static bool HasUnlockedLevel => NewestWin.Level is { UnlocksLevel: true };

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    private static int LastLevel => IsEvent ? EventLevels.Count : UserProfile.TotalLevels;

    /// <summary>
    /// The player has tapped one of the buttons that lead on. Nothing may open over this window any more.
    /// </summary>
    private bool IsLeaving => Return.OpensLevelWindow || Return.WalksOn;

    protected override void OnEnable()
    {
        wonLevel = UserProfile.CurrentLevel;
        questions = new QuestionsAfterWin(wonLevel, HasUnlockedLevel);
        Return = ReturnAfterWin();
        NoteEndOfLevel();

        if (Object.Get<ShareOffer>() is { } share)
            share.Prepare(ShareCard);
        ShowResult();
        ShowButtons();

        PlanLoginQuestion(questions);
        PlanReview();
    }

    private void NoteEndOfLevel()
    {
        ClipTurns.CountLevelEnd();
        Analytics.Instance.LogScreen("level_complete");
        if (!IsEvent)
            RoadEnd.NoteWin(wonLevel);
    }

    protected override void OnDisable() => EndShow();

    /// <summary>Before the map appears, an advertising clip may be shown.</summary>
    void IWindow.OnClosed()
    {
        if (Object.GetSoundSource() is { } music)
            music.Stop();
        ClipAfterLevel.ShowAfterWin(Object, wonLevel);
    }

    public override void TellOfPassedFriend()
    {
        // Levels of events have numbers of their own, which say nothing about the road.
        if (!IsLeaving && !IsEvent)
            PassedFriendNews.TellAfter(wonLevel);
    }

    /// <summary>What the map has to show about the win.</summary>
    private static MapReturn ReturnAfterWin()
    {
        var level = UserProfile.CurrentLevel;
        return new MapReturn
        {
            Win = NewestWin.Level,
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
}
