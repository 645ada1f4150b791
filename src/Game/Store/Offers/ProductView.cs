using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a product of the catalogue: as much of it as the template has a place for.</summary>
public sealed class ProductView : Component
{
    public ImageView? picture;

    /// <summary>All that it brings, in words, and a card for each thing.</summary>
    public TextView? txtGoods;

    public GoodsGrid? goods;

    /// <summary>Takes the place of all that where there are only coins.</summary>
    public TextView? txtCoins;

    public TextView? txtPrice;

    /// <summary>How much is taken off, and from what. Neither is shown where there is nothing off.</summary>
    public SceneObject? discount, fullPrice;

    /// <summary>Buys it.</summary>
    public StoreSKU? btnBuy;

    public void Show(SkuData product)
    {
        if (picture != null) picture.Sprite = Selling.PictureOf(product);
        var isInWords = product.IsBundle || txtCoins == null;
        Write(txtGoods, isInWords ? Selling.Describe(product) : "");
        Write(txtCoins, isInWords ? "" : Selling.Describe(product));
        Write(txtPrice, product.price);
        if (goods != null)
        {
            goods.Object.SetActive(product.IsBundle);
            goods.Show(product);
        }

        if (btnBuy != null) btnBuy.Take(product);
        ShowMark(discount, product.discount > 0, string.Create(CultureInfo.InvariantCulture, $"-{product.discount}%"));
        // What it costs by itself is known in dollars only.
        ShowMark(fullPrice, product.discount > 0 && product.actualprice != product.price && product.currencycode == "USD", product.actualprice);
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

    public void Show(SkuData product)
    {
        var card = Object.Require("card");
        foreach (var old in Object.Children.Where(child => child != card).ToList()) Destroy(old);
        // Few things are shown larger.
        var (layout, count) = (Object.Require<GridLayout>(), product.purchaserewardsdata.Count);
        var width = (count * (layout.CellSize.X + layout.Spacing.X)) - layout.Spacing.X;
        Object.LocalScale = new System.Numerics.Vector3(count > 0 ? Math.Clamp(Object.Rect!.Size.X / width, 1, LargestCard) : 1);
        // Two rows are as long as each other, or nearly.
        layout.Count = count > LongestRow ? Math.Min((count + 1) / 2, LongestRow) : LongestRow;
        foreach (var one in product.purchaserewardsdata)
        {
            var copy = card.Copy(Object);
            copy.Name = one.rewardtype;
            copy.Require("picture").Require<ImageView>().Sprite = one.rewardtype switch { PurchaseRewards.Coins => "coins", PurchaseRewards.HoursOfLives => "heart-infinite", var power => power };
            copy.Require("text").Require<TextView>().Text = one.rewardtype == PurchaseRewards.HoursOfLives
                ? LocaleManager.instance.GetFormattedTextFromID("txt_hours", new TextFormation("###", Selling.Count(one.rewardvalue)))
                : Selling.Count(one.rewardvalue);
            copy.SetActive(true);
        }
    }
}
