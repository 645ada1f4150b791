using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Remembers which player has won each level and paid each order, and finds progress that is missing or has come to
/// somebody else.
/// </summary>
internal sealed class ProgressOwners
{
    /// <summary>Those of a new player in UserData.xml.</summary>
    private const int FirstBombs = 2;

    /// <summary>By score. No two wins have the same, so a level's score tells who has won it.</summary>
    private readonly Dictionary<int, Win> wins = [];

    /// <summary>By the order's id.</summary>
    private readonly Dictionary<string, PaidOrder> orders = [];

    private sealed record Win(int Level, int Stars, SharingPlayer Winner);

    /// <param name="Devices">Where the order is in the store's list: only they get its bombs.</param>
    private sealed record PaidOrder(Product Product, SharingPlayer Payer, List<string> Devices);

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
            if (wins.TryGetValue(score, out var win) && win.Winner.ProgressOwner != player)
                yield return $"{player.Name} has level {level} as {win.Winner.ProgressOwner.Name} won it";
    }

    /// <param name="player">Who plays.</param>
    /// <param name="levels">What the game shows them of their levels.</param>
    internal IEnumerable<string> FindMissingResults(
        SharingPlayer player,
        (int Level, int Stars, int Score)[] levels
    )
    {
        var winsOfPlayer = wins.Where(win => win.Value.Winner.ProgressOwner == player);
        foreach (var winsOfLevel in winsOfPlayer.GroupBy(win => win.Value.Level))
        {
            var level = winsOfLevel.Key;
            var (stars, score) = (winsOfLevel.Max(win => win.Value.Stars), winsOfLevel.Max(win => win.Key));
            var shown = Array.Find(levels, result => result.Level == level);
            if ((shown.Stars, shown.Score) == (stars, score))
                continue;
            var best = $"{stars} stars and {score} points";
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
        var paid = orders.Values.Where(order => order.Payer.ProgressOwner == player).ToArray();
        var paidCoins = paid.Sum(order => order.Product.Coins);
        if (boughtCoins != paidCoins)
            yield return $"{player.Name} has {boughtCoins} bought coins, not {paidCoins}";
        var paidBombs = paid.Where(order => order.Devices.Contains(device)).Sum(order => order.Product.Bombs);
        if (bombs != FirstBombs + paidBombs)
            yield return $"{player.Name} has {bombs} bombs, not {FirstBombs + paidBombs}";
    }
}
