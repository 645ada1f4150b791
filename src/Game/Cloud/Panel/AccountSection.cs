using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What this device and the player's row know of each other; synchronises at any time.</summary>
public sealed class AccountSection : DeveloperSection
{
    private Row? row;
    private IReadOnlyList<Row> purchases = [];

    public override string Title => "Account";

    public override int Place => 6;

    private static DataBaseManager Cloud => DataBaseManager.instance;

    public override void Look()
    {
        if (UserProfile.uniqueId.Length == 0) return;
        var key = new Row { ["Unique_Id"] = UserProfile.uniqueId };
        Online.Ask("look at the profile", services => services.Tables.Load(AccountRows.Table, key), answer =>
        {
            row = answer.Value;
            Changed();
        });
        Online.Ask("look at purchases", services => services.Tables.Query("PL_PurchaseDetails", "Unique_Id-index", key), answer => purchases = answer.Value?.Rows ?? []);
    }

    public override bool IsReady => UserProfile.instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var social = FacebookManager.instance;
        yield return new DeveloperLine($"Player ...{UserProfile.uniqueId[Math.Max(UserProfile.uniqueId.Length - 4, 0)..]}{(social.isUserLoggedIn() ? $", {social.MeName}" : "")}", "synchronise", () => Cloud.GetUserProfileData(UserProfile.uniqueId));
        yield return new DeveloperLine(Cloud.isSyncInProgress ? "A synchronisation is due or on its way" : Cloud.isSyncBefore ? "The last synchronisation has ended" : "Not synchronised yet", "take coins", Cloud.GetUserGold);
        yield return new DeveloperLine($"Here:  level {UserProfile.LastUnlokedLevel}, {UserProfile.CurrencyBalance} coins ({UserProfile.GetFreeGold()} gifts, {UserProfile.GetPurchasedGold()} bought, {UserProfile.GetSpentGold()} spent)", "save", () => Cloud.UpdateUserProfileData());
        if (row is not null)
        {
            var coins = Coins.Of(row);
            yield return new DeveloperLine($"Cloud: level {row.Number("LastUnlockedLevel")}, {coins.Balance} coins ({coins.Free} gifts, {coins.Bought} bought, {coins.Spent} spent)");
            foreach (var device in row.Text(AccountRows.BookColumn).Split(' ', StringSplitOptions.RemoveEmptyEntries)) yield return new DeveloperLine($"   {device}");
            yield return new DeveloperLine("The makers grant 50 coins", "do it", () => Grant(50));
            yield return new DeveloperLine("   or take 20 back", "do it", () => Grant(-20));
        }

        yield return new DeveloperLine($"{purchases.Count} purchases");
        yield return new DeveloperLine("A device of testers?", Cloud.isLocalTestDevice switch { -1 => "ask", 0 => "no", _ => "yes" }, () => Cloud.isTestDevice());
        yield return new DeveloperLine("What the row of somebody who pays would say", "save", Cloud.InsertPayingUserDara);
    }

    private static void Grant(int coins) =>
        Online.Ask("grant coins", services => services.Tables.Update(AccountRows.Table, new Row { ["Unique_Id"] = UserProfile.uniqueId }, [Change.Set("GoldsToAdd", coins)], new Test("Unique_Id", Comparison.Is, UserProfile.uniqueId)));
}
