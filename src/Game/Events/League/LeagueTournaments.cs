using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The two tournaments of the leagues, for blasts and for stars, and which of them the player is in or can get into.
/// Only one can run at a time.
/// </summary>
public static class LeagueTournaments
{
    /// <summary>Settings key: the kind of the last tournament, as a number. This version only writes it.</summary>
    public const string KindKey = "League_TournamentType";

    /// <summary>All kinds but None.</summary>
    internal static readonly LeagueTournamentType[] Kinds = [LeagueTournamentType.Blast, LeagueTournamentType.Star];

    /// <summary>What brings points in the tournament that runs or can be entered.</summary>
    public static LeagueTournamentType CurrentKind { get; private set; } = LeagueTournamentType.None;

    /// <summary>The tournament that runs or can be entered; null between two.</summary>
    public static ISlotTournament? Current => Find(CurrentKind);

    /// <summary>The player has a place in the current tournament. Its time may be over.</summary>
    public static bool HasPlace => Current is { IsRunning: true } or { IsOver: true };

    public static void SetCurrent(LeagueTournamentType kind) => CurrentKind = kind;

    /// <returns>Null for <see cref="LeagueTournamentType.None"/>.</returns>
    public static ISlotTournament? Find(LeagueTournamentType kind) =>
        kind switch
        {
            LeagueTournamentType.Blast => BlastTournamentController.Instance,
            LeagueTournamentType.Star => StarTournamentController.Instance,
            _ => null,
        };

    /// <param name="kind">One of <see cref="Kinds"/>.</param>
    internal static ISlotTournament Require(LeagueTournamentType kind) =>
        Find(kind) ?? throw new ArgumentOutOfRangeException(nameof(kind), kind, "There is no such tournament");

    /// <summary>The kind that the cloud calls so; None for any other text.</summary>
    internal static LeagueTournamentType ParseKind(string name) =>
        name switch
        {
            nameof(LeagueTournamentType.Blast) => LeagueTournamentType.Blast,
            nameof(LeagueTournamentType.Star) => LeagueTournamentType.Star,
            _ => LeagueTournamentType.None,
        };

    /// <summary>For other versions of the game; see <see cref="KindKey"/>.</summary>
    internal static void StoreKind(LeagueTournamentType kind) => Settings.SetInt(KindKey, (int)kind);

    /// <summary>The setting with the prize for the player's place.</summary>
    internal static string PrizeKey(LeagueTournamentType kind) => $"League_{kind}_Rewards";
}
