using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// A guest logs in to an account that has been here before, or elsewhere: both become one player, and nothing that the
/// guest has won or bought is lost.
/// </summary>
public sealed class GuestLoginTests : PlayersTest
{
    /// <summary>The second login must not take the guest, who has joined by then, for somebody else.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_who_taps_twice_joins_once(bool isSocial)
    {
        Play("other");
        var ben = new Player("ben", isSocial);
        Reach(ben, level: 3, hammers: 4);

        // As a guest he comes further than his account.
        Play(Shared);
        Sync();
        for (var won = 0; won < 4; won++)
            Win(score: 400, stars: 2);
        Wallet.Add(50, CoinSource.Purchased);
        OwnedPowers.SetCount(PowerIds.Hammer, 6);

        LogIn(ben, seconds: 0);
        // The second tap. LogIn would log out of a social account first.
        if (isSocial)
            FacebookManager.Instance.Login();
        else
            LogIn(ben, seconds: 0);
        Stage.Run(5);
        Sync();
        Assert.Equal((Level: 5, Hammers: 6), State);
        Assert.Equal(50, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// A guest plays where Ann has left her progress, and turns out to be her: when she logs in, both become one.
    /// </summary>
    /// <param name="isSocial">Ann has a social account, not one by e-mail.</param>
    /// <param name="isAhead">The guest has come further than she had.</param>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_guest_brings_their_progress_along(bool isSocial, bool isAhead)
    {
        const string chosenName = "Ann";
        const int hour = 3600,
            longestTest = 60;
        Play(Shared);
        var (ann, ben) = (new Player("ann", isSocial), Social("ben"));
        Reach(ann, level: 3, hammers: 9);
        RewardGiver.GiveInfiniteLives(hour);
        PlayerName.SetFromCloud(chosenName);
        Sync();
        LogOut();

        // Ben has all of his erased. The device is nobody's then.
        LogIn(ben);
        Erase();
        Assert.Equal(Beginner, State);

        // The guest plays, uses one of the hammers that all new players get, and buys coins, more hammers, and an
        // hour of endless lives.
        Sync();
        for (var won = 0; won < (isAhead ? 4 : 1); won++)
            Win(score: 400, stars: 2);
        Wallet.Add(50, CoinSource.Purchased);
        OwnedPowers.Use(PowerIds.Hammer);
        OwnedPowers.Add(PowerIds.Hammer, 5);
        RewardGiver.GiveInfiniteLives(hour);

        // The higher level and the better score count. Her hammers are there again, and the bought ones with them.
        LogIn(ann);
        Sync();
        var joined = (Level: isAhead ? 5 : 3, Hammers: 9 + 5);
        Assert.Equal(joined, State);
        Assert.Equal(400, LevelRecords.Find(1, "")!.LevelScore);
        Assert.Equal(50, CoinTotal.Purchased.Count);
        Assert.InRange(InfiniteLives.CheckTimeLeft(), 2 * hour - longestTest, 2 * hour);

        // The name of a social account goes before the one that she has chosen.
        var (id, name) = isSocial ? (ann.Person.Id, ann.Name) : (FacebookManager.DefaultId, chosenName);
        Assert.Equal(id, FacebookManager.Instance.MyId);
        Assert.Equal(name, PlayerName.Current);

        // None of it is Ben's.
        LogIn(ben);
        Assert.Equal(1, State.Level);
        LogIn(ann);
        Assert.Equal(joined, State);
    }

    /// <summary>
    /// The guest buys coins before the cloud has ever answered, and while it does. Then Ann logs in.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_who_leaves_at_once_brings_all_coins(bool isSocial)
    {
        var ann = new Player("ann", isSocial);
        BeginAsGuestAfter(ann);
        ProfileSync.Begin();
        Stage.Step();
        Wallet.Add(1000, CoinSource.Purchased);
        LogIn(ann);
        Sync();
        Assert.Equal((Level: 3, Hammers: 9), State);
        Assert.Equal(1100, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// The cloud does not get to hear of a guest's last coins. Nobody could come back for them: so the guest stays, and
    /// Ann has to log in again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_guest_leaves_unsaved(bool isSocial)
    {
        var ann = new Player("ann", isSocial);
        BeginAsGuestAfter(ann);
        Stage.Run(1);

        // The mishap sits between the game and the cloud's tables until they are put back.
        var tables = Online.Current.Services.Tables;
        var mishap = Mishap.At(write: 1);
        LogIn(ann, seconds: 0.5f);
        Assert.True(mishap.HasCome);
        Assert.Equal(1, State.Level);
        Assert.Equal(100, CoinTotal.Purchased.Count);
        Assert.Equal(FacebookManager.DefaultId, FacebookManager.Instance.MyId);
        Assert.Equal(NoAddress, MailAccount.Address);

        Online.Current.Services.Tables = tables;
        LogIn(ann);
        Sync();
        Assert.Equal(3, State.Level);
        Assert.Equal(100, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// What a guest has bought did not get through at first. Then they log in where they have played before.
    /// </summary>
    [Fact]
    public void A_guest_takes_purchases_along()
    {
        Play(Shared);
        var ann = Social("ann");
        Reach(ann, level: 3, hammers: 9);
        var annsId = UserProfile.PlayerId;
        LogOut();
        LogIn(Social("ben"));
        Erase();
        Sync();

        const string order = "GPA.1";
        Online.Switches.Read("fail 1 tell PL_PurchaseDetails");
        var product = ProductCatalogue.Find(AdRemoval.Sku)!;
        PurchaseUpload.Insert(new BoughtProduct(product, order, true));
        Stage.Run(0.1f);

        LogIn(ann);
        Sync();
        Assert.Equal(annsId, BuyerOf(order));
    }

    /// <summary>
    /// The cloud knows what a guest has bought, under their own id. It cannot be given to Ann at the first try.
    /// </summary>
    [Fact]
    public void A_purchase_changes_hands_though_the_cloud_fails_once()
    {
        Play(Shared);
        var ann = Social("ann");
        Reach(ann, level: 3, hammers: 9);
        var annsId = UserProfile.PlayerId;
        LogOut();
        LogIn(Social("ben"));
        Erase();
        Sync();

        const string order = "GPA.2";
        var guest = UserProfile.PlayerId;
        PurchaseUpload.Insert(new BoughtProduct(ProductCatalogue.Find(AdRemoval.Sku)!, order, true));
        Stage.Run(0.1f);
        Assert.Equal(guest, BuyerOf(order));

        var hasFailed = false;
        InterceptedTables.Begin(request =>
        {
            var looksForPurchases =
                request.Method == nameof(ITables.Query)
                && request.Arguments[0] is "PL_PurchaseDetails"
                && request.Arguments[2] is Row key
                && key.Text("Unique_Id") == guest;
            if (looksForPurchases && !hasFailed)
            {
                hasFailed = true;
                throw new RequestFailedException(Outcome.Refused, "a mishap");
            }

            return request.PassOn();
        });
        LogIn(ann);
        Sync();
        Assert.True(hasFailed);
        Assert.Equal(annsId, BuyerOf(order));
    }

    /// <summary>
    /// A guest logs in as Ann, and her progress cannot be fetched yet: it still has to be joined with the guest's when
    /// Ben takes over.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_still_waits_to_be_joined_finds_its_player(bool isSocial)
    {
        var (ann, ben) = (new Player("ann", isSocial), Social("ben"));
        Play("other");
        Reach(ann, level: 3, hammers: 4);
        Play(Shared);
        Sync();
        Win(score: 900, stars: 2);
        OwnedPowers.SetCount(PowerIds.Hammer, 6);
        Wallet.Add(1000, CoinSource.Purchased);
        Online.Switches.Read("fail 99 join profiles");
        LogIn(ann);

        LogOut();
        LogIn(ben);
        Assert.Equal(Beginner, State);

        // She finds the level of her account, and all that she had as a guest.
        Online.Switches.FailuresLeft = 0;
        LogIn(ann);
        Sync();
        Assert.Equal((Level: 3, Hammers: 6), State);
        Assert.Equal(1000, CoinTotal.Purchased.Count);
        Assert.Equal(900, LevelRecords.Find(1, "")!.LevelScore);
    }

    /// <summary>A guest begins where Ann has left her progress, and buys a hundred coins at once.</summary>
    private void BeginAsGuestAfter(Player ann)
    {
        Play(Shared);
        Reach(ann, level: 3, hammers: 9);
        LogOut();

        // Whoever played last has had all of theirs erased.
        LogIn(Social("ben"));
        Erase();
        Wallet.Add(100, CoinSource.Purchased);
    }

    private static string? BuyerOf(string order) =>
        Online
            .Current.Services.Tables.Load("PL_PurchaseDetails", new Row { ["Order_Id"] = order })
            .GetAwaiter()
            .GetResult()
            ?.Text("Unique_Id");
}
