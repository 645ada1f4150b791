using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows advertising clips that pay a reward. A window that offers one enables its button while
/// <see cref="IsClipAvailable"/>, and calls <see cref="ShowClip"/> with its placement. Every open window hears
/// <see cref="OnClipCompleted"/>: the one whose placement is <see cref="CurrentPlacement"/> grants the reward.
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

    /// <summary>Seconds until the windows hear how a clip has ended.</summary>
    private const float OutcomeDelay = 0.2f;

    /// <summary>
    /// The player has seen the clip to its end, or has not. One of the two comes for each clip that was shown.
    /// </summary>
    public static event Action? OnClipCompleted,
        OnClipFailed;

    /// <summary>A clip has been loaded and can be offered.</summary>
    public static event Action? OnClipReady;

    /// <summary>Where a clip was asked for last, even if none was ready.</summary>
    public AdPlacement CurrentPlacement { get; private set; } = AdPlacement.Other;

    /// <summary>Whether a video button may be pressed. All placements share one clip.</summary>
    public bool IsClipAvailable() => !GameEditor.IsMakingLevels && Internet.IsReachable && ClipLoader.Instance.IsLoaded;

    internal static void NotifyClipReady() => Listeners.Call(OnClipReady);

    /// <summary>Shows the clip that is ready. Without one nothing happens, and no event comes.</summary>
    public void ShowClip(AdPlacement placement)
    {
        CurrentPlacement = placement;
        if (!ClipLoader.Instance.TryTakeClip())
            return;
        CrashNotes.Add("admob_video_show");
        Online.Send("show clip", services => services.Ads.Show(AdKind.Rewarded), OnClipClosed, RequestTimeout.Player);
    }

    private void OnClipClosed(Answer<AdResult> answer)
    {
        var isEarned = answer is { IsDone: true, Value: AdResult.Earned };
        if (isEarned)
            CrashNotes.Add("admob_video_rewarded");
        CrashNotes.Add("admob_video_close");
        CallLater(isEarned ? nameof(CompleteClip) : nameof(FailClip), OutcomeDelay);
    }

    /// <summary>
    /// The player has seen a clip to its end. In other editions it may have been one of another service.
    /// </summary>
    internal void CompleteClip()
    {
        NotifyClipCompleted();
        ClipWatching.OnClipWatched();
        ReportShownAndLoadNext();
    }

    /// <summary>Lets the window that has shown the clip grant its reward.</summary>
    internal void NotifyClipCompleted()
    {
        Listeners.Call(OnClipCompleted);
        CompletedClipCounter.Add();
    }

    private void FailClip()
    {
        Listeners.Call(OnClipFailed);
        ReportShownAndLoadNext();
    }

    private static void ReportShownAndLoadNext()
    {
        ClipWatching.OnClipShown();
        ClipLoader.Instance.LoadNext();
    }
}
