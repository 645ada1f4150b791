using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes failed requests into the game's log while the makers try out a cloud: see
/// <see cref="CloudSession.IsTrialCloud"/>.
/// </summary>
internal static class CloudLog
{
    /// <param name="what">What was asked for, without any id.</param>
    internal static void WriteFailure(string what, Outcome outcome)
    {
        if (CloudSession.IsTrialCloud)
            Log.Info($"The cloud, {what}: {outcome}");
    }
}
