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
        holder.Add<GameCurrency>().txtCurrency = label;
        holder.SetActive(true);
        Stage.Run(1.2f);
        return label;
    }

    [Fact]
    public void Coins_are_counted_by_how_they_came_and_went()
    {
        Start();
        UserProfile.AddCurrency(100, goldType: "Purchased");
        UserProfile.AddCurrency(30, goldType: "Free");
        UserProfile.AddCurrency(7);
        Assert.True(UserProfile.DeductCurrency(50, shouldUpdateAWS: true, enableLoading: true));
        Assert.False(UserProfile.DeductCurrency(108, shouldUpdateAWS: true, enableLoading: true));
        Assert.Equal(107, UserProfile.CurrencyBalance);
        Assert.Equal(("107", "100", "30", "50"), (Gold(), Gold("PurchasedGold"), Gold("FreeGold"), Gold("SpentGold")));
        Assert.Equal(30, Profile.GetLevelData(1, "")!.FreeCoins);
        Assert.True(UserProfile.DeductCurrency(107));
        Assert.Equal("0", Gold());
    }

    [Fact]
    public void The_label_leaves_out_what_is_still_on_the_way()
    {
        Start();
        var label = Label();
        Assert.Equal("20", label.Text);
        UserProfile.AddCurrency(1234547, goldType: "Purchased");
        Assert.Equal("1,234,567", label.Text);
        GameCurrency.CoinsInFlight = 1234547;
        Assert.Equal("20", label.Text);
        UserProfile.DeductCurrency(UserProfile.CurrencyBalance);
        GameCurrency.CoinsInFlight = 0;
        Assert.Equal("0", label.Text);
    }

    [Fact]
    public void Without_the_cloud_a_grant_is_a_grant_and_no_more()
    {
        Start();
        Constants.AWSSync = false;
        UserProfile.AddCurrency(10, goldType: "Purchased", skuData: new SkuData { purchaserewardsdata = [new() { rewardtype = "coin", rewardvalue = 10 }] });
        Assert.Equal(30, UserProfile.CurrencyBalance);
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
    [InlineData(GameRewardType.CookieKid, PowerIds.CookieKid)]
    [InlineData(GameRewardType.Swap, 0)]
    [InlineData(GameRewardType.Stripe, 0)]
    public void A_reward_fills_its_power(GameRewardType reward, int power)
    {
        Start();
        Profile.UpdateCollectedRewards(reward, 3, 0);
        Assert.All(Profile.PowerDetails, p => Assert.Equal(p._powerId == power ? 5 : 2, p._powerCount));
        Assert.Equal(3, Profile.GetLevelData(1, "")!.FreePowers);
    }

    [Fact]
    public void Reward_texts_that_make_no_sense_are_left_out()
    {
        Start();
        var rewards = Profile.GetRewardsFromString(["HammerPower_2", "Coin_abc", "Coin", "", "Nonsense_4", "2_5", "+2_5"]);
        Assert.Equal([new(GameRewardType.HammerPower, 2, 0), new(GameRewardType.Coin, 0, 0)], rewards);
    }

    [Fact]
    public void Endless_lives_add_up_while_they_run()
    {
        Start();
        long Left() => Settings.GetText(InfiniteLives.End).TryParseLong(0) - UnixTime.Now;
        Profile.UpdateCollectedRewards(GameRewardType.InfiniteLife, 2, 30);
        Assert.Equal(1800, Left());
        Profile.UpdateCollectedRewards(GameRewardType.InfiniteLife, 2, 0);
        Assert.Equal(9000, Left());
        Time.Advance(9001);
        Profile.InFinteLife(60);
        Assert.Equal(60, Left());
    }

    [Fact]
    public void The_power_offer_needs_a_video_and_the_right_level()
    {
        Start();
        UserProfile.SetLastUnlokedLevel(6);
        Assert.False(Profile.IsComboPowerAvailable());
        AdMobController.Instance.Init();
        Stage.Run(4.1f);
        Assert.True(Profile.IsComboPowerAvailable());
        Profile.PowerComboPerSessionCount = 6;
        Assert.False(Profile.IsComboPowerAvailable());
        // The next session has its own.
        SessionManager.Instance.UpdateSession();
        Assert.True(Profile.IsComboPowerAvailable());
    }

    [Fact]
    public void Bought_coins_that_nobody_confirms_go_back()
    {
        Start();
        UserProfile.AddCurrency(100, goldType: UserProfile.PurchasedGoldType);
        var product = new SkuData { purchaserewardsdata = [new PurchaseRewards { rewardtype = "coin", rewardvalue = 100 }] };
        Profile.totalRequests = 1;
        // One that was confirmed meanwhile, and one that never is.
        foreach (var balance in (int[])[120, 20])
        {
            Profile.StartRoutine(Profile.StartThresholdTimerForAddGolds(product));
            Stage.Run(10.1f);
            Assert.Equal(balance, UserProfile.CurrencyBalance);
            Profile.requestCounter = 1;
        }
    }

    [Fact]
    public void A_new_account_keeps_the_coins_that_the_game_shows()
    {
        Start();
        UserProfile.AddCurrency(50, goldType: "Free");
        UserProfile.ResetCurrency(300, false);
        Profile.DeleteUserData();
        Assert.Equal(("300", "0"), (Gold(), Gold("FreeGold")));
    }
}
