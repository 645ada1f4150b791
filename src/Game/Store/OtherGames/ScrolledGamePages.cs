using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out the pages of <see cref="TryOtherGameScreen"/> that the player scrolls: one below the other, or in two rows
/// if the window is wide.
/// </summary>
/// <param name="panel">The parent of the pages.</param>
/// <param name="scroll">The visible part of the panel.</param>
internal sealed class ScrolledGamePages(SceneObject panel, ScrollView scroll)
{
    /// <summary>The height that the title of the window takes.</summary>
    private const float TitleHeight = 75;

    /// <summary>
    /// How many columns are seen at least. A part of the next one shows the player that there are more.
    /// </summary>
    private const float LeastColumnsSeen = 2.25f;

    /// <summary>The pages are a little smaller in two rows.</summary>
    private static readonly Vector2 SizeInRows = new(0.96f, 0.98f);

    private GridLayout Grid => panel.Require<GridLayout>();

    internal void Arrange(bool isWide, int pageCount)
    {
        if (isWide)
            ArrangeInTwoRows();
        else
            ArrangeInOneColumn(pageCount);
        scroll.Horizontal = isWide;
        scroll.Vertical = !isWide;
        panel.AnchoredPosition = Vector2.Zero;
    }

    private void ArrangeInOneColumn(int pageCount)
    {
        Grid.Limit = GridLimit.Columns;
        Grid.Count = 1;
        // Four pages just fit into the window if they overlap a little.
        Grid.Spacing = new Vector2(0, pageCount == 4 ? -15 : 5);
        AttachPanel(edge: new Vector2(0.5f, 1));
        PlaceScroll(sides: 0, bottom: 75);
        panel.LocalScale = Vector3.One;
    }

    private void ArrangeInTwoRows()
    {
        Grid.Limit = GridLimit.Rows;
        Grid.Count = 2;
        Grid.Spacing = Vector2.Zero;
        AttachPanel(edge: new Vector2(0, 0.5f));
        PlaceScroll(sides: 55, bottom: 45);
        var columnWidth = Grid.CellSize.X * SizeInRows.X;
        var shrinking = Math.Min(1, scroll.Object.Rect!.Size.X / (LeastColumnsSeen * columnWidth));
        panel.LocalScale = new Vector3(SizeInRows * shrinking, 1);
    }

    /// <summary>Holds the pages at the edge from which the player scrolls.</summary>
    private void AttachPanel(Vector2 edge)
    {
        var rect = panel.Rect!;
        rect.Pivot = edge;
        rect.AnchorMin = edge;
        rect.AnchorMax = edge;
    }

    /// <summary>Leaves room between the scrolled area and the edges of the window.</summary>
    private void PlaceScroll(float sides, float bottom)
    {
        var area = scroll.Object.Rect!;
        area.OffsetMin = new Vector2(sides, bottom);
        area.OffsetMax = new Vector2(-sides, -TitleHeight);
    }
}
