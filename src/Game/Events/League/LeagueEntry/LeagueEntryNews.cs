using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the map that the player can get into a tournament of the leagues, has got in, or is too late.
/// </summary>
public sealed class LeagueEntryNews
{
    // ---- The player can get in ----

    /// <summary>The player can get into a tournament from now on.</summary>
    public event Action? Opened;

    internal void AnnounceOpened() => Listeners.Call(Opened);

    /// <summary>The player can get into a tournament, and has not been told.</summary>
    public static bool IsInvitationDue
    {
        get
        {
            var entry = LeagueManager.Instance.Entry;
            var stillNeedsPoints = entry is { IsOpen: true, Points.AreEnough: false };
            return stillNeedsPoints && !entry.IsTooLate && !StoredLeagueEntry.IsSeen;
        }
    }

    // ---- They have got in ----

    /// <summary>The player has won enough points, or the cloud has given them the place.</summary>
    public event Action? Won;

    internal void AnnounceWon() => Listeners.Call(Won);

    // ---- It is too late ----

    public event Action? Missed;

    /// <summary>
    /// The player still has to be told that it is too late to get in. This holds until the window opens, as the map's
    /// queue may be emptied before.
    /// </summary>
    public bool IsMissedDue { get; private set; }

    internal void AnnounceMissed()
    {
        IsMissedDue = true;
        Listeners.Call(Missed);
    }

    /// <summary>The player has heard that it is too late, or there is no tournament any more.</summary>
    internal void ClearMissed() => IsMissedDue = false;

    /// <summary>
    /// A new tournament has come before the player could hear that they have missed the last one. That window would end
    /// the new one, so it does not open any more.
    /// </summary>
    internal void CancelMissed()
    {
        ClearMissed();
        MapQueue.RemoveAll(static one => one.Name.StartsWith("League_Over_", StringComparison.Ordinal));
    }
}
