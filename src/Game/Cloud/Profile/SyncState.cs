namespace Pelloria.Game;

/// <summary>
/// Remembers whether the player's progress must still be synchronised with the cloud. <see cref="CatchUp"/> looks here,
/// and begins a synchronisation as soon as it can.
/// </summary>
public static class SyncState
{
    /// <summary>A synchronisation is due or on its way.</summary>
    public static bool IsPending { get; private set; }

    /// <summary>At least one whole synchronisation has ended since the game was started.</summary>
    public static bool HasCompleted { get; private set; }

    /// <summary>A synchronisation is due, or has just begun.</summary>
    internal static void MarkPending() => IsPending = true;

    /// <summary>A synchronisation has ended.</summary>
    /// <param name="needsAnother">Another one must follow, which brings what this one could not.</param>
    internal static void End(bool needsAnother)
    {
        IsPending = needsAnother;
        HasCompleted = true;
    }
}
