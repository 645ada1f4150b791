using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player sees of the cloud: a sign over everything while they have to wait, and small ones in a corner.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Seconds after a wait until the board takes touches again.</summary>
    private const float TouchDelay = 1;

    /// <summary>Seconds after which a synchronisation that has not ended is shown as failed.</summary>
    private const float ProgressTime = 30;

    /// <summary>Seconds for which its result is shown.</summary>
    private const float ResultTime = 2;

    /// <summary>
    /// Whether the board takes touches: not while the player waits for the cloud, and a moment longer.
    /// </summary>
    public static bool AllowsTouch { get; private set; } = true;

    /// <summary>Names the wait for a login, and for the synchronisation after it.</summary>
    private const string LoginWait = "login";

    /// <summary>
    /// All that the player waits for, by name: what keeps the game from taking input, and the routine that ends the
    /// wait by itself, if one does.
    /// </summary>
    private readonly Dictionary<string, (IDisposable Cover, Routine? End)> waits = [];

    /// <summary>
    /// Requests that keep the sign up until they are answered. No request in this edition of the game does.
    /// </summary>
    private int openRequests;

    private SceneObject? waitSign,
        syncSign,
        syncSuccessSign,
        syncFailureSign;

    public void IncreaseRequestCounter() => openRequests++;

    public void DecreaseRequestCounter() => openRequests--;

    // ---- The sign over everything ----

    /// <summary>Puts the waiting sign over the game, which takes no input meanwhile.</summary>
    /// <param name="what">Names what the player waits for; <see cref="EndWait"/> needs it. The sign goes with the last
    /// of all waits.</param>
    /// <param name="endsByItself">The wait ends after the delay, if nobody has ended it.</param>
    /// <param name="delay">Seconds. Counts only for a wait that ends by itself.</param>
    public void BeginWait(string what, bool endsByItself, float delay)
    {
        Forget(what);
        waits[what] = (
            InputController.Instance.Overlays.For(what),
            endsByItself ? StartRoutine(EndWaitAfterDelay(what, delay)) : null
        );
        DisableTouch();
        InputController.Instance.DisableInput();
        FindSigns();
        Raise(waitSign);
    }

    /// <summary>Ends a wait, and gives the input back if the player waits for nothing else.</summary>
    /// <param name="what">Its name. If there is no such wait, nothing happens.</param>
    /// <param name="isForced">Also if requests keep the sign up.</param>
    public void EndWait(string what, bool isForced)
    {
        if (openRequests >= 1 && !isForced)
            return;
        var wasWaiting = Forget(what);
        if (!wasWaiting || waits.Count > 0)
            return;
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
        if (!waits.Remove(what, out var wait))
            return false;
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

    // ---- The small signs of a synchronisation: on its way, arrived, failed ----

    /// <summary>Shows that progress is on its way, and that this has failed if nothing comes for long.</summary>
    public void ShowSyncSign()
    {
        CancelCalls(nameof(ShowSyncFailure));
        CallLater(nameof(ShowSyncFailure), ProgressTime);
        FindSigns();
        if (waitSign == null || !waitSign.ActiveInTree)
            Raise(syncSign);
    }

    public void ShowSyncSuccess()
    {
        CancelCalls(nameof(ShowSyncFailure));
        ShowResult(syncSuccessSign, syncFailureSign);
    }

    public void ShowSyncFailure() => ShowResult(syncFailureSign, syncSuccessSign);

    public IEnumerator<Wait> HideSignAfterDelay(SceneObject sign)
    {
        for (var end = Clock.Now + ResultTime; Clock.Now < end && !IsMapCovered;)
            yield return Wait.Frame;
        Hide(sign);
    }

    /// <summary>
    /// The player sees something else than the map. A result would lie over the score or a window's title there, and
    /// they have asked for nothing.
    /// </summary>
    private static bool IsMapCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Map);

    private void ShowResult(SceneObject? result, SceneObject? other)
    {
        FindSigns();
        Hide(syncSign);
        Hide(other);
        if (IsMapCovered)
            return;
        Raise(result);
        if (result != null)
            StartRoutine(HideSignAfterDelay(result));
    }

    // ---- Finding and showing them ----

    /// <summary>
    /// Finds the signs by their names in the template of the game's canvas, where they are still missing.
    /// </summary>
    private void FindSigns()
    {
        var canvas = GameUIController.HasInstance ? GameUIController.Instance.UICanvas : null;
        if (canvas == null)
            return;
        if (waitSign == null)
            waitSign = canvas.Find("CommonSync");
        if (syncSign == null)
            syncSign = canvas.Find("Facebook-Sync");
        if (syncSuccessSign == null)
            syncSuccessSign = canvas.Find("Facebook-Sync-Successful");
        if (syncFailureSign == null)
            syncFailureSign = canvas.Find("Facebook-Sync-Unsuccessful");
    }

    private static void Raise(SceneObject? sign)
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
