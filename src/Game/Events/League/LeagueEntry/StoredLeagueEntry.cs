using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores how far the player is with getting into a tournament of the leagues. It is forgotten with the tournament.
/// </summary>
internal static class StoredLeagueEntry
{
    private const string ScoreKey = "League_EntryScore";

    /// <summary>Settings key: set once the player has seen that there is a tournament to get into.</summary>
    internal const string SeenKey = "League_startScreen";

    private static string IdKey(LeagueTournamentType kind) => $"League_{kind}TournamentID";

    /// <summary>Points that the player has won for getting in.</summary>
    public static int Score
    {
        get => Settings.GetInt(ScoreKey);
        set => Settings.SetInt(ScoreKey, value);
    }

    public static bool IsSeen => Settings.Has(SeenKey);

    public static void MarkSeen() => Settings.SetInt(SeenKey, 1);

    /// <summary>The tournament of a kind that the player is getting into, or has got into; 0 for none.</summary>
    public static int TournamentIdOf(LeagueTournamentType kind) => Settings.GetText(IdKey(kind)).ToIntOrDefault(0);

    /// <summary>The player was getting into another tournament than this one.</summary>
    public static bool IsForOtherThan(LeagueTournamentRow tournament) =>
        LeagueTournaments.Kinds.Select(TournamentIdOf).Any(id => id != 0 && id != tournament.Id);

    public static void StoreTournament(LeagueTournamentRow tournament) =>
        Settings.SetText(IdKey(tournament.Kind), tournament.Id.ToString(CultureInfo.InvariantCulture));

    public static void Delete()
    {
        Settings.Delete(ScoreKey, SeenKey);
        foreach (var kind in LeagueTournaments.Kinds)
            Settings.Delete(IdKey(kind));
    }
}
