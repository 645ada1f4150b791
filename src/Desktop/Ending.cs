using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>How the game has ended.</summary>
/// <param name="ExitCode">0 if all went well.</param>
/// <param name="Refusal">Why it did not start. None if it did, or if no player is there to read it.</param>
/// <param name="ShouldRestart">The program is to start anew with the same options.</param>
internal readonly record struct Ending(int ExitCode, string? Refusal = null, bool ShouldRestart = false)
{
    /// <summary>The game does not start, for a reason that the player should know.</summary>
    internal static Ending Refuse(StartOptions options, string reason)
    {
        Log.Error(reason);
        // Players see no console, so they get a message. A program that runs by itself must not wait for an answer.
        return new Ending(ExitCode: 1, options.IsUnattended ? null : reason);
    }
}
