using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a card with a picture and a number for each thing that a product brings: copies of the template's child
/// "card", in one or two rows.
/// </summary>
public sealed class GoodsGrid : Component
{
    /// <summary>A few cards are shown larger, up to this factor.</summary>
    private const float MaxScale = 1.3f;

    private const int MaxRowLength = 5;

    public void Show(CatalogueProduct product)
    {
        var card = Object.Require("card");
        foreach (var old in Object.Children.Where(child => child != card).ToList())
            Destroy(old);
        FitCards(product.Rewards.Count);
        foreach (var reward in product.Rewards)
            ShowReward(reward, card.Copy(Object));
    }

    private void FitCards(int count)
    {
        var layout = Object.Require<GridLayout>();
        Object.LocalScale = new Vector3(ScaleFor(count, layout));
        layout.Count = RowLengthFor(count);
    }

    /// <summary>Lets a single row of cards fill the whole width, unless they would become too large.</summary>
    private float ScaleFor(int count, GridLayout layout)
    {
        if (count == 0)
            return 1;
        var rowWidth = (count * (layout.CellSize.X + layout.Spacing.X)) - layout.Spacing.X;
        return Math.Clamp(Object.Rect!.Size.X / rowWidth, 1, MaxScale);
    }

    /// <summary>
    /// Seven cards become rows of four and three, not of five and two. A product has ten kinds of goods at most.
    /// </summary>
    private static int RowLengthFor(int count)
    {
        var half = (count + 1) / 2;
        return count > MaxRowLength ? half : MaxRowLength;
    }

    private static void ShowReward(PurchaseReward reward, SceneObject card)
    {
        card.Name = reward.Kind;
        card.Require("picture").Require<ImageView>().Sprite = PictureOf(reward.Kind);
        card.Require("text").Require<TextView>().Text = CountOf(reward);
        card.SetActive(true);
    }

    private static string CountOf(PurchaseReward reward)
    {
        var count = ProductTexts.FormatCount(reward.Count);
        return reward.Kind == PurchaseReward.HoursOfLives
            ? LocaleManager.Instance.GetFormattedText("txt_hours", new TextPlaceholder("###", count))
            : count;
    }

    private static string PictureOf(string kind) =>
        kind switch
        {
            PurchaseReward.Coins => "coins",
            PurchaseReward.HoursOfLives => "heart-infinite",
            // A power's picture is named like its kind, such as "power-2".
            var power => power,
        };
}
