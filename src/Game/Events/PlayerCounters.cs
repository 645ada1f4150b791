using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in the player's own row of the cloud, for example which events have begun for them.</summary>
internal static class PlayerCounters
{
    /// <summary>An event has begun for the player.</summary>
    /// <param name="counter">The counter's name, such as "Level_5_Tournament" or "Gift_Tournament".</param>
    internal static void CountStartedEvent(string counter) => Send(Change.AddOrCreate(counter));

    /// <summary>
    /// Counts in the player's own row. A player without an Id has no row yet, and one made of a counter alone would
    /// pass for their progress.
    /// </summary>
    internal static void Send(Change change, Action? done = null)
    {
        if (CloudAccess.IsAvailable && UserProfile.PlayerId.Length > 0)
            CloudRow.Update(AccountRow.Table, CloudRow.KeyOfPlayer, [change], done);
    }
}
