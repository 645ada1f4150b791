using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Writes failed requests into the game's log, in builds with which the makers try out a cloud.</summary>
internal static class CloudLog
{
    /// <param name="what">What was asked for, without any id.</param>
    internal static void WriteFailure(string what, Outcome outcome)
    {
        if (CloudBuild.IsTrial)
            Log.Info($"The cloud, {what}: {outcome}");
    }
}
