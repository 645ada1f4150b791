/*
 * Puts what the device holds of a player beside what the cloud holds, with buttons that
 * synchronise, save or change either side. Refresh sends two requests and returns at once; their
 * answers come later, fill row and purchases, and call NotifyChanged. Lines sends nothing itself:
 * it builds the text from these two fields and from the game's own state, so it also works before
 * an answer has come.
 */
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows what this device and the player's row in the cloud know of each other, and synchronises them at any time.
/// </summary>
public sealed class AccountSection : DeveloperSection
{
    /// <summary>The player's row in the cloud; null until it has come.</summary>
    private Row? row;

    /// <summary>
    /// Empty before the first answer, and again after an answer that brings no value: both read as
    /// "0 purchases".
    /// </summary>
    private IReadOnlyList<Row> purchases = [];

    public override string Title => "Account";

    public override int SortOrder => 6;

    public override void Refresh()
    {
        // Without an id nothing is asked, and what was fetched earlier stays.
        if (UserProfile.PlayerId.Length == 0)
            return;
        LoadRow();
        LoadPurchases();
    }

    private void LoadRow()
    {
        // Read here and not in the lambda, which may run later and on another thread.
        var key = CloudRow.KeyOfPlayer;
        Online.Send(
            "look at the profile",
            services => services.Tables.Load(AccountRow.Table, key),
            answer =>
            {
                // An answer without a value sets this back to null, and the lines about the cloud
                // disappear instead of showing old numbers.
                row = answer.Value;
                NotifyChanged();
            }
        );
    }

    private void LoadPurchases()
    {
        var key = CloudRow.KeyOfPlayer;
        Online.Send(
            "look at purchases",
            services => services.Tables.Query(PurchaseUpload.Table, PurchaseUpload.PlayerIndex, key),
            answer =>
            {
                purchases = answer.Value?.Rows ?? [];
                NotifyChanged();
            }
        );
    }

    public override bool IsReady => UserProfile.Instance != null;

    /// <summary>
    /// The spreads run all three iterators to their end here, so every line is made from the same
    /// state of the fields.
    /// </summary>
    public override IEnumerable<DeveloperLine> Lines() => [.. LinesOfDevice(), .. LinesOfRow(), .. OtherLines()];

    private static IEnumerable<DeveloperLine> LinesOfDevice()
    {
        var social = FacebookManager.Instance;
        // Math.Max keeps the start of the cut from falling below zero: an id of 10 letters is cut
        // from index 6, an empty one from 0, which leaves no text.
        const int lettersShown = 4;

        // Pictures of this panel get passed on, so they must not show a whole id.
        var endOfId = UserProfile.PlayerId[Math.Max(UserProfile.PlayerId.Length - lettersShown, 0)..];
        var name = social.IsLoggedIn() ? $", {social.MyName}" : "";
        yield return new DeveloperLine($"Player ...{endOfId}{name}", "synchronise", () => ProfileSync.Begin());
        yield return new DeveloperLine(StateOfSync, "take coins", CoinDownload.Fetch);
        yield return new DeveloperLine(
            $"Here:  level {UserProfile.LastUnlockedLevel}, {Describe(PlayerCoins.Current)}",
            "save",
            () => ProfileUpload.Update()
        );
    }

    private IEnumerable<DeveloperLine> LinesOfRow()
    {
        if (row is null)
            yield break;
        yield return new DeveloperLine(
            $"Cloud: level {row.Number(ProfileColumn.LastUnlockedLevel)}, {Describe(Coins.Of(row))}"
        );
        // The column holds entries parted by spaces. Each gets a line of its own, and doubled
        // spaces make no blank ones.
        foreach (var entry in row.Text(RowCoins.BookColumn).Split(' ', StringSplitOptions.RemoveEmptyEntries))
            yield return new DeveloperLine($"   {entry}");
        yield return new DeveloperLine(
            $"Use of data: {Describe(ConsentController.Consent.ToColumns())} here, {Describe(row)} there",
            "take the newer",
            () => ConsentController.Consent.ApplyNewerAnswer(row)
        );
        yield return new DeveloperLine("The makers grant 50 coins", "do it", () => Grant(50));
        yield return new DeveloperLine("   or take 20 back", "do it", () => Grant(-20));
    }

    private IEnumerable<DeveloperLine> OtherLines()
    {
        yield return new DeveloperLine($"{purchases.Count} purchases");
        // Null is a third state beside yes and no, so this can't become a plain bool without
        // losing "ask".
        var isTestDevice = TestDevice.BelongsToTester switch
        {
            null => "ask",
            false => "no",
            true => "yes",
        };
        yield return new DeveloperLine("A device of testers?", isTestDevice, TestDevice.LookUp);
        yield return new DeveloperLine("What the row of somebody who pays would say", "save", PayingPlayerUpload.Send);
    }

    /// <summary>
    /// IsPending is tested first: while another synchronisation is due, the end of an earlier one
    /// isn't reported.
    /// </summary>
    private static string StateOfSync =>
        SyncState.IsPending ? "A synchronisation is due or on its way"
        : SyncState.HasCompleted ? "The last synchronisation has ended"
        : "Not synchronised yet";

    private static string Describe(Coins coins) =>
        $"{coins.Balance} coins ({coins.Free} gifts, {coins.Bought} bought, {coins.Spent} spent)";

    /// <summary>
    /// Only the number 1 counts as consent; any other reads as "no".
    /// </summary>
    private static string Describe(Row consent) => consent.Number(ConsentData.PersonalDataKey) == 1 ? "yes" : "no";

    private static void Grant(int coins)
    {
        var key = CloudRow.KeyOfPlayer;
        // Otherwise the update would make a row for a player who has none.
        var mustExist = CloudRow.MustExist(key);
        // No answer is listened for, so this section doesn't hear whether the update was refused.
        Online.Send("grant coins", services =>
            services.Tables.Update(AccountRow.Table, key, [Change.Set(ProfileColumn.GrantedCoins, coins)], mustExist)
        );
    }
}
