using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The settings of a shared device are lost. They say who plays there, and so the game must find that out otherwise.
/// </summary>
public sealed class LostSettingsTests : PlayersTest
{
    /// <summary>The settings say who plays here. They and their copy are gone when the game starts again.</summary>
    private void LoseSettings()
    {
        var folder = Stage.DataFolder!;
        Stage.Dispose();
        foreach (var file in Directory.GetFiles(folder, "settings.json*"))
            File.Delete(file);
        PlayAgain();
        FacebookManager.Instance.StartUp();
        Stage.Run(5);
        Sync();
    }

    /// <summary>Ann has played here after Ben, and has logged out, or not. Then Cy comes.</summary>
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
        Play(Shared);
        Reach(Social("ben"), level: 2, hammers: 3);
        if (!isSocial)
            SignUp(ann, isSomebodyElse: true);
        LogIn(ann);
        while (UserProfile.LastUnlockedLevel < 5)
            Win(score: 300, stars: 3);
        Wallet.Add(1000, CoinSource.Purchased);
        Sync();
        var annsId = UserProfile.PlayerId;
        if (logsOut)
            LogOut();

        LoseSettings();
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(5, State.Level);
        Assert.Equal(1000, CoinTotal.Purchased.Count);
        Assert.Equal(isSocial ? "ann" : "", SocialAccount.Name);

        LogIn(cy);
        Assert.Equal(3, State.Level);
        Assert.Equal(0, CoinTotal.Purchased.Count);

        LogIn(ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(5, State.Level);
        Assert.Equal(1000, CoinTotal.Purchased.Count);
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
        Wallet.Add(1000, CoinSource.Purchased);
        Online.Switches.Read("fail 99 join profiles");
        LogIn(ann);
        Assert.Equal(1, State.Level);

        LoseSettings();
        LogIn(ann);
        Assert.Equal(3, State.Level);
        Assert.Equal(1000, CoinTotal.Purchased.Count);
    }

    /// <summary>A file of a version before this one does not say whose coins it has.</summary>
    [Fact]
    public void Coins_stay_the_same_under_another_id()
    {
        var ann = Social("ann");
        Play(Shared);
        Reach(Social("ben"), level: 2, hammers: 3);
        LogIn(ann);
        while (UserProfile.LastUnlockedLevel < 5)
            Win(score: 300, stars: 3);
        Wallet.Add(1000, CoinSource.Purchased);
        Sync();
        var coins = Wallet.Balance;

        foreach (var name in (string[])["Player", "Face", "Mail", "Place"])
            Profile.Files.User.Document!.Root!.Element("CloudCoins")!.Attribute(name)!.Remove();
        Profile.Files.User.Save();
        LoseSettings();
        Sync();
        Assert.Equal(5, State.Level);
        Assert.Equal(1000, CoinTotal.Purchased.Count);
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
}
