using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What the cloud says of personal offers, and what the game has of them in its catalogue.</summary>
public sealed class OfferCatalogueTests : StageTest
{
    private static OfferController Offer => OfferController.Instance;

    private static IReadOnlyList<Row> Rows(string table) => Online.Current.Services.Tables.Scan(table).Result.Rows;

    /// <summary>
    /// An order may arrive before the offer's row has been read from the cloud. The catalogue's own values count then.
    /// </summary>
    [Fact]
    public void Rows_and_catalogue_hold_the_same()
    {
        var rows = Rows("PL_DynamicOffers");
        Assert.Equal(9, rows.Count);
        var products = ProductCatalogue.All.Where(one => one.Sku.Contains("spuseroffer")).ToList();
        var before = products.ConvertAll(Write);

        foreach (var row in rows)
        {
            Offer.Goods.SetOffer(RowMapper.FromRow<OfferRow>(row));
            Assert.All(Offer.Goods.Skus, sku =>
            {
                var product = products.Single(one => one.Sku == sku);
                Assert.Equal(row["Price"].Text, product.BasePriceText);
                Assert.True(
                    row.Number("OfferId") == OfferPrices.FindOfferId(product.BasePrice),
                    $"{sku} costs {product.BasePriceText}: OfferPrices has another price for offer {row["OfferId"].Text}"
                );
            });
        }

        // Reading the rows has changed nothing in the catalogue.
        var changes = before.Zip(products.ConvertAll(Write)).Where(one => one.First != one.Second);
        Assert.True(
            !changes.Any(),
            string.Join("\n", changes.Select(one => $"catalogue: {one.First}\nPL_DynamicOffers.json: {one.Second}"))
        );

        static string Write(CatalogueProduct product)
        {
            var rewards = string.Join(' ', product.Rewards.Select(one => $"{one.Kind}={one.Count}"));
            return $"{product.Sku} {product.Coins} -{product.Discount} {rewards}";
        }
    }
}
