using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the player what a product holds. All of it, and the note that it was bought, are saved together.</summary>
public sealed partial class UserProfile
{
    private const string OfferDoneKey = "offerFinishedFor", PowerReward = "power-";
    private const int HoursWithoutLoss = 20;

    /// <summary>Powers that are sold.</summary>
    private static readonly int[] SoldPowers =
    [
        PowerIds.Bomb, PowerIds.Hammer, PowerIds.FillTray, PowerIds.RocketBox, PowerIds.Rainbow, PowerIds.PlusThreeMoves, PowerIds.RocketPop, PowerIds.BombPlusStripe, PowerIds.CookieKid,
    ];

    public static void ProcessInAppCoins(SkuData skuData) => ProcessInAppReward(skuData);

    public static void ProcessInAppReward(SkuData skuData)
    {
        var coins = CurrencyBalance;
        StartupOfferController.Instance.isStartupOfferAvailable = false;
        if (skuData.sku.Contains("spuseroffer", StringComparison.Ordinal)) OfferController.Instance.UpdateOfferPurchaseCount();
        // Compared with the purchases before it.
        SingleDaySaleController.Instance.setHightestInAppAmount(skuData.baseprice);
        instance.CreatePurchaseDetailsNode(skuData.sku, skuData.price, coins, -1);
        Settings.SetInt(HasBoughtKey, 1);
        foreach (var reward in skuData.purchaserewardsdata) instance.Grant(reward, skuData);
        if (skuData.sku is InAppoffersManager.ProductForNew or InAppoffersManager.ProductForPayers) InAppoffersManager.Instance.OnOfferinappDone();
        if (Settings.GetInt(OfferDoneKey) > 0 && EpisodeScreen.instance != null) EpisodeScreen.instance.Object.ShowPart("SafeArea/sale-container", false);
        if (skuData.IsBundle) instance.ShowBoughtPowers();
        instance.StartRoutine(StackManager.instance.ShowInappSuccessWithDelay(skuData, CurrencyBalance - coins));
    }

    private void Grant(PurchaseRewards reward, SkuData product)
    {
        switch (reward.rewardtype)
        {
            case PurchaseRewards.Coins:
                AddCurrency(reward.rewardvalue, false, PurchasedGoldType, product);
                return;
            case AdRemoval.Reward:
                AdRemoval.Take();
                AddCurrency(FirebaseController.Instance.remoteConfig.remove_ads_coin_value, false, FreeGoldType, null);
                return;
        }

        if (!reward.rewardtype.StartsWith(PowerReward, StringComparison.Ordinal)) return;
        if (!int.TryParse(reward.rewardtype.AsSpan(PowerReward.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var power)) return;
        if (power == HoursWithoutLoss) InFinteLife(reward.rewardvalue * SecondsPerHour);
        else if (SoldPowers.Contains(power)) SetPowerCount(power, GetPowerCount(power) + reward.rewardvalue, false);
    }

    /// <summary>A box of powers was bought where powers are shown.</summary>
    private void ShowBoughtPowers()
    {
        if (GamePlayUI.instance != null)
        {
            HasPurchasedPowerBundle = true;
            if (GamePlayUI.instance.isGamePlay)
                foreach (var power in SoldPowers.Where(one => one <= PowerIds.BombPlusStripe)) GamePlayUI.instance.setGamePowerTextCount(power, false, false);
        }

        if (Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is not { } boosts) return;
        HasPurchasedPowerBundle = true;
        boosts.GetPowerData();
    }
}
