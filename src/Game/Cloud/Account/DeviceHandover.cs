namespace Pelloria.Game;

/// <summary>
/// Remembers, since the start of the game, whether another player has taken over this device, and how. Until their
/// first synchronisation has ended, what the device says may still be the last player's.
/// </summary>
internal sealed class DeviceHandover
{
    /// <summary>
    /// How often somebody has taken over. Whoever asks for something compares it when the answer comes, to see whether
    /// the same player is there.
    /// </summary>
    internal int Count { get; private set; }

    /// <summary>Somebody has taken over, and their first synchronisation has not ended.</summary>
    internal bool AwaitsFirstSync { get; private set; }

    /// <summary>
    /// Whoever took over last had played here before, and goes on with the files that they had left. If not, all that
    /// they have comes from their row in the cloud.
    /// </summary>
    internal bool HasReturned { get; private set; }

    internal void Begin(bool hasReturned)
    {
        Count++;
        AwaitsFirstSync = true;
        HasReturned = hasReturned;
    }

    internal void EndFirstSync() => AwaitsFirstSync = false;
}
