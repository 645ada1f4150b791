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
    private const float LargestScale = 1.3f;

    private const int LongestRow = 5;

    public void Show(CatalogueProduct product)
    {
        var card = Object.Require("card");
        foreach (var old in Object.Children.Where(child => child != card).ToList())
            Destroy(old);
        FitTo(product.Rewards.Count);
        foreach (var reward in product.Rewards)
            ShowReward(reward, card.Copy(Object));
    }

    private void FitTo(int count)
    {
        var layout = Object.Require<GridLayout>();
        var width = (count * (layout.CellSize.X + layout.Spacing.X)) - layout.Spacing.X;
        Object.LocalScale = new Vector3(count > 0 ? Math.Clamp(Object.Rect!.Size.X / width, 1, LargestScale) : 1);
        // Seven cards become rows of four and three, not of five and two.
        layout.Count = count > LongestRow ? Math.Min((count + 1) / 2, LongestRow) : LongestRow;
    }

    private static void ShowReward(PurchaseReward reward, SceneObject card)
    {
        card.Name = reward.Kind;
        card.Require("picture").Require<ImageView>().Sprite = PictureOf(reward.Kind);
        var count = Selling.FormatCount(reward.Count);
        card.Require("text").Require<TextView>().Text =
            reward.Kind == PurchaseReward.HoursOfLives
                ? LocaleManager.Instance.GetFormattedText("txt_hours", new TextPlaceholder("###", count))
                : count;
        card.SetActive(true);
    }

    private static string PictureOf(string kind) =>
        kind switch
        {
            PurchaseReward.Coins => "coins",
            PurchaseReward.HoursOfLives => "heart-infinite",
            var power => power,
        };
}
