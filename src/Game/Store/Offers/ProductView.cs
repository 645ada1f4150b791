using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a product of the catalogue: as much of it as the template has a place for.</summary>
public sealed class ProductView : Component
{
    public ImageView? Picture;

    /// <summary>All that it brings, in words, and a card for each thing.</summary>
    public TextView? GoodsText;

    public GoodsGrid? Goods;

    /// <summary>Takes the place of all that where there are only coins.</summary>
    public TextView? CoinsText;

    public TextView? PriceText;

    /// <summary>How much is taken off, and from what. Neither is shown where there is nothing off.</summary>
    public SceneObject? DiscountMark, FullPriceMark;

    /// <summary>Buys it.</summary>
    public StoreSku? BuyButton;

    public void Show(CatalogueProduct product)
    {
        if (Picture != null) Picture.Sprite = Selling.PictureOf(product);
        var isInWords = product.IsBundle || CoinsText == null;
        Write(GoodsText, isInWords ? Selling.Describe(product) : "");
        Write(CoinsText, isInWords ? "" : Selling.Describe(product));
        Write(PriceText, product.Price);
        if (Goods != null)
        {
            Goods.Object.SetActive(product.IsBundle);
            Goods.Show(product);
        }

        if (BuyButton != null) BuyButton.Take(product);
        ShowMark(DiscountMark, product.Discount > 0, string.Create(CultureInfo.InvariantCulture, $"-{product.Discount}%"));
        // What it costs by itself is known in dollars only.
        ShowMark(FullPriceMark, product.Discount > 0 && product.FullPrice != product.Price && product.CurrencyCode == "USD", product.FullPrice);
    }

    private static void Write(TextView? view, string text)
    {
        if (view != null) view.Text = text;
    }

    private static void ShowMark(SceneObject? mark, bool isShown, string text)
    {
        if (mark == null) return;
        mark.SetActive(isShown);
        mark.Require("text").Require<TextView>().Text = text;
    }
}

/// <summary>A card for each thing that a product brings, with its number: copies of the child "card", in rows.</summary>
public sealed class GoodsGrid : Component
{
    private const float LargestCard = 1.3f;
    private const int LongestRow = 5;

    public void Show(CatalogueProduct product)
    {
        var card = Object.Require("card");
        foreach (var old in Object.Children.Where(child => child != card).ToList()) Destroy(old);
        // Few things are shown larger.
        var (layout, count) = (Object.Require<GridLayout>(), product.Rewards.Count);
        var width = (count * (layout.CellSize.X + layout.Spacing.X)) - layout.Spacing.X;
        Object.LocalScale = new System.Numerics.Vector3(count > 0 ? Math.Clamp(Object.Rect!.Size.X / width, 1, LargestCard) : 1);
        // Two rows are as long as each other, or nearly.
        layout.Count = count > LongestRow ? Math.Min((count + 1) / 2, LongestRow) : LongestRow;
        foreach (var one in product.Rewards)
        {
            var copy = card.Copy(Object);
            copy.Name = one.Kind;
            copy.Require("picture").Require<ImageView>().Sprite = one.Kind switch { PurchaseReward.Coins => "coins", PurchaseReward.HoursOfLives => "heart-infinite", var power => power };
            copy.Require("text").Require<TextView>().Text = one.Kind == PurchaseReward.HoursOfLives
                ? LocaleManager.Instance.GetFormattedText("txt_hours", new TextPlaceholder("###", Selling.FormatCount(one.Count)))
                : Selling.FormatCount(one.Count);
            copy.SetActive(true);
        }
    }
}
