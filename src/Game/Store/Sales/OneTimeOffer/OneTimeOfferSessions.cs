using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how often a player comes back to the game after some time. The one-time offer waits until they have done so a
/// few times.
/// </summary>
internal sealed class OneTimeOfferSessions
{
    /// <summary>Settings key of <see cref="Count"/>.</summary>
    internal const string CountKey = "sessionCountForInappOffer";

    /// <summary>Settings key: when the player left the game, by the device's clock.</summary>
    private const string LeftKey = "LastSessionTimeStamp";

    /// <summary>Seconds that the player must have been away until a new session counts.</summary>
    private const int MinAbsence = 1800;

    /// <summary>
    /// When the player left the game, in seconds that go on whatever the device's clock says. Null until they leave for
    /// the first time in this run.
    /// </summary>
    private float? leftAt;

    internal static int Count => Settings.GetInt(CountKey);

    internal void OnPlayerLeft()
    {
        leftAt = Clock.RealTime;
        UnixTime.Store(LeftKey, UnixTime.Now);
    }

    /// <summary>The game has been started, or the player has come back to it.</summary>
    internal void OnPlayerReturned()
    {
        // The stored time only counts after a start of the game. While the game runs it could be too late: if the
        // machine sleeps with the game in front, the game hears that the player has left only when they are back.
        var secondsAway = leftAt is { } left ? Clock.RealTime - left : UnixTime.Now - UnixTime.Load(LeftKey);
        if (secondsAway > MinAbsence)
            Settings.Increment(CountKey);
    }
}
