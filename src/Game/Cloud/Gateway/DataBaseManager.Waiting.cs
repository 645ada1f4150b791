using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player sees of the cloud: a sign over everything while they have to wait, and small ones in a corner.</summary>
public sealed partial class DataBaseManager
{
    private const float TouchDelay = 1, ProgressTime = 30, ResultTime = 2;

    /// <summary>Whether the board takes touches; off while the player waits for the cloud.</summary>
    public static bool allowTouch = true;

    /// <summary>A login, and the synchronisation after it.</summary>
    private const string LoginWait = "login";

    /// <summary>All that the player waits for, each with its own end if it has one.</summary>
    private readonly Dictionary<string, (IDisposable Cover, Routine? End)> waits = [];

    /// <summary>Open requests that keep the sign up.</summary>
    public int RequestCounter;

    public SceneObject? CommonSync, FacebookSync, FacebookSyncSuccess, FacebookSyncUnsuccess;

    public void IncreaseRequestCounter() => RequestCounter++;

    public void DecreaseRequestCounter() => RequestCounter--;

    // ---- The sign over everything ----

    /// <param name="what">The player waits for it. The sign goes with the last of all that they wait for.</param>
    /// <param name="ShouldCallDisableLoading">It goes by itself after the delay.</param>
    /// <param name="delay">Seconds.</param>
    public void EnableCommonSync(string what, bool ShouldCallDisableLoading, float delay)
    {
        Forget(what);
        waits[what] = (InputController.instance.Overlays.For(what), ShouldCallDisableLoading ? StartRoutine(DisableCommonSycWithDelay(what, delay)) : null);
        DisableAllowTouch();
        InputController.instance.DisableInput();
        FindSigns();
        Raise(CommonSync);
    }

    /// <summary>Gives the input back, if nothing else is waited for. Not while requests keep the sign up, unless forced.</summary>
    public void DisableCommonSync(string what, bool DisableForcefully)
    {
        if ((RequestCounter >= 1 && !DisableForcefully) || !Forget(what) || waits.Count > 0) return;
        CancelCalls(nameof(EnableAllowTouch));
        CallLater(nameof(EnableAllowTouch), TouchDelay);
        InputController.instance.EnableInput();
        Hide(CommonSync);
    }

    public IEnumerator<Wait> DisableCommonSycWithDelay(string what, float delay)
    {
        yield return Wait.Seconds(delay);
        DisableCommonSync(what, true);
    }

    private bool Forget(string what)
    {
        if (!waits.Remove(what, out var wait)) return false;
        wait.Cover.Dispose();
        StopRoutine(wait.End);
        return true;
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
        for (var end = Clock.Now + ResultTime; Clock.Now < end && !IsMapCovered;) yield return Wait.Frame;
        Hide(sign);
    }

    /// <summary>A result would lie over the score or a window's title, and whoever is there has asked for nothing.</summary>
    private static bool IsMapCovered => StackManager.instance.PeekScreenName() is not ("" or ScreenNames.EpisodeScreen);

    private void ShowResult(SceneObject? result, SceneObject? other)
    {
        FindSigns();
        Hide(FacebookSync);
        Hide(other);
        if (IsMapCovered) return;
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
