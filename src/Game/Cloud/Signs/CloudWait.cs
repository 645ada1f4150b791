using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Has the player wait for the cloud: a sign lies over everything, and the game takes no input. Several waits may run
/// at once, each under its own name; the sign goes with the last of them.
/// </summary>
public sealed class CloudWait : Singleton<CloudWait>
{
    /// <summary>Seconds after which some waits end by themselves. Most have a time of their own, or none.</summary>
    internal const float CommonTimeout = 10;

    /// <summary>Seconds after a wait until the board takes touches again.</summary>
    private const float TouchDelay = 1;

    /// <summary>Names the wait for a login, and for the synchronisation after it.</summary>
    internal const string Login = "login";

    /// <param name="Cover">Keeps the game from taking input until it is disposed.</param>
    /// <param name="Timeout">Ends the wait by itself; none if somebody has to end it.</param>
    private sealed record RunningWait(IDisposable Cover, Routine? Timeout);

    /// <summary>By their names.</summary>
    private readonly Dictionary<string, RunningWait> waits = [];

    private readonly CanvasSign sign = new("CommonSync");

    internal bool IsSignShown => sign.IsShown;

    /// <summary>Puts the waiting sign over the game, which takes no input meanwhile.</summary>
    /// <param name="what">Names what the player waits for; <see cref="End"/> needs it. If they wait for it already, the
    /// wait begins anew.</param>
    /// <param name="seconds">After this time the wait ends by itself; none if somebody has to end it.</param>
    public void Begin(string what, float? seconds = null)
    {
        Remove(what);
        // Each wait has a cover of its own: no tap acts until the last one is gone, whoever enables the input
        // meanwhile.
        var cover = InputController.Instance.Overlays.For(what);
        var timeout = seconds is { } time ? StartRoutine(EndAfter(time, what)) : null;
        waits[what] = new RunningWait(cover, timeout);
        // Also keeps the layout as it is.
        InputController.Instance.DisableInput();
        DisableTouch();
        sign.ShowOnTop();
    }

    /// <summary>Ends a wait, and gives the input back if the player waits for nothing else.</summary>
    /// <param name="what">Its name. If there is no such wait, nothing happens.</param>
    public void End(string what)
    {
        var wasWaiting = Remove(what);
        if (!wasWaiting || waits.Count > 0)
            return;
        CancelCalls(nameof(EnableTouch));
        CallLater(nameof(EnableTouch), TouchDelay);
        InputController.Instance.EnableInput();
        sign.Hide();
    }

    private IEnumerator<Wait> EndAfter(float seconds, string what)
    {
        yield return Wait.Seconds(seconds);
        End(what);
    }

    /// <returns>Whether there was such a wait.</returns>
    private bool Remove(string what)
    {
        if (!waits.Remove(what, out var wait))
            return false;
        wait.Cover.Dispose();
        StopRoutine(wait.Timeout);
        return true;
    }

    // ---- The board ----

    /// <summary>
    /// Whether the board takes touches: not while the player waits for the cloud, and a moment longer.
    /// </summary>
    public static bool AllowsTouch { get; private set; } = true;

    public void EnableTouch() => AllowsTouch = true;

    public void DisableTouch()
    {
        CancelCalls(nameof(EnableTouch));
        AllowsTouch = false;
    }
}
