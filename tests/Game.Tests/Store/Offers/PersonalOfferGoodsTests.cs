/*
 * Checks the products, the purchase limit and the validation of offer 14 through the cloud tables,
 * the clock and the phase events, without opening windows. PlayOffers starts the game and writes a
 * valid row for the offer, and GiveOffer then grants it. A test that needs a faulty row must
 * therefore change it between the two calls. TakeEvents returns the phases since it was last
 * called, also those from before a restart.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// What a player can buy of their own offer, and how often. An offer that the makers have mistyped is never sold.
/// </summary>
public sealed class PersonalOfferGoodsTests : PersonalOfferTest
{
    [Fact]
    public void Its_products_bring_what_the_row_says()
    {
        PlayOffers();
        GiveOffer();
        Assert.Equal((Bundle, Coins, "Sweet"), (Offer.Goods.BundleSku, Offer.Goods.CoinSku, Offer.Goods.LocalTitle));
        // The bundle takes BundleCoins 90, HammerPower 3, InfiniteLife 2 and DiscountValue 40 from
        // the row, and the pack takes Coins 160 and CoinDiscountValue 50.
        Assert.Equal(
            ["coin 90, power-2 3, power-20 2; 90, 40 %", "coin 160; 160, 50 %"],
            Offer.Goods.Skus.Select(ProductCatalogue.Find).Select(product => Describe(product!))
        );

        static string Describe(CatalogueProduct product)
        {
            // Coins show up twice in the text, as a reward and as the product's own number, so
            // that both are checked.
            var rewards = string.Join(", ", product.Rewards.Select(reward => $"{reward.Kind} {reward.Count}"));
            return $"{rewards}; {product.Coins}, {product.Discount} %";
        }
    }

    [Theory]
    [InlineData(0, "announced sold over")]
    [InlineData(5, "announced over")]
    public void It_is_over_with_the_fifth_purchase_even_after_a_restart(int boughtBefore, string expected)
    {
        PlayOffers();
        GiveOffer();
        // Put replaces the row, so the new one starts from the present one and differs only in the
        // count.
        Put(OwnOffers, new Row(PlayerOffer) { ["TotalSalePurchases"] = boughtBefore });

        // Three hours are one more than the countdown. With 0 purchases stored the sale begins and
        // the loop ends it; with 5 it is over at once, and further purchases report nothing more.
        PlayOffers(after: 3 * Hour);
        for (var i = 0; i < OfferController.MaxOfferPurchaseCount; i++)
            Offer.CountPurchase();
        Assert.Equal((expected, false), (TakeEvents(), Offer.IsOfferOnSale));
    }

    [Fact]
    public void The_next_one_does_not_count_what_was_bought_of_the_last()
    {
        PlayOffers();
        // If these 4 were kept, the first purchase of the new offer would already be the fifth and
        // end it.
        Offer.SetPurchaseCount(4);
        GiveOffer();
        Assert.Equal(("announced", 0), (TakeEvents(), Offer.PurchaseCount));
    }

    [Fact]
    public void Whoever_buys_gets_what_was_shown_and_a_withdrawn_offer_makes_room_for_the_next()
    {
        PlayOffers();
        GiveOffer();
        PlayOffers(after: 3 * Hour);

        // The makers change the offer, and then delete it: nothing changes for who has it.
        ChangeOffer("Coins", 5);
        Sync();
        Assert.Equal(160, ProductCatalogue.Find(Coins)!.Coins);
        DeleteOffer();
        Sync();
        Assert.True(Offer.IsOfferOnSale);

        // The sale had 23 of its 24 hours left, so 30 hours end it. The player's row then holds
        // 100 + 14 = 114.
        Time.Advance(30 * Hour);
        Stage.Run(2);
        Sync();
        Assert.Equal(EndedOfferId, OwnRow.Number("UserOfferId"));
    }

    /// <summary>
    /// The column of the offer's row, what was written there, and a part of what the log says about it.
    /// </summary>
    [Theory]
    [InlineData("Coins", "340 coins", "brings nothing")]
    [InlineData("Hours", "24h", "Hours")]
    [InlineData("Sku", Bundle + ",test.spuseroffercoin14", "no product")]
    [InlineData("Sku", Bundle, "one product")]
    public void A_mistyped_one_does_not_begin_and_makes_room_for_the_next(string field, string text, string reason)
    {
        List<string> log = [];
        // Kept in a variable so that the same delegate can be removed from the static event
        // afterwards.
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        Log.Written += listen;
        PlayOffers();
        ChangeOffer(field, text);
        GiveOffer();
        Log.Written -= listen;
        Assert.Equal("", TakeEvents());
        Assert.Empty(RowsOf(OwnOffers));
        Assert.Contains(log, line =>
            line.Contains("offer 14", StringComparison.Ordinal) && line.Contains(reason, StringComparison.Ordinal)
        );

        // The refused offer is stored as ended, 114, just like one that was sold. That lets
        // another follow.
        ProfileUpload.Update();
        Stage.Run(0.1f);
        Assert.Equal(EndedOfferId, OwnRow.Number("UserOfferId"));
        // Fifteen days exceed the two weeks between offers, and PlayOffers writes the valid row
        // again, so the purchase now brings an announcement.
        PlayOffers(after: 15 * Day);
        AddPurchase(Jar);
        Sync();
        Assert.Equal("announced", TakeEvents());
    }

    private static void DeleteOffer() => Tables.Delete(Offers, new Row { ["OfferId"] = OfferId }).Wait();
}
