using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's rank in the tournament of ghosts as they have seen it last. When they open the list, their row climbs
/// from there to their present rank.
/// </summary>
internal static class SeenGhostRank
{
    /// <summary>Settings key: the rank.</summary>
    internal const string Key = "TournamentUserRank";

    /// <returns>If it is not known, the present rank: then nothing climbs.</returns>
    internal static int Read(int presentRank) => Settings.GetInt(Key, presentRank);

    internal static void Store(int rank) => Settings.SetInt(Key, rank);
}
