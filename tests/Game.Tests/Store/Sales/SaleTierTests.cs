using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>A sale shows its products at the next higher price than the player has paid so far.</summary>
public sealed class SaleTierTests : PersonalOfferTest
{
    /// <param name="prices">What the player has bought; "gone" is no longer sold.</param>
    /// <param name="isPaying">The game takes them for a paying player.</param>
    /// <param name="products">The ids of the products in the sale.</param>
    /// <param name="first">The price of the first of them; 0 if it does not matter.</param>
    [Theory]
    [InlineData("", false, "12 13", 0)]
    [InlineData("4.99", true, "16 17", 9.99)]
    // Nothing in the sale costs more than what was paid: its two dearest products are shown.
    [InlineData("0.99,79.99", true, "18 16", 19.99)]
    [InlineData("gone", true, "14 15", 4.99)]
    public void A_sale_shows_payers_the_next_price(string prices, bool isPaying, string products, double first)
    {
        PlayOffers();
        ProductCatalogue.All.Clear();
        ProductCatalogue.All.AddRange([
            // Id and price of what the sale can choose from.
            .. "12 1.99,13 1.99,14 4.99,15 4.99,16 9.99,17 9.99,18 19.99"
                .Split(',')
                .Select(text => text.Split(' '))
                .Select(one => new CatalogueProduct
                {
                    Id = one[0].ToIntOrDefault(0),
                    Sku = one[0],
                    BasePriceText = one[1],
                }),
        ]);

        foreach (var price in prices.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            ProductCatalogue.All.Add(
                new CatalogueProduct
                {
                    Sku = price == "gone" ? "" : price,
                    BasePriceText = price,
                    Id = 1,
                }
            );
            Profile.Purchases.Add(price, "", 0);
            PayingPlayers.Instance.UpdateHighestPaidPrice();
        }

        var tiers = PayingPlayers.Instance;
        var shown = tiers.ChooseSaleProducts();
        Assert.Equal(products, string.Join(' ', shown.Select(one => one.Id)));
        Assert.Equal(isPaying, tiers.IsPayingUser);
        if (first > 0)
            Assert.Equal((float)first, shown[0].BasePrice);
    }
}
