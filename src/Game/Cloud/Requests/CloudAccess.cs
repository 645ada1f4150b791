namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud can be asked right now. Requests for events, progress, logins and counts look here first.
/// </summary>
internal static class CloudAccess
{
    /// <summary>The cloud is switched on and can be reached.</summary>
    internal static bool IsAvailable => GameSwitches.IsCloudEnabled && Internet.IsReachable;

    /// <summary>
    /// Whether a request comes too early: <see cref="CloudSession"/> has not woken up yet. If so, the request is made
    /// again a frame later, and the caller returns: <c>if (DeferUntilSessionOpens(() => GetThis(that))) return;</c>
    /// </summary>
    /// <param name="again">Makes the request.</param>
    internal static bool DeferUntilSessionOpens(Action again)
    {
        var session = CloudSession.Instance;
        if (session.IsOpen)
            return false;
        session.StartRoutine(session.OpenFor(again));
        return true;
    }
}
