using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in a corner of the map that a synchronisation is on its way, and then whether it has worked. The game goes on
/// meanwhile.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Seconds after which a synchronisation that has not ended is shown as failed.</summary>
    private const float SyncTimeout = 30;

    /// <summary>Seconds for which its result is shown.</summary>
    private const float ResultTime = 2;

    private SceneObject? syncSign,
        syncSuccessSign,
        syncFailureSign;

    private SceneObject? SyncSign => FindSign(ref syncSign, "Facebook-Sync");

    private SceneObject? SyncSuccessSign => FindSign(ref syncSuccessSign, "Facebook-Sync-Successful");

    private SceneObject? SyncFailureSign => FindSign(ref syncFailureSign, "Facebook-Sync-Unsuccessful");

    /// <summary>Shows that progress is on its way, and that this has failed if nothing comes for long.</summary>
    public void ShowSyncSign()
    {
        CancelCalls(nameof(ShowSyncFailure));
        CallLater(nameof(ShowSyncFailure), SyncTimeout);
        // The sign over everything says the same.
        var sign = WaitSign;
        var isWaitSignShown = sign != null && sign.ActiveInTree;
        if (!isWaitSignShown)
            ShowOnTop(SyncSign);
    }

    public void ShowSyncSuccess()
    {
        CancelCalls(nameof(ShowSyncFailure));
        ShowResult(SyncSuccessSign, SyncFailureSign);
    }

    public void ShowSyncFailure() => ShowResult(SyncFailureSign, SyncSuccessSign);

    private void ShowResult(SceneObject? result, SceneObject? otherResult)
    {
        Hide(SyncSign);
        Hide(otherResult);
        if (IsMapCovered)
            return;
        ShowOnTop(result);
        if (result != null)
            StartRoutine(HideSignAfterDelay(result));
    }

    public IEnumerator<Wait> HideSignAfterDelay(SceneObject sign)
    {
        var end = Clock.Now + ResultTime;
        while (Clock.Now < end && !IsMapCovered)
            yield return Wait.Frame;
        Hide(sign);
    }

    /// <summary>
    /// The player sees something else than the map. A result would lie over the score or a window's title there, and
    /// they have asked for nothing.
    /// </summary>
    private static bool IsMapCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Map);

    // ---- Signs of any kind ----

    /// <summary>Finds a sign in the template of the game's canvas, unless it is known already.</summary>
    private static SceneObject? FindSign(ref SceneObject? sign, string name)
    {
        var canvas = GameUIController.HasInstance ? GameUIController.Instance.UICanvas : null;
        if (sign == null && canvas != null)
            sign = canvas.Find(name);
        return sign;
    }

    private static void ShowOnTop(SceneObject? sign)
    {
        if (sign == null)
            return;
        sign.SetActive(true);
        sign.SetLastSibling();
    }

    private static void Hide(SceneObject? sign)
    {
        if (sign != null)
            sign.SetActive(false);
    }
}
