using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The settings of a shared device are lost. They say who plays there, and so the game must find that out otherwise.
/// </summary>
public sealed class LostSettingsTests : PlayersTest
{
    /// <summary>What Ann has when the settings are lost.</summary>
    private const int AnnsLevel = 5,
        AnnsCoins = 1000;

    /// <summary>
    /// Ann still plays afterwards. Then Cy comes, who has an account from another device, and she returns.
    /// </summary>
    /// <param name="logsOut">Ann has logged out before.</param>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Lost_settings_cost_no_coins_and_no_levels(bool isSocial, bool logsOut)
    {
        var (ann, cy) = (new Player("ann", isSocial), Social("cy"));
        Play("other");
        Reach(cy, level: 3, hammers: 4);
        PlayAsAnnAfterBen(ann);
        var annsId = UserProfile.PlayerId;
        if (logsOut)
            LogOut();

        LoseSettings();
        Assert.Equal(annsId, UserProfile.PlayerId);
        AssertHasAllOfAnn();
        Assert.Equal(isSocial ? "ann" : "", SocialAccount.Name);

        LogIn(cy);
        Assert.Equal(3, State.Level);
        Assert.Equal(0, CoinTotal.Purchased.Count);

        LogIn(ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        AssertHasAllOfAnn();
    }

    /// <summary>A guest with coins has logged in as Ann, and her account could not be reached yet.</summary>
    [Fact]
    public void Lost_settings_leave_no_coins_behind()
    {
        var ann = ByMail("ann");
        Play("other");
        Reach(ann, level: 3, hammers: 4);
        Play(Shared);
        Sync();
        BuyCoins(AnnsCoins);
        Online.Switches.Read("fail 99 join profiles");
        LogIn(ann);
        Assert.Equal(Beginner.Level, State.Level);

        LoseSettings();
        LogIn(ann);
        Assert.Equal(3, State.Level);
        Assert.Equal(AnnsCoins, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// A file of a version before this one does not say whose coins it has: without the settings Ann could get another
    /// id.
    /// </summary>
    [Fact]
    public void Lost_settings_cost_no_coins_of_a_file_that_does_not_say_whose_they_are()
    {
        PlayAsAnnAfterBen(Social("ann"));
        var coins = Wallet.Balance;

        foreach (var name in (string[])["Player", "Face", "Mail", "Place"])
            Profile.Files.User.Document!.Root!.Element("CloudCoins")!.Attribute(name)!.Remove();
        Profile.Files.User.Save();
        LoseSettings();
        Sync();
        AssertHasAllOfAnn();
        Assert.Equal(coins, Wallet.Balance);
    }

    /// <summary>The device was Ann's first. Its settings are gone, and their copy.</summary>
    [Fact]
    public void Lost_settings_give_nobody_the_id_of_another_player()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play("other");
        Reach(ben, level: 3, hammers: 4);
        var his = UserProfile.PlayerId;
        Play(Shared);
        Reach(ann, level: 5, hammers: 9);
        var hers = UserProfile.PlayerId;
        LogIn(ben);
        LoseSettings();
        Assert.Equal(3, State.Level);
        Assert.Equal(ann.Person.Id, RowOf(hers).Text("FB_Id"));
        Assert.Equal(5, RowOf(hers).Number("LastUnlockedLevel"));
        Assert.NotEqual(hers, UserProfile.PlayerId);
        Assert.Equal(ben.Person.Id, RowOf(his).Text("FB_Id"));
    }

    /// <summary>Ann has taken over this device from Ben, and won levels and bought coins.</summary>
    private void PlayAsAnnAfterBen(Player ann)
    {
        Play(Shared);
        Reach(Social("ben"), level: 2, hammers: 3);
        if (!ann.IsSocial)
            SignUp(ann, isSomebodyElse: true);
        LogIn(ann);
        while (UserProfile.LastUnlockedLevel < AnnsLevel)
            Win(score: 300, stars: 3);
        BuyCoins(AnnsCoins);
        Sync();
    }

    private static void AssertHasAllOfAnn()
    {
        Assert.Equal(AnnsLevel, State.Level);
        Assert.Equal(AnnsCoins, CoinTotal.Purchased.Count);
    }
}
