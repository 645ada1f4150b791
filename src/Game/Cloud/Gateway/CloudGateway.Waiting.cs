using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player sees of the cloud: a sign over everything while they have to wait, and small ones in a corner.</summary>
public sealed partial class CloudGateway
{
    private const float TouchDelay = 1, ProgressTime = 30, ResultTime = 2;

    /// <summary>Whether the board takes touches; off while the player waits for the cloud.</summary>
    public static bool AllowsTouch { get; private set; } = true;

    /// <summary>A login, and the synchronisation after it.</summary>
    private const string LoginWait = "login";

    /// <summary>All that the player waits for, each with its own end if it has one.</summary>
    private readonly Dictionary<string, (IDisposable Cover, Routine? End)> waits = [];

    /// <summary>Open requests that keep the sign up.</summary>
    private int openRequests;

    private SceneObject? waitSign, syncSign, syncSuccessSign, syncFailureSign;

    public void IncreaseRequestCounter() => openRequests++;

    public void DecreaseRequestCounter() => openRequests--;

    // ---- The sign over everything ----

    /// <param name="what">The player waits for it. The sign goes with the last of all that they wait for.</param>
    /// <param name="endsByItself">It goes by itself after the delay.</param>
    /// <param name="delay">Seconds.</param>
    public void BeginWait(string what, bool endsByItself, float delay)
    {
        Forget(what);
        waits[what] = (InputController.Instance.Overlays.For(what), endsByItself ? StartRoutine(EndWaitAfterDelay(what, delay)) : null);
        DisableTouch();
        InputController.Instance.DisableInput();
        FindSigns();
        Raise(waitSign);
    }

    /// <summary>Gives the input back, if nothing else is waited for. Not while requests keep the sign up, unless forced.</summary>
    public void EndWait(string what, bool isForced)
    {
        if ((openRequests >= 1 && !isForced) || !Forget(what) || waits.Count > 0) return;
        CancelCalls(nameof(EnableTouch));
        CallLater(nameof(EnableTouch), TouchDelay);
        InputController.Instance.EnableInput();
        Hide(waitSign);
    }

    public IEnumerator<Wait> EndWaitAfterDelay(string what, float delay)
    {
        yield return Wait.Seconds(delay);
        EndWait(what, true);
    }

    private bool Forget(string what)
    {
        if (!waits.Remove(what, out var wait)) return false;
        wait.Cover.Dispose();
        StopRoutine(wait.End);
        return true;
    }

    public void EnableTouch() => AllowsTouch = true;

    public void DisableTouch()
    {
        CancelCalls(nameof(EnableTouch));
        AllowsTouch = false;
    }

    // ---- The small signs: on its way, arrived, failed ----

    public void ShowSyncSign()
    {
        CancelCalls(nameof(ShowSyncFailure));
        CallLater(nameof(ShowSyncFailure), ProgressTime);
        FindSigns();
        if (waitSign == null || !waitSign.ActiveInTree) Raise(syncSign);
    }

    public void ShowSyncSuccess()
    {
        CancelCalls(nameof(ShowSyncFailure));
        ShowResult(syncSuccessSign, syncFailureSign);
    }

    public void ShowSyncFailure() => ShowResult(syncFailureSign, syncSuccessSign);

    public IEnumerator<Wait> HideSignAfterDelay(SceneObject sign)
    {
        for (var end = Clock.Now + ResultTime; Clock.Now < end && !IsMapCovered;) yield return Wait.Frame;
        Hide(sign);
    }

    /// <summary>A result would lie over the score or a window's title, and whoever is there has asked for nothing.</summary>
    private static bool IsMapCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Map);

    private void ShowResult(SceneObject? result, SceneObject? other)
    {
        FindSigns();
        Hide(syncSign);
        Hide(other);
        if (IsMapCovered) return;
        Raise(result);
        if (result != null) StartRoutine(HideSignAfterDelay(result));
    }

    // ---- Finding and showing them ----

    private void FindSigns()
    {
        var canvas = GameUIController.HasInstance ? GameUIController.Instance.UICanvas : null;
        if (canvas == null) return;
        if (waitSign == null) waitSign = canvas.Find("CommonSync");
        if (syncSign == null) syncSign = canvas.Find("Facebook-Sync");
        if (syncSuccessSign == null) syncSuccessSign = canvas.Find("Facebook-Sync-Successful");
        if (syncFailureSign == null) syncFailureSign = canvas.Find("Facebook-Sync-Unsuccessful");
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
