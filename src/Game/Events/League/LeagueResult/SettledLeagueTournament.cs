using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The last tournament of the leagues that the player has settled: they have taken its prize, or seen that there is
/// none. It is remembered, so that it can't be played or paid again.
/// </summary>
internal static class SettledLeagueTournament
{
    /// <summary>Settings key: the tournament's id.</summary>
    private const string IdKey = "League_SettledTournament";

    /// <summary>Settings key: 1 until the cloud has another tournament for the player.</summary>
    private const string PrizeTakenKey = "IsLeagueRewardClaimed";

    public static void MarkSettled(int tournamentId)
    {
        Settings.SetInt(IdKey, tournamentId);
        Settings.SetInt(PrizeTakenKey, 1);
    }

    /// <summary>Whether this tournament was settled last. It must not begin again when the clock is set back.</summary>
    public static bool IsSettled(int tournamentId) => tournamentId == Settings.GetInt(IdKey);

    /// <summary>There is no prize left to take.</summary>
    public static bool IsPrizeTaken => Settings.GetInt(PrizeTakenKey) != 0;

    /// <summary>The cloud has another tournament for the player, with a prize of its own.</summary>
    public static void ClearPrizeTaken() => Settings.SetInt(PrizeTakenKey, 0);
}
