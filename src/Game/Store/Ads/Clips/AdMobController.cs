using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows advertising clips that pay a reward. A window that offers one enables its button while
/// <see cref="IsAdAvailable"/>, and calls <see cref="ShowRewardedVideo"/> with its placement. Every open window hears
/// <see cref="OnAdVideoCompleted"/>: the one whose placement is <see cref="CurrentPlacement"/> grants the reward.
/// <see cref="ClipLoader"/> keeps a clip ready.
/// </summary>
public sealed class AdMobController : Singleton<AdMobController>
{
    /// <summary>Where a clip is shown from.</summary>
    public enum AdPlacement
    {
        Rescue = 1,
        LifeScreen = 2,
        BoostScreen = 3,
        Other = 4,
        DoubleDailyRewards = 5,
        FreeCoins = 6,
        FreePower = 7,
        RepeatTournament = 8,
        FreeMoves = 9,
        PowerCombo = 10,
        InAppFailCoins = 11,
    }

    /// <summary>Settings key: clips that the player has seen to the end.</summary>
    internal const string ShownKey = "TotalAdsShown";

    /// <summary>
    /// Settings key: the number of the session in which a clip was last seen to the end. The game itself does not read
    /// it.
    /// </summary>
    private const string LatestSessionKey = "WatchVideoSession";

    /// <summary>Seconds until the windows hear how a clip has ended.</summary>
    private const float OutcomeDelay = 0.2f;

    /// <summary>
    /// The player has seen the clip to its end, or has not. One of the two comes for each clip that was shown.
    /// </summary>
    public static event Action? OnAdVideoCompleted,
        OnAdVideoFailed;

    /// <summary>A clip has been loaded and can be offered.</summary>
    public static event Action? OnClipReady;

    /// <summary>Placement of the latest clip.</summary>
    public AdPlacement CurrentPlacement { get; private set; } = AdPlacement.Other;

    private enum ClipOutcome
    {
        /// <summary>No clip is shown, and the windows know how the last one ended.</summary>
        None,

        /// <summary>A clip is being shown.</summary>
        Awaited,
        SeenToEnd,
        ClosedEarly,
    }

    private ClipOutcome outcome;

    /// <summary>Whether a video button may be pressed. All placements share one clip.</summary>
    public bool IsAdAvailable() => !GameEditor.IsMakingLevels && Internet.IsReachable && ClipLoader.Instance.IsLoaded;

    internal static void TellClipReady() => Listeners.Call(OnClipReady);

    /// <summary>Shows the clip that is ready. Without one nothing happens, and no event comes.</summary>
    public void ShowRewardedVideo(AdPlacement placement)
    {
        CurrentPlacement = placement;
        if (!ClipLoader.Instance.IsLoaded)
            return;
        ClipLoader.Instance.ForgetClip();
        outcome = ClipOutcome.Awaited;
        CrashNotes.Add("admob_video_show");
        Online.Ask("show clip", services => services.Ads.Show(AdKind.Rewarded), OnClipEnded, RequestTimeout.Player);
    }

    private void OnClipEnded(Answer<AdEnd> answer)
    {
        var isEarned = answer is { IsDone: true, Value: AdEnd.Earned };
        if (isEarned)
            CrashNotes.Add("admob_video_rewarded");
        if (outcome == ClipOutcome.Awaited)
        {
            outcome = isEarned ? ClipOutcome.SeenToEnd : ClipOutcome.ClosedEarly;
            CallLater(nameof(ReportOutcome), OutcomeDelay);
        }

        CrashNotes.Add("admob_video_close");
    }

    /// <summary>Tells the windows how the clip has ended, and loads the next one.</summary>
    private void ReportOutcome()
    {
        if (outcome == ClipOutcome.SeenToEnd)
        {
            ReportCompleted();
            ClipWatching.NoteClipWatched();
        }
        else if (outcome == ClipOutcome.ClosedEarly)
        {
            Listeners.Call(OnAdVideoFailed);
        }

        outcome = ClipOutcome.None;
        ClipWatching.NoteClipShown();
        ClipLoader.Instance.LoadNext();
    }

    internal void ReportCompleted()
    {
        Listeners.Call(OnAdVideoCompleted);
        Settings.CountUp(ShownKey);
        Settings.SetInt(LatestSessionKey, SessionManager.Instance.SessionCount);
    }

    /// <summary>
    /// For editions in which another service shows clips: the player has seen one of those to its end.
    /// </summary>
    internal void ReportClipOfOtherService()
    {
        outcome = ClipOutcome.SeenToEnd;
        ReportOutcome();
    }

    // ---- Counts ----

    public int GetTotalAdsShown() => Settings.GetInt(ShownKey);

    public float GetAverageAdsPerSession() =>
        (float)GetTotalAdsShown() / Math.Max(SessionManager.Instance.SessionCount, 1);
}
