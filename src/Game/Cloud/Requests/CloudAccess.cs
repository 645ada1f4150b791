namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud can be asked right now. Whoever asks for something looks here first; if the answer is no,
/// nothing is sent and nobody is told.
/// </summary>
internal static class CloudAccess
{
    /// <summary>The cloud is switched on and can be reached.</summary>
    internal static bool IsAvailable => Constants.IsCloudEnabled && Internet.IsReachable;

    /// <summary>
    /// Whether a request has to wait, as <see cref="CloudSession.UserKind"/> is not known yet. If so, it is made again,
    /// once, a frame later: <c>if (WaitsForUser(() => GetThis(that))) return;</c>
    /// </summary>
    /// <param name="again">Makes the request.</param>
    internal static bool WaitsForUser(Action again)
    {
        var session = CloudSession.Instance;
        if (session.UserKind != CloudSession.CloudUserKind.NotDefined)
            return false;
        session.StartRoutine(session.SettleUserKind(AskAgain));
        return true;

        void AskAgain(CloudSession.CloudUserKind kind)
        {
            if (kind != CloudSession.CloudUserKind.NotDefined)
                again();
        }
    }
}
