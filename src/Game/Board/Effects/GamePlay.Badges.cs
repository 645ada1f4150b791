using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The small "+N" on objects that count for N more when they are collected.</summary>
public partial class GamePlay
{
    internal const string CountBadge = "candyCount", BadgePicture = "badge", NoCount = "+0";

    /// <summary>Takes all counts away, and shows again what flew into a cell without being cleared.</summary>
    public void resetCountEntireBoard()
    {
        foreach (var cell in Grid)
        {
            if (!cell.IsPlayable || cell._Candy == null || !Trait.Counted.Has(cell._Candy.Kind())) continue;
            disableBadge(cell._Candy);
            // Pretzels and ghosts are drawn by their children.
            if (cell._Candy.Kind() is ObjectKind.Candy or ObjectKind.WaterDrop) ShowPicture(cell._Candy);
        }
    }

    public void disableBadge(SceneObject? candy)
    {
        if (candy == null) return;
        candy.ShowPart(BadgePicture, false);
        var count = candy.Find(CountBadge);
        if (count == null) return;
        var text = count.Get<TextView>();
        if (text != null) text.Text = NoCount;
        count.SetActive(false);
    }
}
