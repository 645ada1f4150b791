namespace Pelloria.Game;

/// <summary>
/// Remembers, since the start of the game, whether another player has taken over this device, and how. Until their
/// first synchronisation has ended, the device does not know how far they have come elsewhere.
/// </summary>
internal static class DeviceHandover
{
    /// <summary>How often somebody has taken over.</summary>
    internal static int Count { get; private set; }

    /// <summary>Somebody has taken over, and their first synchronisation has not ended.</summary>
    internal static bool AwaitsFirstSync { get; private set; }

    /// <summary>
    /// Whoever took over last had played here before, and goes on with the files that they had left. If not, all that
    /// they have comes from their row in the cloud. Also false if nobody has taken over.
    /// </summary>
    internal static bool HasReturned { get; private set; }

    internal static void Begin(bool hasReturned)
    {
        Count++;
        AwaitsFirstSync = true;
        HasReturned = hasReturned;
    }

    internal static void EndFirstSync() => AwaitsFirstSync = false;

    /// <summary>
    /// Wraps what takes an answer of the cloud, so that it is not called once somebody else plays: they must not get
    /// what was asked for the last player.
    /// </summary>
    internal static Action<T> OnlyForSamePlayer<T>(Action<T> callback)
    {
        var countBefore = Count;
        return answer =>
        {
            if (Count == countBefore)
                callback(answer);
        };
    }
}
