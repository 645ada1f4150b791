using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

public sealed class CoinAndPowerTests : ProfileTest
{
    private TextView Label()
    {
        var label = new SceneObject("coins").Add<TextView>();
        var holder = new SceneObject("holder");
        holder.SetActive(false);
        holder.Add<CoinLabel>().CoinsText = label;
        holder.SetActive(true);
        Stage.Run(1.2f);
        return label;
    }

    [Fact]
    public void Coins_are_counted_by_how_they_came_and_went()
    {
        Start();
        UserProfile.AddCoins(100, source: "Purchased");
        UserProfile.AddCoins(30, source: "Free");
        UserProfile.AddCoins(7);
        Assert.True(UserProfile.SpendCoins(50, updatesCloud: true));
        Assert.False(UserProfile.SpendCoins(108, updatesCloud: true));
        Assert.Equal(107, UserProfile.CoinBalance);
        Assert.Equal(("107", "100", "30", "50"), (Gold(), Gold("PurchasedGold"), Gold("FreeGold"), Gold("SpentGold")));
        Assert.Equal(30, Profile.GetLevelRecord(1, "")!.FreeCoins);
        Assert.True(UserProfile.SpendCoins(107));
        Assert.Equal("0", Gold());
    }

    [Fact]
    public void The_label_leaves_out_what_is_still_on_the_way()
    {
        Start();
        var label = Label();
        Assert.Equal("20", label.Text);
        UserProfile.AddCoins(1234547, source: "Purchased");
        Assert.Equal("1,234,567", label.Text);
        CoinLabel.CoinsInFlight = 1234547;
        Assert.Equal("20", label.Text);
        UserProfile.SpendCoins(UserProfile.CoinBalance);
        CoinLabel.CoinsInFlight = 0;
        Assert.Equal("0", label.Text);
    }

    [Fact]
    public void Without_the_cloud_a_grant_is_a_grant_and_no_more()
    {
        Start();
        Constants.IsCloudEnabled = false;
        UserProfile.AddCoins(10, source: "Purchased");
        Assert.Equal(30, UserProfile.CoinBalance);
    }

    [Fact]
    public void Powers_are_used_and_counted()
    {
        Start();
        Profile.SetPowerCount(PowerIds.Hammer, 1, isPowerUsed: true);
        Profile.SetPowerCount(99, 5, isPowerUsed: true);
        Assert.Equal((1, 0), (Profile.GetPowerCount(PowerIds.Hammer), Profile.GetPowerCount(99)));
        Assert.Equal(1, Settings.GetInt("TotalPower2Used"));
        Assert.False(Settings.Has("TotalPower99Used"));
    }

    [Theory]
    [InlineData(GameRewardType.BombPower, PowerIds.Bomb)]
    [InlineData(GameRewardType.RocketBoxPower, PowerIds.RocketBox)]
    [InlineData(GameRewardType.PlusThreeMoves, PowerIds.PlusThreeMoves)]
    [InlineData(GameRewardType.CookieKid, PowerIds.WateringCan)]
    [InlineData(GameRewardType.Swap, 0)]
    [InlineData(GameRewardType.Stripe, 0)]
    public void A_reward_fills_its_power(GameRewardType reward, int power)
    {
        Start();
        Profile.GiveReward(reward, 3, 0);
        Assert.All(Profile.Powers, p => Assert.Equal(p.Id == power ? 5 : 2, p.Count));
        Assert.Equal(3, Profile.GetLevelRecord(1, "")!.FreePowers);
    }

    [Fact]
    public void Reward_texts_that_make_no_sense_are_left_out()
    {
        Start();
        var rewards = RewardTexts.ReadAll("HammerPower_2,Coin_abc,Coin,,Nonsense_4,2_5,+2_5");
        Assert.Equal([new(GameRewardType.HammerPower, 2, 0), new(GameRewardType.Coin, 0, 0)], rewards);
    }

    [Fact]
    public void Endless_lives_add_up_while_they_run()
    {
        Start();
        long Left() => Settings.GetText(InfiniteLives.EndKey).ToLongOrDefault(0) - UnixTime.Now;
        Profile.GiveReward(GameRewardType.InfiniteLife, 2, 30);
        Assert.Equal(1800, Left());
        Profile.GiveReward(GameRewardType.InfiniteLife, 2, 0);
        Assert.Equal(9000, Left());
        Time.Advance(9001);
        Profile.GiveInfiniteLives(60);
        Assert.Equal(60, Left());
    }

    [Fact]
    public void The_power_offer_needs_a_video_and_the_right_level()
    {
        Start();
        UserProfile.SetLastUnlockedLevel(6);
        Assert.False(ComboOffer.IsPossible);
        AdMobController.Instance.Init();
        Stage.Run(4.1f);
        Assert.True(ComboOffer.IsPossible);
        for (var taken = 0; taken < 5; taken++)
            new ComboOffer().Take();
        Assert.False(ComboOffer.IsPossible);
        // The next session has its own.
        SessionManager.Instance.BeginNextSession();
        Assert.True(ComboOffer.IsPossible);
    }

    [Fact]
    public void Bought_coins_that_nobody_confirms_go_back()
    {
        Start();
        UserProfile.AddCoins(100, source: UserProfile.PurchasedCoinsSource);
        var product = new CatalogueProduct { Rewards = [new PurchaseReward { Kind = "coin", Count = 100 }] };
        foreach (var (isConfirmed, balance) in ((bool, int)[])[(true, 120), (false, 20)])
        {
            Profile.StartRoutine(Profile.TakeBackUnconfirmedCoins(product, () => isConfirmed));
            Stage.Run(10.1f);
            Assert.Equal(balance, UserProfile.CoinBalance);
        }
    }

    [Fact]
    public void A_new_account_keeps_the_coins_that_the_game_shows()
    {
        Start();
        UserProfile.AddCoins(50, source: "Free");
        UserProfile.SetCoins(300, false);
        Profile.DeleteUserData();
        Assert.Equal(("300", "0"), (Gold(), Gold("FreeGold")));
    }
}
