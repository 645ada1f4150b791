using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player sees of the cloud: a sign over everything while they have to wait, and small ones in a corner.</summary>
public sealed partial class DataBaseManager
{
    private const float TouchDelay = 1, ProgressTime = 30, ResultTime = 2;

    /// <summary>Whether the board takes touches; off while the player waits for the cloud.</summary>
    public static bool allowTouch = true;

    /// <summary>The player waits for the cloud.</summary>
    private IDisposable? waiting;

    /// <summary>Open requests that keep the sign up.</summary>
    public int RequestCounter;

    public SceneObject? CommonSync, FacebookSync, FacebookSyncSuccess, FacebookSyncUnsuccess;

    public void IncreaseRequestCounter() => RequestCounter++;

    public void DecreaseRequestCounter() => RequestCounter--;

    // ---- The sign over everything ----

    /// <param name="ShouldCallDisableLoading">It goes by itself after the delay.</param>
    /// <param name="delay">Seconds.</param>
    public void EnableCommonSync(bool ShouldCallDisableLoading, float delay)
    {
        waiting ??= InputController.instance.Covers.For("cloud");
        StopRoutine(nameof(DisableCommonSycWithDelay));
        if (ShouldCallDisableLoading) StartRoutine(nameof(DisableCommonSycWithDelay), delay);
        DisableAllowTouch();
        InputController.instance.DisableInput();
        FindSigns();
        Raise(CommonSync);
    }

    /// <summary>Gives the input back. Not while requests keep the sign up, unless forced.</summary>
    public void DisableCommonSync(bool DisableForcefully)
    {
        if (waiting is null || (RequestCounter >= 1 && !DisableForcefully)) return;
        waiting.Dispose();
        waiting = null;
        StopRoutine(nameof(DisableCommonSycWithDelay));
        CancelCalls(nameof(EnableAllowTouch));
        CallLater(nameof(EnableAllowTouch), TouchDelay);
        InputController.instance.EnableInput();
        Hide(CommonSync);
    }

    public IEnumerator<Wait> DisableCommonSycWithDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        DisableCommonSync(true);
    }

    public void EnableAllowTouch() => allowTouch = true;

    public void DisableAllowTouch()
    {
        CancelCalls(nameof(EnableAllowTouch));
        allowTouch = false;
    }

    // ---- The small signs: on its way, arrived, failed ----

    public void EnableSyncIcon()
    {
        CancelCalls(nameof(DisableSyncIcon));
        CallLater(nameof(DisableSyncIcon), ProgressTime);
        FindSigns();
        if (CommonSync == null || !CommonSync.ActiveInTree) Raise(FacebookSync);
    }

    public void EnableSyncSuccessIcon()
    {
        CancelCalls(nameof(DisableSyncIcon));
        ShowResult(FacebookSyncSuccess, FacebookSyncUnsuccess);
    }

    public void EnableSyncUnsuccessIcon() => ShowResult(FacebookSyncUnsuccess, FacebookSyncSuccess);

    /// <summary>It has taken too long.</summary>
    public void DisableSyncIcon()
    {
        EnableSyncUnsuccessIcon();
        CalledFirstTime = false;
    }

    public IEnumerator<Wait> DisableObject(SceneObject sign)
    {
        yield return Wait.Seconds(ResultTime);
        Hide(sign);
    }

    private void ShowResult(SceneObject? result, SceneObject? other)
    {
        FindSigns();
        Hide(FacebookSync);
        Hide(other);
        Raise(result);
        if (result != null) StartRoutine(DisableObject(result));
    }

    // ---- Finding and showing them ----

    private void FindSigns()
    {
        var canvas = GameUIController.HasInstance ? GameUIController.instance.UICanvas : null;
        if (canvas == null) return;
        if (CommonSync == null) CommonSync = canvas.Find("CommonSync");
        if (FacebookSync == null) FacebookSync = canvas.Find("Facebook-Sync");
        if (FacebookSyncSuccess == null) FacebookSyncSuccess = canvas.Find("Facebook-Sync-Successful");
        if (FacebookSyncUnsuccess == null) FacebookSyncUnsuccess = canvas.Find("Facebook-Sync-Unsuccessful");
    }

    private static void Raise(SceneObject? sign)
    {
        if (sign == null) return;
        sign.SetActive(true);
        sign.SetLastSibling();
    }

    private static void Hide(SceneObject? sign)
    {
        if (sign != null) sign.SetActive(false);
    }
}
