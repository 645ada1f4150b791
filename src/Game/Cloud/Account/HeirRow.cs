using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Works out what a player's present row says once it has inherited from their rows that have ended. It gets what is
/// worth keeping: bought coins that are not spent, and a higher league.
/// </summary>
internal static class HeirRow
{
    /// <param name="ended">The rows before it: each of them names the next as its heir.</param>
    internal static Row InheritFromAll(Row present, List<Row> ended)
    {
        foreach (var (place, row) in ended.Index())
        {
            // If a later row has inherited from this one, the present row gets it from there.
            var hasLaterRowInherited = ended.Skip(place + 1).Any(later => new CoinInheritance(row, later).IsDone);
            if (!hasLaterRowInherited)
                present = Inherit(present, row);
        }

        return present;
    }

    private static Row Inherit(Row heir, Row ended)
    {
        var coins = new CoinInheritance(ended, heir);
        if (coins.IsDone)
            return heir;

        var row = new Row(heir);
        RowCoins.Write(coins.PassOn(), row);
        if (LeagueInCloud.Of(ended) > LeagueInCloud.Of(heir))
            row[LeagueInCloud.Column] = ended.Text(LeagueInCloud.Column);
        return row;
    }
}
