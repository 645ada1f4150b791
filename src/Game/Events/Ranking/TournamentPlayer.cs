using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A player in the list of a tournament.</summary>
/// <param name="SlotNumber">Of the group that competes with each other; 0 for a list that has no groups.</param>
public sealed record TournamentPlayer(string PlayerId, string Name, int Score, int SlotNumber = 0)
{
    public bool IsMe => PlayerId == UserProfile.PlayerId;
}

/// <summary>The rule by which all lists of the best are ranked.</summary>
public static class Standings
{
    /// <summary>The last place that wins a prize.</summary>
    public const int LastPrize = 10;

    private const int LongestName = 24;

    /// <summary>The highest first; equal scores keep their order.</summary>
    public static List<TournamentPlayer> Sort(IEnumerable<TournamentPlayer> players) => [.. players.OrderByDescending(one => one.Score)];

    /// <summary>Places in a sorted list. Equal scores share the place of the first of them, and the next one skips theirs: 1, 2, 2, 4.</summary>
    public static IEnumerable<(TournamentPlayer Player, int Rank)> Of(IReadOnlyList<TournamentPlayer> players)
    {
        var rank = 1;
        for (var i = 0; i < players.Count; i++)
        {
            if (i > 0 && players[i].Score != players[i - 1].Score) rank = i + 1;
            yield return (players[i], rank);
        }
    }

    /// <summary>The player's own place; 0 for one who is not in the list.</summary>
    public static int OfPlayer(IReadOnlyList<TournamentPlayer> players) => Of(players).FirstOrDefault(one => one.Player.IsMe).Rank;

    /// <summary>Names of others come from a table that anybody may write to: they stay on one line, and are cut if too long.</summary>
    public static string Readable(string name)
    {
        var line = string.Join(' ', new string([.. name.Select(letter => char.IsControl(letter) || char.IsSeparator(letter) || letter is '<' or '>' ? ' ' : letter)]).Split(' ', StringSplitOptions.RemoveEmptyEntries));
        line = People.WithoutPiles(line);
        var letters = new System.Globalization.StringInfo(line);
        return letters.LengthInTextElements <= LongestName ? line : letters.SubstringByTextElements(0, LongestName - 1) + "…";
    }
}
