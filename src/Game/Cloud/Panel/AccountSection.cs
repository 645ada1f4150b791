using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What this device and the player's row know of each other; synchronises at any time.</summary>
public sealed class AccountSection : DeveloperSection
{
    private Row? row;
    private IReadOnlyList<Row> purchases = [];

    public override string Title => "Account";

    public override int Place => 6;

    private static CloudGateway Cloud => CloudGateway.Instance;

    public override void Look()
    {
        if (UserProfile.PlayerId.Length == 0) return;
        var key = new Row { ["Unique_Id"] = UserProfile.PlayerId };
        Online.Ask("look at the profile", services => services.Tables.Load(AccountRows.Table, key), answer =>
        {
            row = answer.Value;
            Changed();
        });
        Online.Ask("look at purchases", services => services.Tables.Query("PL_PurchaseDetails", "Unique_Id-index", key), answer => purchases = answer.Value?.Rows ?? []);
    }

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var social = FacebookManager.Instance;
        yield return new DeveloperLine($"Player ...{UserProfile.PlayerId[Math.Max(UserProfile.PlayerId.Length - 4, 0)..]}{(social.IsLoggedIn() ? $", {social.MyName}" : "")}", "synchronise", () => Cloud.BeginSync(UserProfile.PlayerId));
        yield return new DeveloperLine(Cloud.IsSyncPending ? "A synchronisation is due or on its way" : Cloud.IsFirstSyncDone ? "The last synchronisation has ended" : "Not synchronised yet", "take coins", Cloud.FetchCoins);
        yield return new DeveloperLine($"Here:  level {UserProfile.LastUnlockedLevel}, {UserProfile.CoinBalance} coins ({UserProfile.GetFreeCoins()} gifts, {UserProfile.GetPurchasedCoins()} bought, {UserProfile.GetSpentCoins()} spent)", "save", () => Cloud.UpdateProfile());
        if (row is not null)
        {
            var coins = Coins.Of(row);
            yield return new DeveloperLine($"Cloud: level {row.Number("LastUnlockedLevel")}, {coins.Balance} coins ({coins.Free} gifts, {coins.Bought} bought, {coins.Spent} spent)");
            foreach (var device in row.Text(RowCoins.BookColumn).Split(' ', StringSplitOptions.RemoveEmptyEntries)) yield return new DeveloperLine($"   {device}");
            yield return new DeveloperLine("The makers grant 50 coins", "do it", () => Grant(50));
            yield return new DeveloperLine("   or take 20 back", "do it", () => Grant(-20));
        }

        yield return new DeveloperLine($"{purchases.Count} purchases");
        yield return new DeveloperLine("A device of testers?", CloudGateway.TestDeviceState switch { -1 => "ask", 0 => "no", _ => "yes" }, () => Cloud.IsTestDevice());
        yield return new DeveloperLine("What the row of somebody who pays would say", "save", Cloud.SavePayingPlayer);
    }

    private static void Grant(int coins) =>
        Online.Ask("grant coins", services => services.Tables.Update(AccountRows.Table, new Row { ["Unique_Id"] = UserProfile.PlayerId }, [Change.Set("GoldsToAdd", coins)], new Test("Unique_Id", Comparison.Is, UserProfile.PlayerId)));
}
