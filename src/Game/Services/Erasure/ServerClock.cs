using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The time as the makers' server has it. Deadlines of erasures go by it: a machine whose clock runs ten days ahead
/// must not erase its player a week early.
/// </summary>
internal sealed class ServerClock : Singleton<ServerClock>
{
    /// <summary>How far the makers' clock is ahead of this machine's. Zero until they have answered.</summary>
    private TimeSpan serverOffset;

    internal DateTime Now => Clock.TrustedUtcNow + serverOffset;

    /// <summary>Asks the makers for the time. Without an answer this machine's clock counts.</summary>
    /// <param name="then">Called in both cases.</param>
    internal void Sync(Action then) =>
        ServerTime.Fetch(answer =>
        {
            serverOffset = answer is { } now ? now - Clock.TrustedUtcNow : TimeSpan.Zero;
            then();
        });
}
