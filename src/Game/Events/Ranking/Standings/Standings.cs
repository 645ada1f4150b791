using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The rules by which players are ranked in tournaments and in each <see cref="StandingsList"/>.</summary>
public static class Standings
{
    /// <summary>The last place that wins a prize.</summary>
    public const int LastPrizeRank = 10;

    private const int MaxNameLength = 24;

    /// <summary>The highest score first; equal scores keep their order.</summary>
    public static List<TournamentPlayer> Sort(IEnumerable<TournamentPlayer> players) =>
        [.. players.OrderByDescending(one => one.Score)];

    /// <summary>
    /// Gives the players of a sorted list their places. Equal scores share the place of the first of them, and the next
    /// one skips theirs: 1, 2, 2, 4.
    /// </summary>
    public static IEnumerable<(TournamentPlayer Player, int Rank)> WithRanks(IReadOnlyList<TournamentPlayer> players)
    {
        var rank = 1;
        for (var i = 0; i < players.Count; i++)
        {
            if (i > 0 && players[i].Score != players[i - 1].Score)
                rank = i + 1;
            yield return (players[i], rank);
        }
    }

    /// <summary>The player's own place; 0 if the list does not have them.</summary>
    public static int FindPlayerRank(IReadOnlyList<TournamentPlayer> players) =>
        WithRanks(players).FirstOrDefault(one => one.Player.IsMe).Rank;

    /// <summary>
    /// Makes a name fit into a row. Names of others come from a table that anybody may write to: they may have line
    /// breaks, marks or a thousand letters.
    /// </summary>
    public static string Readable(string name)
    {
        var letters = name.Select(letter => IsPlain(letter) ? letter : ' ').ToArray();
        var words = new string(letters).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var line = new StringInfo(PersonName.WithoutPiledAccents(string.Join(' ', words)));
        return line.LengthInTextElements <= MaxNameLength
            ? line.String
            : line.SubstringByTextElements(0, MaxNameLength - 1) + "…";
    }

    private static bool IsPlain(char letter) =>
        !char.IsControl(letter) && !char.IsSeparator(letter) && letter is not ('<' or '>');
}
