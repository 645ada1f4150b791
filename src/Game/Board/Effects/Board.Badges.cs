using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The badge "+3" on a sweet that counts for three more when it is collected.</summary>
public partial class Board
{
    /// <summary>The parts of a piece that are the badge: its number, and the picture under it.</summary>
    internal const string CountBadge = "candyCount",
        BadgePicture = "badge";

    /// <summary>What a hidden badge says.</summary>
    internal const string NoCount = "+0";

    /// <summary>
    /// Takes the badges off all pieces. Sweets that were hidden as they flew into a match, and were not cleared after
    /// all, are seen again.
    /// </summary>
    public void RemoveCountBadges()
    {
        foreach (var cell in Grid)
        {
            if (!cell.IsPlayable || cell.Piece == null || !Trait.Counted.Has(cell.Piece.Kind()))
                continue;
            RemoveCountBadge(cell.Piece);
            // Pretzels and ghosts are drawn by their children.
            if (cell.Piece.Kind() is PieceKind.Sweet or PieceKind.WaterDrop)
                ShowPicture(cell.Piece);
        }
    }

    public void RemoveCountBadge(SceneObject? piece)
    {
        if (piece == null)
            return;
        piece.ShowPart(BadgePicture, false);
        var count = piece.Find(CountBadge);
        if (count == null)
            return;
        var text = count.Get<TextView>();
        if (text != null)
            text.Text = NoCount;
        count.SetActive(false);
    }
}
