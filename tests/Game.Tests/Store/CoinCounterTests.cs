using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Every counter of coins on the screen shows the same number.</summary>
public sealed class CoinCounterTests : BuyingTest
{
    [Theory]
    [InlineData(BigPack)]
    [InlineData(Box)]
    [InlineData(AdRemoval.Sku)]
    public void Counters_climb_once_when_the_coins_of_a_purchase_fly(string product)
    {
        OpenShop();
        Buy(product, PurchaseResult.Bought, wait: 0.1f);
        AssertCountersClimb(product == AdRemoval.Sku ? AdRemovalCoins : ProductCatalogue.Find(product)!.Coins);
    }

    [Fact]
    public void Counters_climb_once_when_the_coins_of_a_clip_fly()
    {
        OpenShop();
        Tap("btn-video");
        AssertCountersClimb(FirebaseController.Instance.Config.CoinsForShopClip);
    }

    private void OpenShop()
    {
        OpenMap();
        PrepareClip(isWatched: true);
        StarterPackController.Instance.Withdraw();
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
    }

    /// <summary>
    /// The player has the coins at once. The counters go up to that number, and only while the coins are seen to fly.
    /// </summary>
    private void AssertCountersClimb(int coins)
    {
        Until(() => Wallet.Balance > CoinsAtStart);
        var shown = CoinsAtStart;
        var end = Stage.RealTime + 5;
        while (Stage.RealTime < end)
        {
            Stage.Step();
            var counts = Stage
                .FindAll<CoinLabel>()
                .Where(one => one.Object.ActiveInTree)
                .Select(one => int.Parse(one.CoinsText!.Text))
                .Distinct();
            var count = Assert.Single(counts);
            // The coins fly in the window that thanks for them.
            var most = Top == ScreenNames.PurchaseSuccess ? CoinsAtStart + coins : CoinsAtStart;
            Assert.InRange(count, shown, most);
            shown = count;
        }

        Assert.Equal(CoinsAtStart + coins, shown);
        Assert.Equal(CoinsAtStart + coins, Wallet.Balance);
    }
}
