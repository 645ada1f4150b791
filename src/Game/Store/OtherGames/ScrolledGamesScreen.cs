using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with the maker's other games on the map: their round button opens it, and it opens by itself for players
/// who have no life left. It has a page for each game, and the player scrolls through them: up and down, or sideways
/// through two rows if the window is wide.
/// </summary>
public sealed class ScrolledGamesScreen : TryOtherGameScreen
{
    /// <summary>The height that the title of the window takes.</summary>
    private const float TitleHeight = 75;

    /// <summary>Room between the scrolled pages and the lower edge of the window.</summary>
    private const float RoomBelowColumn = 75,
        RoomBelowRows = 45;

    private const float RoomBesideRows = 55;

    /// <summary>Four pages just fit into the window if they overlap a little.</summary>
    private const float GapBetweenFour = -15,
        DefaultGap = 5;

    /// <summary>
    /// How many columns are seen at least. A part of the next one shows the player that there are more.
    /// </summary>
    private const float MinVisibleColumns = 2.25f;

    /// <summary>The pages are a little smaller in two rows.</summary>
    private static readonly Vector2 SizeInRows = new(0.96f, 0.98f);

    /// <summary>Where the first page lies: at the middle of one of these edges.</summary>
    private static readonly Vector2 UpperEdge = new(0.5f, 1),
        LeftEdge = new(0, 0.5f);

    /// <summary>The visible part of the pages.</summary>
    public ScrollView? Scroll;

    protected override string ReportedWindow => "spotad_screen";

    protected override string ReportedTap => "AdClick_MoreGames";

    private GridLayout Grid => GamePanel!.Require<GridLayout>();

    protected override SceneObject BannerOf(SceneObject page) => page.Require("Image");

    protected override void OnEnable()
    {
        base.OnEnable();
        OrientationDetector.OnOrientationChanged += ArrangePages;
        ArrangePages(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= ArrangePages;

    private void ArrangePages(Orientation orientation)
    {
        var isWide = orientation == Orientation.Landscape;
        if (isWide)
            ArrangeInTwoRows();
        else
            ArrangeInOneColumn();
        Scroll!.Horizontal = isWide;
        Scroll.Vertical = !isWide;
        GamePanel!.AnchoredPosition = Vector2.Zero;
    }

    private void ArrangeInOneColumn()
    {
        Grid.Limit = GridLimit.Columns;
        Grid.Count = 1;
        var hasFourPages = LocalGameList.Games.Count == 4;
        Grid.Spacing = new Vector2(0, hasFourPages ? GapBetweenFour : DefaultGap);
        AttachPages(UpperEdge);
        PlaceScroll(sides: 0, bottom: RoomBelowColumn);
        GamePanel!.LocalScale = Vector3.One;
    }

    private void ArrangeInTwoRows()
    {
        Grid.Limit = GridLimit.Rows;
        Grid.Count = 2;
        Grid.Spacing = Vector2.Zero;
        AttachPages(LeftEdge);
        PlaceScroll(sides: RoomBesideRows, bottom: RoomBelowRows);
        var columnWidth = Grid.CellSize.X * SizeInRows.X;
        var shrinking = Math.Min(1, Scroll!.Object.Rect!.Size.X / (MinVisibleColumns * columnWidth));
        GamePanel!.LocalScale = new Vector3(SizeInRows * shrinking, 1);
    }

    /// <summary>Holds the pages at the edge from which the player scrolls.</summary>
    private void AttachPages(Vector2 edge)
    {
        var rect = GamePanel!.Rect!;
        rect.Pivot = edge;
        rect.AnchorMin = edge;
        rect.AnchorMax = edge;
    }

    /// <summary>Leaves room between the scrolled area and the edges of the window.</summary>
    private void PlaceScroll(float sides, float bottom)
    {
        var area = Scroll!.Object.Rect!;
        area.OffsetMin = new Vector2(sides, bottom);
        area.OffsetMax = new Vector2(-sides, -TitleHeight);
    }
}
