using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts the six packs of coins and other products on the cards of the shop.</summary>
internal static class ShopShelf
{
    /// <summary>
    /// Which pack stands in which place, by its number in the catalogue: 0 has the fewest coins. Players who have
    /// bought something before see two of the larger packs first.
    /// </summary>
    private static readonly int[] OrderForNonBuyers = [0, 1, 2, 3, 4, 5],
        OrderForBuyers = [4, 3, 1, 0, 2, 5];

    /// <param name="shelf">The parent of the cards. Children without a button to buy are something else.</param>
    /// <param name="products">The catalogue, which begins with the packs of coins.</param>
    internal static void Fill(SceneObject shelf, List<CatalogueProduct> products)
    {
        var order = ShopCounts.Purchases > 0 ? OrderForBuyers : OrderForNonBuyers;
        var cards = shelf.Children.Where(child => child.Find("btn-buy") != null).ToList();
        foreach (var (card, number) in cards.Zip(order))
            ShowPack(card, number, products[number]);
    }

    private static void ShowPack(SceneObject card, int number, CatalogueProduct pack)
    {
        card.Name = string.Create(CultureInfo.InvariantCulture, $"Coin-{number}");
        card.Require("picture").Require<ImageView>().Sprite = ProductPictures.Of(pack);
        card.Require("Text").Require<TextView>().Text = ProductTexts.FormatCount(pack.Coins);
        ShowPrice(card, pack);
    }

    /// <summary>Writes the price on a card's button, which sells the product from now on.</summary>
    internal static void ShowPrice(SceneObject card, CatalogueProduct product)
    {
        card.Require("btn-buy/label").Require<TextView>().Text = product.Price;
        card.Require("btn-buy").Require<StoreSku>().SetProduct(product);
    }

    /// <summary>Hides a card. Its neighbour moves into the middle of both places.</summary>
    internal static void RemoveCard(SceneObject card, SceneObject? neighbour)
    {
        card.SetActive(false);
        if (neighbour != null)
            neighbour.AnchoredPosition += (card.AnchoredPosition - neighbour.AnchoredPosition) / 2;
    }
}
