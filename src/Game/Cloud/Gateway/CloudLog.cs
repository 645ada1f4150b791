using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes failed requests into the game's log while the makers try out a cloud, see
/// <see cref="CloudSession.IsTrialCloud"/>.
/// </summary>
internal static class CloudLog
{
    /// <summary>Lines of the cloud's own log; only while it is switched on, and without ids.</summary>
    internal static void Write(string functionName, string message)
    {
        if (CloudSession.IsTrialCloud)
            Log.Info($"PL {functionName}{message}");
    }
}
