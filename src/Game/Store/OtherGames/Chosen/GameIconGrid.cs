using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts icons of other games into one or two rows. The grid needs a moment for that; only then can its rows be centred.
/// </summary>
/// <param name="area">The parent of the icons.</param>
internal sealed class GameIconGrid(SceneObject area)
{
    private const float IconSize = 100;

    /// <summary>Gaps between the icons of a row, if there are two rows or only one.</summary>
    private const float GapInTwoRows = 20,
        GapInOneRow = 25;

    /// <summary>The area of two rows. A single row gets the width that it needs.</summary>
    private static readonly Vector2 SizeOfTwoRows = new(580, 383);

    private const float HeightOfOneRow = 200;

    private static readonly Vector2 BottomCentre = new(0.5f, 0),
        BottomLeft = Vector2.Zero;

    private GridLayout Grid => area.Require<GridLayout>();

    // ---- Two rows, for upright windows ----

    internal void ArrangeInTwoRows(float spaceBetweenRows)
    {
        area.Require<ContentFit>().Enabled = false;
        area.Rect!.Pivot = BottomCentre;
        area.Rect.SetSize(SizeOfTwoRows);
        area.AnchoredPosition = area.AnchoredPosition with { X = 0 };

        Grid.Enabled = true;
        Grid.CellSize = new Vector2(IconSize);
        Grid.Spacing = new Vector2(GapInTwoRows, spaceBetweenRows);
        Grid.Limit = GridLimit.Flexible;
    }

    /// <summary>
    /// The grid begins each row at the left. This moves the icons of the second row, which is shorter, to the middle.
    /// </summary>
    internal void CentreSecondRow()
    {
        // Otherwise the grid would put the icons back.
        Grid.Enabled = false;

        var firstRowY = area.Children[0].AnchoredPosition.Y;
        var secondRow = area.Children.Where(icon => icon.AnchoredPosition.Y != firstRowY).ToList();
        var step = Grid.CellSize.X + Grid.Spacing.X;
        var rowWidth = secondRow.Count * step - Grid.Spacing.X;
        var left = (area.Rect!.Size.X - rowWidth) / 2;
        for (var i = 0; i < secondRow.Count; i++)
            secondRow[i].AnchoredPosition = secondRow[i].AnchoredPosition with { X = left + i * step };
    }

    // ---- One row, for wide windows ----

    /// <summary>Lets the area become as wide as its icons are together.</summary>
    internal void ArrangeInOneRow()
    {
        area.Require<ContentFit>().Enabled = true;
        area.Rect!.SetSize(area.Rect.Size with { Y = HeightOfOneRow });
        area.AnchoredPosition = area.AnchoredPosition with { Y = 0 };

        Grid.Enabled = true;
        Grid.Spacing = new Vector2(GapInOneRow, 0);
        Grid.Limit = GridLimit.Rows;
        Grid.Count = 1;
    }

    /// <summary>Puts the row into the middle; one that is wider than the window begins at its left edge.</summary>
    internal void CentreRow(float windowWidth)
    {
        var isWiderThanWindow = area.Rect!.Size.X > windowWidth;
        area.Rect.Pivot = isWiderThanWindow ? BottomLeft : BottomCentre;
    }
}
