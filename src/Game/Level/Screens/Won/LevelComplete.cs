using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a won level, and the way on. The win itself is settled long before: this window gives nothing and opens no
/// level, it only tells what was new.
/// </summary>
public sealed partial class LevelComplete : WonWindow
{
    private const float PromptDelay = 3;

    /// <summary>What was new about the win.</summary>
    public static WonLevel? win;

    /// <summary>This win has opened a new level.</summary>
    public bool LevelUpdated => win is { OpensLevel: true };

    private static bool IsEvent => UserProfile.RunningEvent.Length > 0;

    private static int LastLevel => IsEvent ? UserProfile.TotalThemeLevles : UserProfile.TotalLevels;

    protected override void OnEnable()
    {
        AdsAttemptCounter.IncreaseAttemptCount();
        wonLevel = UserProfile.CurrentLevel;
        Analytics.Instance.LogScreenName("level_complete");
        StartupOfferController.Instance.doShowPopup = true;
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.isFromLevelComplete_spotad = true;
        ReadPrompts();
        if (Object.Get<ShareOffer>() is { } share) share.Card = ShareCard;
        UpdateLevelData();
        ShowResult();
        if (LeagueManager.Instance.doShowLeaderboardScreenAfterLevel) LeagueManager.Instance.didPlayedLevel = true;
        PlanReview();
        CallLater(nameof(OtherPopUpCode), PromptDelay);
    }

    protected override void OnDisable()
    {
        ShowClipBetweenLevels();
        EndShow();
    }

    public override void SetTitleText()
    {
        base.SetTitleText();
        SetButtons();
    }

    /// <summary>Tells the map what the win has opened.</summary>
    public void UpdateLevelData()
    {
        var (level, map) = (UserProfile.CurrentLevel, EpisodeScreenManager.instance);
        if (map != null)
        {
            if (LevelUpdated) map.EpisodeData._unlockLevel = true;
            if (LevelUpdated && !IsEvent) ShowNewEpisode(map, level);
            map.EpisodeData._unlockEpisode = false;
        }

        if (!IsEvent && level == LastLevel) Settings.SetInt("LastLevelComplete_" + LastLevel.ToString(CultureInfo.InvariantCulture), 1);
    }

    private static void ShowNewEpisode(EpisodeScreenManager map, int level)
    {
        var profile = UserProfile.instance;
        if (!profile.AllEpisodeLastLevelDetails.Exists(episode => episode._lastLevelNumber == level)) return;
        var episode = profile.GetEpisodeNumberFromLevelNumber(UserProfile.LastUnlokedLevel, "");
        if (Settings.GetInt("unlockedEpisode", 1) < episode) map.EpisodeData._currentEpisodeNumber = episode;
    }
}
