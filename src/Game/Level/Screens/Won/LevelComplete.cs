using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a won level, and the way on. The win itself is settled long before: this window gives nothing and opens no
/// level, it only tells what was new.
/// </summary>
public sealed partial class LevelComplete : WonWindow, IWindow
{
    private const float PromptDelay = 3;

    /// <summary>This win has opened a new level.</summary>
    private static bool HasUnlockedLevel => Win is { UnlocksLevel: true };

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    private static int LastLevel => IsEvent ? UserProfile.TotalEventLevels : UserProfile.TotalLevels;

    protected override void OnEnable()
    {
        AdsAttemptCounter.IncreaseAttemptCount();
        wonLevel = UserProfile.CurrentLevel;
        Analytics.Instance.LogScreen("level_complete");
        ReadPrompts();
        if (Object.Get<ShareOffer>() is { } share) share.Prepare(ShareCard);
        PlanReturn();
        ShowResult();
        PlanReview();
        CallLater(nameof(PromptLogin), PromptDelay);
    }

    /// <summary>The music ends here, and a clip comes before whatever the map has to tell.</summary>
    void IWindow.OnClosed()
    {
        if (Object.GetSoundSource() is { } music) music.Stop();
        ShowAdBetweenLevels();
    }

    protected override void OnDisable() => EndShow();

    public override void SetTitleText()
    {
        base.SetTitleText();
        SetButtons();
    }

    /// <summary>The player has won the last of so many levels.</summary>
    internal static void NoteEnd(int levels) => Settings.SetInt(string.Create(CultureInfo.InvariantCulture, $"LastLevelComplete_{levels}"), 1);

    /// <summary>What the win has opened.</summary>
    public void PlanReturn()
    {
        var level = UserProfile.CurrentLevel;
        Return = new MapReturn
        {
            Win = Win,
            UnlocksLevel = HasUnlockedLevel,
            Episode = HasUnlockedLevel && !IsEvent ? NewEpisode(level) : 0,
            ShowsLeagueList = LeagueManager.Instance.ListNews.IsDueAfterLevel,
            IsGameWon = !IsEvent && level >= LastLevel,
        };
        if (!IsEvent && level == LastLevel) NoteEnd(LastLevel);
    }

    /// <summary>0 if the level was not the last one of an episode, or the next episode is known.</summary>
    private static int NewEpisode(int level)
    {
        var profile = UserProfile.Instance;
        if (!profile.Episodes.Any(episode => episode._lastLevelNumber == level)) return 0;
        var episode = profile.GetEpisodeNumber(UserProfile.LastUnlockedLevel, "");
        return Settings.GetInt(EpisodeUnlock.ShownKey, 1) < episode ? episode : 0;
    }
}
