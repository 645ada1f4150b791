using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays a tab with other games out. In an upright window the icons stand in two rows below the banner, in a wide one in
/// a single row. All sizes are in units of the templates.
/// </summary>
public sealed partial class MoreGamesTab
{
    /// <summary>Seconds after a turn of the window until its objects have their new sizes.</summary>
    private const float TurnDelay = 0.5f;

    /// <summary>Seconds after a change of the layout until the grid has put the icons in their places.</summary>
    private const float GridDelay = 0.1f;

    private static readonly Vector2 Middle = new(0.5f),
        BottomCentre = new(0.5f, 0),
        BottomLeft = Vector2.Zero;

    /// <summary>Everything on this tab.</summary>
    public SceneObject? GamesContent;

    /// <summary>The part of <see cref="GamesContent"/> below the titles.</summary>
    public SceneObject? MainContent;

    /// <summary>Words to parents above the games for kids. The other tab has none.</summary>
    public SceneObject? KidsMessage;

    private GridLayout IconGrid => IconArea!.Require<GridLayout>();

    private void OnOrientationChanged(int orientation) => CallLater(nameof(ChangeLayout), TurnDelay);

    private void ChangeLayout()
    {
        IconGrid.Enabled = true;
        if (OrientationDetector.IsLandscape)
        {
            FitContentToWideWindow();
            PlaceParts(IsForKids ? MoreGamesSizes.WideForKids : MoreGamesSizes.Wide);
            PutIconsInOneRow();
            CallLater(nameof(AlignRow), GridDelay);
        }
        else
        {
            FitContentToUprightWindow();
            PlaceParts(IsForKids ? MoreGamesSizes.UprightForKids : MoreGamesSizes.Upright);
            PutIconsInTwoRows();
            CallLater(nameof(CentreSecondRow), GridDelay);
        }
    }

    private void PlaceParts(MoreGamesSizes sizes)
    {
        MainContent!.Rect!.OffsetMin = MainContent.Rect.OffsetMin with { Y = sizes.SpaceBelowIcons };
        if (IsForKids)
            KidsMessage!.Rect!.SetSize(sizes.KidsMessage);
        GameBanner!.Rect!.SetSize(ScreenShape.Instance.IsExtraTall ? sizes.BannerIfTall : sizes.Banner);
        GameBanner.AnchoredPosition = new Vector2(0, -sizes.SpaceAboveBanner);
    }

    // ---- Upright ----

    private void FitContentToUprightWindow()
    {
        var size = new Vector2(640, 1136);
        var content = GamesContent!.Rect!;
        content.AnchorMin = Middle;
        content.AnchorMax = Middle;
        content.Pivot = Middle;
        content.AnchoredPosition = Vector2.Zero;
        content.SizeDelta = size;
        if (!ScreenShape.Instance.IsExtraTall)
            return;
        var scaleToWindowWidth = GamesContent.Parent!.Rect!.Size.X / size.X;
        GamesContent.LocalScale = new Vector3(scaleToWindowWidth, scaleToWindowWidth, 1);
    }

    private void PutIconsInTwoRows()
    {
        var twoRows = new Vector2(580, 383);
        IconArea!.Require<ContentFit>().Enabled = false;
        IconArea.Rect!.Pivot = BottomCentre;
        IconArea.Rect.SetSize(twoRows);
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { X = 0 };

        const float iconSize = 100,
            spaceBetweenIcons = 20;
        var spaceBetweenRows = IsForKids ? 55 : 35;
        var grid = IconGrid;
        grid.CellSize = new Vector2(iconSize);
        grid.Spacing = new Vector2(spaceBetweenIcons, spaceBetweenRows);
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

    private void FitContentToWideWindow()
    {
        const float sideMargin = 100;
        GamesContent!.LocalScale = Vector3.One;
        var content = GamesContent.Rect!;
        content.AnchorMin = Vector2.Zero;
        content.AnchorMax = Vector2.One;
        content.Pivot = Middle;
        content.OffsetMin = new Vector2(sideMargin, 0);
        content.OffsetMax = new Vector2(-sideMargin, 0);
    }

    /// <summary>Lets the area become as wide as its icons are together.</summary>
    private void PutIconsInOneRow()
    {
        const float rowHeight = 200,
            spaceBetweenIcons = 25;
        IconArea!.Require<ContentFit>().Enabled = true;
        IconArea.Rect!.SetSize(IconArea.Rect.Size with { Y = rowHeight });
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { Y = 0 };

        var grid = IconGrid;
        grid.Spacing = new Vector2(spaceBetweenIcons, 0);
        grid.Limit = GridLimit.Rows;
        grid.Count = 1;
    }

    /// <summary>Puts the row into the middle; one that is longer than the window begins at its left edge.</summary>
    private void AlignRow()
    {
        var isLongerThanWindow = IconArea!.Rect!.Size.X > Object.Rect!.Size.X;
        IconArea.Rect.Pivot = isLongerThanWindow ? BottomLeft : BottomCentre;
    }
}
