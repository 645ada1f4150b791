using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays a tab with other games out. In an upright window the icons stand in two rows below the banner, in a wide one in
/// a single row.
/// </summary>
public sealed partial class MoreGamesTab
{
    /// <summary>Seconds after a turn of the window until its objects have their new sizes.</summary>
    private const float TurnDelay = 0.5f;

    /// <summary>Seconds after a change of the layout until the grid has put the icons in their places.</summary>
    private const float GridDelay = 0.1f;

    private static readonly Vector2 UprightSize = new(640, 1136),
        Middle = new(0.5f);

    /// <summary>Free space at the left and at the right in a wide window.</summary>
    private const float WideMargin = 100;

    /// <summary>Everything on this tab.</summary>
    public SceneObject? GamesContent;

    /// <summary>The part of <see cref="GamesContent"/> below the titles.</summary>
    public SceneObject? MainContent;

    /// <summary>Words to parents above the games for kids.</summary>
    public SceneObject? KidsMessage;

    private GridLayout IconGrid => IconArea!.Require<GridLayout>();

    private void OnOrientationChanged(int orientation) => CallLater(nameof(ChangeLayout), TurnDelay);

    private void ChangeLayout()
    {
        IconGrid.Enabled = true;
        if (OrientationDetector.IsLandscape)
        {
            LayOutWide();
            CallLater(nameof(AlignRow), GridDelay);
        }
        else
        {
            LayOutUpright();
            CallLater(nameof(CentreSecondRow), GridDelay);
        }
    }

    /// <param name="bottom">Free space below the icons.</param>
    /// <param name="message">The size of <see cref="KidsMessage"/>, which only one tab has.</param>
    /// <param name="banner">The size of the banner.</param>
    /// <param name="bannerY">How far the banner lies above the upper edge; below 0 under it.</param>
    private void SetSizes(float bottom, Vector2 message, Vector2 banner, float bannerY)
    {
        MainContent!.Rect!.OffsetMin = MainContent.Rect.OffsetMin with { Y = bottom };
        if (IsForKids)
            KidsMessage!.Rect!.SetSize(message);
        GameBanner!.Rect!.SetSize(banner);
        GameBanner.AnchoredPosition = new Vector2(0, bannerY);
    }

    // ---- Upright ----

    private void LayOutUpright()
    {
        var content = GamesContent!.Rect!;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Middle, Middle, Middle);
        content.AnchoredPosition = Vector2.Zero;
        content.SizeDelta = UprightSize;
        if (ScreenShape.Instance.IsExtraTall)
        {
            var scale = GamesContent.Parent!.Rect!.Size.X / UprightSize.X;
            GamesContent.LocalScale = new Vector3(scale, scale, 1);
        }

        var bannerY = IsForKids ? -100 : -60;
        SetSizes(bottom: 90, message: new Vector2(588, 100), banner: new Vector2(576, 356), bannerY);
        PlaceTwoRows();
    }

    private void PlaceTwoRows()
    {
        IconArea!.Require<ContentFit>().Enabled = false;
        IconArea.Rect!.Pivot = new Vector2(0.5f, 0);
        IconArea.Rect.SetSize(new Vector2(580, 383));
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { X = 0 };

        var spaceBetweenRows = IsForKids ? 55 : 35;
        var grid = IconGrid;
        grid.CellSize = new Vector2(100);
        grid.Spacing = new Vector2(20, spaceBetweenRows);
        grid.Limit = GridLimit.Flexible;
    }

    /// <summary>
    /// The grid begins each row at the left. This moves the icons of the second row, which is shorter, to the middle.
    /// </summary>
    private void CentreSecondRow()
    {
        if (OrientationDetector.IsLandscape)
            return;
        var grid = IconGrid;
        // Otherwise the grid would put the icons back.
        grid.Enabled = false;

        var firstRowY = IconArea!.Children[0].AnchoredPosition.Y;
        var secondRow = IconArea.Children.Where(icon => icon.AnchoredPosition.Y != firstRowY).ToList();
        var step = grid.CellSize.X + grid.Spacing.X;
        var rowWidth = secondRow.Count * step - grid.Spacing.X;
        var left = (IconArea.Rect!.Size.X - rowWidth) / 2;
        for (var i = 0; i < secondRow.Count; i++)
            secondRow[i].AnchoredPosition = secondRow[i].AnchoredPosition with { X = left + i * step };
    }

    // ---- Wide ----

    private void LayOutWide()
    {
        GamesContent!.LocalScale = Vector3.One;
        var content = GamesContent.Rect!;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.Zero, Vector2.One, Middle);
        content.OffsetMin = new Vector2(WideMargin, 0);
        content.OffsetMax = new Vector2(-WideMargin, 0);

        var bannerY = IsForKids ? -75 : 0;
        SetSizes(bottom: 30, message: new Vector2(490, 75), WideBannerSize(), bannerY);
        PlaceOneRow();
    }

    private Vector2 WideBannerSize() =>
        (IsForKids, ScreenShape.Instance.IsExtraTall) switch
        {
            (true, true) => new Vector2(410, 250),
            (true, false) => new Vector2(490, 297),
            (false, true) => new Vector2(515, 320),
            (false, false) => new Vector2(600, 370),
        };

    /// <summary>Lets the area become as wide as its icons are together.</summary>
    private void PlaceOneRow()
    {
        IconArea!.Require<ContentFit>().Enabled = true;
        IconArea.Rect!.SetSize(IconArea.Rect.Size with { Y = 200 });
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { Y = 0 };

        var grid = IconGrid;
        grid.Spacing = new Vector2(25, 0);
        grid.Limit = GridLimit.Rows;
        grid.Count = 1;
    }

    /// <summary>Puts the row into the middle; one that is longer than the window begins at its left edge.</summary>
    private void AlignRow()
    {
        var isLongerThanWindow = IconArea!.Rect!.Size.X > Object.Rect!.Size.X;
        IconArea.Rect.Pivot = new Vector2(isLongerThanWindow ? 0 : 0.5f, 0);
    }
}
