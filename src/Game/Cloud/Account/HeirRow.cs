using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Works out what a player's present row says once it has inherited from their rows that have ended. It gets what is
/// worth keeping: bought coins that are not spent, and a higher league.
/// </summary>
internal static class HeirRow
{
    /// <param name="ended">The rows before it: each of them names the next as its heir.</param>
    /// <example>
    /// The rows A and B have ended, and C is the present one. Most often B has inherited from A before it ended: then C
    /// gets the coins of A with those of B. If not, C inherits from both.
    /// </example>
    internal static Row InheritFromAll(Row present, List<Row> ended)
    {
        foreach (var (place, row) in ended.Index())
        {
            Row[] laterRows = [.. ended.Skip(place + 1), present];
            var isPassedOn = laterRows.Any(later => HasInherited(later, from: row));
            if (!isPassedOn)
                present = Inherit(present, row);
        }

        return present;
    }

    /// <summary>Asks for the coins only, as the league always comes in the same write.</summary>
    private static bool HasInherited(Row heir, Row from) => new CoinInheritance(ended: from, heir).IsDone;

    private static Row Inherit(Row heir, Row ended)
    {
        var row = new Row(heir);
        RowCoins.Write(new CoinInheritance(ended, heir).MakeHeirBook(), row);
        if (LeagueInCloud.ReadFrom(ended) > LeagueInCloud.ReadFrom(heir))
            row[LeagueInCloud.Column] = ended.Text(LeagueInCloud.Column);
        return row;
    }
}
