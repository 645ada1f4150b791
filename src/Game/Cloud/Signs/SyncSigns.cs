using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in a corner of the map that a synchronisation has worked. After some starts and logins it also shows that one
/// is on its way, or has failed. The game goes on meanwhile.
/// </summary>
public sealed class SyncSigns : Singleton<SyncSigns>
{
    /// <summary>Seconds after which a synchronisation that has not ended is shown as failed.</summary>
    private const float SyncTimeout = 30;

    /// <summary>Seconds for which its result is shown.</summary>
    private const float ResultTime = 2;

    private readonly CanvasSign progress = new("Facebook-Sync");
    private readonly CanvasSign success = new("Facebook-Sync-Successful");
    private readonly CanvasSign failure = new("Facebook-Sync-Unsuccessful");

    /// <summary>Shows that progress is on its way, and that this has failed if nothing comes for long.</summary>
    public void ShowProgress()
    {
        CancelCalls(nameof(ShowFailure));
        CallLater(nameof(ShowFailure), SyncTimeout);
        // The sign of a wait says the same.
        if (!CloudWait.Instance.IsSignShown)
            progress.ShowOnTop();
    }

    public void ShowSuccess()
    {
        CancelCalls(nameof(ShowFailure));
        ShowResult(success, otherResult: failure);
    }

    public void ShowFailure() => ShowResult(failure, otherResult: success);

    private void ShowResult(CanvasSign result, CanvasSign otherResult)
    {
        progress.Hide();
        otherResult.Hide();
        if (IsMapCovered)
            return;
        result.ShowOnTop();
        StartRoutine(HideAfterDelay(result));
    }

    private static IEnumerator<Wait> HideAfterDelay(CanvasSign result)
    {
        var end = Clock.GameTime + ResultTime;
        while (Clock.GameTime < end && !IsMapCovered)
            yield return Wait.Frame;
        result.Hide();
    }

    /// <summary>
    /// The player sees something else than the map. A result would lie over the score or a window's title there, and
    /// they have asked for nothing.
    /// </summary>
    private static bool IsMapCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Map);
}
