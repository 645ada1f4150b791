using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Remembers who has won each level and paid each order on devices that several players share, and finds progress that
/// is missing or has come to somebody else. What a guest wins and buys belongs to whoever logs in next on that device.
/// </summary>
internal sealed class ProgressOwners
{
    /// <summary>Wins by their scores. No two wins have the same, so a level's score tells who has won it.</summary>
    private readonly Dictionary<int, Win> wins = [];

    /// <summary>Orders by their ids.</summary>
    private readonly Dictionary<string, PaidOrder> orders = [];

    private sealed record Win(int Level, int Stars, SharingPlayer Winner)
    {
        /// <summary>The winner; for a guest, whoever has logged in next.</summary>
        internal SharingPlayer Owner => Winner.ProgressOwner;
    }

    /// <param name="Devices">Devices with the order in their store's list: only they get its bombs.</param>
    private sealed record PaidOrder(Product Product, SharingPlayer Payer, List<string> Devices)
    {
        /// <summary>The payer; for a guest, whoever has logged in next.</summary>
        internal SharingPlayer Owner => Payer.ProgressOwner;
    }

    internal bool HasWonWith(int score) => wins.ContainsKey(score);

    internal void Won(SharingPlayer winner, int level, int stars, int score) =>
        wins[score] = new Win(level, stars, winner);

    /// <summary>Adds those orders of a device's list that are new.</summary>
    internal void Paid(SharingPlayer payer, string device, IEnumerable<StoreOrder> ordersOfDevice)
    {
        foreach (var order in ordersOfDevice)
        {
            var name = order.Product.Split('.')[^1];
            var product = Array.Find(Product.All, product => product.Name == name);
            orders.TryAdd(order.Id, new PaidOrder(product, payer, [device]));
        }
    }

    internal void DeviceWasCopied(string device, string copy)
    {
        foreach (var order in orders.Values.Where(order => order.Devices.Contains(device)))
            order.Devices.Add(copy);
    }

    /// <param name="player">Who plays.</param>
    /// <param name="levels">What the game shows them of their levels.</param>
    internal IEnumerable<string> FindLevelsOfOthers(
        SharingPlayer player,
        IEnumerable<(int Level, int Stars, int Score)> levels
    )
    {
        foreach (var (level, _, score) in levels)
            if (wins.TryGetValue(score, out var win) && win.Owner != player)
                yield return $"{player.Name} has level {level} as {win.Owner.Name} won it";
    }

    /// <param name="player">Who plays.</param>
    /// <param name="levels">What the game shows them of their levels.</param>
    internal IEnumerable<string> FindMissingResults(
        SharingPlayer player,
        (int Level, int Stars, int Score)[] levels
    )
    {
        var winsOfPlayer = wins.Where(win => win.Value.Owner == player);
        foreach (var winsOfLevel in winsOfPlayer.GroupBy(win => win.Value.Level))
        {
            var level = winsOfLevel.Key;
            var mostStars = winsOfLevel.Max(win => win.Value.Stars);
            var bestScore = winsOfLevel.Max(win => win.Key);
            var shown = Array.Find(levels, result => result.Level == level);
            if (shown.Stars == mostStars && shown.Score == bestScore)
                continue;
            var best = $"{mostStars} stars and {bestScore} points";
            yield return $"{player.Name} had {best} in level {level}, not {shown.Stars} and {shown.Score}";
        }
    }

    /// <summary>Each order must have brought its coins and bombs, and only once.</summary>
    /// <param name="player">Who plays.</param>
    /// <param name="device">Where they play.</param>
    /// <param name="boughtCoins">How many the game says they have bought.</param>
    /// <param name="bombs">How many they have.</param>
    internal IEnumerable<string> FindWrongPurchases(SharingPlayer player, string device, int boughtCoins, int bombs)
    {
        var paid = orders.Values.Where(order => order.Owner == player).ToArray();
        var paidCoins = paid.Sum(order => order.Product.Coins);
        if (boughtCoins != paidCoins)
            yield return $"{player.Name} has {boughtCoins} bought coins, not {paidCoins}";
        var paidBombs = paid.Where(order => order.Devices.Contains(device)).Sum(order => order.Product.Bombs);
        if (bombs != NewPlayer.Bombs + paidBombs)
            yield return $"{player.Name} has {bombs} bombs, not {NewPlayer.Bombs + paidBombs}";
    }
}
