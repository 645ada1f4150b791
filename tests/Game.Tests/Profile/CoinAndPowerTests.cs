/*
 * Exercises the wallet, the owned powers, the rewards that fill them and the offer of powers. The
 * tests begin with Start(), act through static entry points such as Wallet and RewardGiver, and
 * then compare three places that must agree: the value in memory, the stored file and the counters
 * in the record of level 1. Time passes only by Stage.Run or Time.Advance, so waits and remaining
 * seconds can be checked as exact numbers.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>What the player owns, coins and powers: how it comes, goes and is counted.</summary>
public sealed class CoinAndPowerTests : ProfileTest
{
    /// <summary>The text of a label that shows the player's coins.</summary>
    private TextView CoinText()
    {
        var label = new SceneObject("coins").Add<TextView>();
        // The holder is switched off while CoinsText is assigned, so the label already has its
        // target when it becomes active.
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
        Wallet.Add(100, CoinSource.Purchased);
        Wallet.Add(30, CoinSource.Free);
        Wallet.Add(7);

        // The coins added come to 137 and the coins spent to 50, so the player ends with 87 more
        // than a new player has.
        var balance = NewPlayer.Coins + 100 + 30 + 7 - 50;
        Assert.True(Wallet.Spend(50, updatesCloud: true));
        Assert.False(Wallet.Spend(balance + 1, updatesCloud: true));
        Assert.Equal(balance, Wallet.Balance);
        Assert.Equal($"{balance}", StoredValue());
        // The 7 coins without a source raise the balance but neither total, and the refused Spend
        // leaves SpentGold at 50.
        Assert.Equal(
            ("100", "30", "50"),
            (StoredValue("PurchasedGold"), StoredValue("FreeGold"), StoredValue("SpentGold"))
        );
        Assert.Equal(30, LevelRecords.Find(1, eventName: "")!.FreeCoins);

        Assert.True(Wallet.Spend(balance));
        Assert.Equal("0", StoredValue());
    }

    [Fact]
    public void The_label_leaves_out_coins_that_still_fly_to_it()
    {
        Start();
        var label = CoinText();
        Assert.Equal($"{NewPlayer.Coins}", label.Text);
        // Only the difference is added, so that the balance is exactly 1,234,567 whatever a new
        // player starts with.
        Wallet.Add(1234567 - NewPlayer.Coins, CoinSource.Purchased);
        Assert.Equal("1,234,567", label.Text);
        // The label shows the balance less the coins in flight, and follows this assignment at
        // once: no frame runs before the next check.
        CoinLabel.CoinsInFlight = 1234567 - NewPlayer.Coins;
        Assert.Equal($"{NewPlayer.Coins}", label.Text);
        Wallet.Spend(Wallet.Balance);
        CoinLabel.CoinsInFlight = 0;
        Assert.Equal("0", label.Text);
    }

    [Fact]
    public void Coins_arrive_also_without_the_cloud()
    {
        Start();
        GameSwitches.IsCloudEnabled = false;
        Wallet.Add(10, CoinSource.Purchased);
        Assert.Equal(NewPlayer.Coins + 10, Wallet.Balance);
    }

    [Fact]
    public void Powers_are_used_and_counted()
    {
        Start();
        // An id that no power has is ignored: using it neither fails nor writes a counter, while
        // the hammer's counter has its id, 2, in the key.
        const int unknownPower = 99;
        OwnedPowers.Use(PowerIds.Hammer);
        OwnedPowers.Use(unknownPower);
        Assert.Equal(PowersAtStart - 1, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.Equal(0, OwnedPowers.CountOf(unknownPower));
        Assert.Equal(1, Settings.GetInt("TotalPower2Used"));
        Assert.False(Settings.Has("TotalPower99Used"));
    }

    /// <summary>The reward, and the power that it fills; 0 if it is none that the player keeps.</summary>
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
        const int count = 3;
        RewardGiver.Give(reward, count);
        // Other powers must stay as they were. With Swap, whose expected power is 0, no count
        // changes, yet FreePowers still rises by 3.
        Assert.All(OwnedPowers.All, one =>
            Assert.Equal(one.Id == power ? PowersAtStart + count : PowersAtStart, one.Count)
        );
        Assert.Equal(count, LevelRecords.Find(1, eventName: "")!.FreePowers);
    }

    [Fact]
    public void Reward_texts_that_make_no_sense_are_left_out()
    {
        Start();
        // An unknown name drops its entry, but an unreadable amount becomes 0. The numeric names
        // matter because .NET's enum parsing would accept "2" and "+2" as values.
        var rewards = RewardTexts.ReadAll("HammerPower_2,Coin_abc,Coin,,Nonsense_4,2_5,+2_5");
        Assert.Equal([new(GameRewardType.HammerPower, 2), new(GameRewardType.Coin, 0)], rewards);
    }

    [Fact]
    public void Endless_lives_add_up_while_they_run()
    {
        Start();
        const int hour = 3600;

        // The amount is in minutes: 30 give 1800 seconds, and 120 more make 9000.
        RewardGiver.Give(GameRewardType.InfiniteLife, amount: 30);
        Assert.Equal(hour / 2, SecondsLeft());
        RewardGiver.Give(GameRewardType.InfiniteLife, amount: 120);
        Assert.Equal(hour / 2 + 2 * hour, SecondsLeft());

        // One second past the end, new time counts from now. Counted from the old end, 59 seconds
        // would be left instead of 60.
        Time.Advance(SecondsLeft() + 1);
        RewardGiver.GiveInfiniteLives(seconds: 60);
        Assert.Equal(60, SecondsLeft());

        static long SecondsLeft() => Settings.GetText(InfiniteLives.EndKey).ToLongOrDefault(0) - UnixTime.Now;
    }

    [Fact]
    public void The_power_offer_needs_a_video_and_the_right_level()
    {
        Start();
        UserProfile.SetLastUnlockedLevel(6);
        Assert.False(ComboOffer.IsPossible);

        AdService.Instance.StartOnceOnline();
        Stage.Run(4.1f);
        Assert.True(ComboOffer.IsPossible);

        // Five accepted offers use up what one session allows.
        for (var taken = 0; taken < 5; taken++)
            new ComboOffer().Accept();
        Assert.False(ComboOffer.IsPossible);

        // The next session has its own offers.
        SessionManager.Instance.StartNextSession();
        Assert.True(ComboOffer.IsPossible);
    }

    [Fact]
    public void A_new_account_has_only_the_coins_that_the_cloud_has_told()
    {
        Start();
        Wallet.Add(50, CoinSource.Free);
        // The 50 free coins of the old account must reach neither the balance nor the FreeGold
        // total of the new one.
        ProfileSwitch.UseNewFiles(coins: 300);
        Assert.Equal(("300", "0"), (StoredValue(), StoredValue("FreeGold")));
    }
}
