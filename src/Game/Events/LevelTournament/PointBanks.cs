namespace Pelloria.Game;

/// <summary>
/// Decides what becomes of all points that the tournament over five levels has brought to other tournaments. Until then
/// each of these has a <see cref="PointBank"/>.
/// </summary>
internal static class PointBanks
{
    /// <summary>
    /// All five levels are won, or their time is over. The points count from now on. If the player is on the map of the
    /// five levels, or returns there, it shows how they fly.
    /// </summary>
    public static void PayOut()
    {
        LeagueBank.PayOut();
        GhostBank.PayOut();
    }

    /// <summary>One of the five levels has been lost, or all are forgotten, and so are their points.</summary>
    public static void Discard()
    {
        // These points have counted at once for getting into the leagues' tournament, too: those not needed for that
        // are taken back.
        LeagueBank.Discard();
        GhostBank.Clear();
    }
}
