using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The small "+N" on objects that count for N more when they are collected.</summary>
public partial class Board
{
    internal const string CountBadge = "candyCount", BadgePicture = "badge", NoCount = "+0";

    /// <summary>Takes all counts away, and shows again what flew into a cell without being cleared.</summary>
    public void RemoveCountBadges()
    {
        foreach (var cell in Grid)
        {
            if (!cell.IsPlayable || cell.Piece == null || !Trait.Counted.Has(cell.Piece.Kind())) continue;
            RemoveCountBadge(cell.Piece);
            // Pretzels and ghosts are drawn by their children.
            if (cell.Piece.Kind() is PieceKind.Sweet or PieceKind.WaterDrop) ShowPicture(cell.Piece);
        }
    }

    public void RemoveCountBadge(SceneObject? piece)
    {
        if (piece == null) return;
        piece.ShowPart(BadgePicture, false);
        var count = piece.Find(CountBadge);
        if (count == null) return;
        var text = count.Get<TextView>();
        if (text != null) text.Text = NoCount;
        count.SetActive(false);
    }
}
