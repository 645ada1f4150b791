using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a product that is sold for money. Templates fill only the fields that they have a place for.
/// </summary>
public sealed class ProductView : Component
{
    public ImageView? Picture;

    /// <summary>Says in words what the product brings.</summary>
    public TextView? GoodsText;

    /// <summary>Shows the same in pictures.</summary>
    public GoodsGrid? Goods;

    /// <summary>Replaces <see cref="GoodsText"/> for a product that brings only coins.</summary>
    public TextView? CoinsText;

    public TextView? PriceText;

    /// <summary>Shows how much is taken off, such as "-40%". Hidden if nothing is.</summary>
    public SceneObject? DiscountMark;

    /// <summary>Shows the full price, crossed out. Hidden if nothing is taken off.</summary>
    public SceneObject? FullPriceMark;

    /// <summary>Learns which product it sells.</summary>
    public StoreSku? BuyButton;

    public void Show(CatalogueProduct product)
    {
        if (Picture != null)
            Picture.Sprite = ProductPictures.Of(product);
        if (BuyButton != null)
            BuyButton.SetProduct(product);
        ShowGoods(product);
        ShowPrices(product);
    }

    private void ShowGoods(CatalogueProduct product)
    {
        var description = ProductTexts.Describe(product);
        var usesCoinsText = !product.IsBundle && CoinsText != null;
        Write(GoodsText, usesCoinsText ? "" : description);
        Write(CoinsText, usesCoinsText ? description : "");
        if (Goods == null)
            return;
        Goods.Object.SetActive(product.IsBundle);
        Goods.Show(product);
    }

    private void ShowPrices(CatalogueProduct product)
    {
        Write(PriceText, product.Price);
        var hasDiscount = product.Discount > 0;
        ShowMark(DiscountMark, hasDiscount, string.Create(CultureInfo.InvariantCulture, $"-{product.Discount}%"));

        // The full price is only known in dollars, and would not fit a price in another currency.
        var isInDollars = product.CurrencyCode == "USD";
        var hasFullPrice = hasDiscount && isInDollars && product.FullPrice != product.Price;
        ShowMark(FullPriceMark, hasFullPrice, product.FullPrice);
    }

    private static void Write(TextView? view, string text)
    {
        if (view != null)
            view.Text = text;
    }

    private static void ShowMark(SceneObject? mark, bool isShown, string text)
    {
        if (mark == null)
            return;
        mark.SetActive(isShown);
        mark.Require("text").Require<TextView>().Text = text;
    }
}
