using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays a <see cref="MoreGamesTab"/> out anew whenever the window is turned. In an upright window the icons stand in
/// two rows below the banner, in a wide one in a single row. All sizes are in units of the templates.
/// </summary>
public sealed class MoreGamesLayout : Component
{
    /// <summary>Seconds after a turn of the window until its objects have their new sizes.</summary>
    private const float TurnDelay = 0.5f;

    /// <summary>Seconds after a change of the layout until the icons have their places in the grid.</summary>
    private const float GridDelay = 0.1f;

    /// <summary>
    /// Size of <see cref="GamesContent"/> in an upright window. In a wide one it fills the window, but for a margin on
    /// the left and right.
    /// </summary>
    private static readonly Vector2 UprightSize = new(640, 1136);

    private static readonly Vector2 Middle = new(0.5f);

    /// <summary>Everything on the tab.</summary>
    public SceneObject? GamesContent;

    /// <summary>The part of <see cref="GamesContent"/> below the titles.</summary>
    public SceneObject? MainContent;

    public SceneObject? GameBanner;

    /// <summary>Words to parents above the games for kids. The other tab has none.</summary>
    public SceneObject? KidsMessage;

    /// <summary>Holds the icons.</summary>
    public SceneObject? IconArea;

    private GameIconGrid Icons => new(IconArea!);

    private bool IsForKids => Object.Name == MoreGamesScreen.Kids;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        ChangeLayout();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    private void OnOrientationChanged(Orientation orientation) => CallLater(nameof(ChangeLayout), TurnDelay);

    private void ChangeLayout()
    {
        if (OrientationDetector.IsLandscape)
        {
            FitContentToWideWindow();
            PlaceParts(IsForKids ? MoreGamesSizes.WideForKids : MoreGamesSizes.Wide);
            Icons.ArrangeInOneRow();
        }
        else
        {
            var sizes = IsForKids ? MoreGamesSizes.UprightForKids : MoreGamesSizes.Upright;
            FitContentToUprightWindow();
            PlaceParts(sizes);
            Icons.ArrangeInTwoRows(sizes.SpaceBetweenRows);
        }

        CallLater(nameof(CentreIcons), GridDelay);
    }

    private void CentreIcons()
    {
        if (OrientationDetector.IsLandscape)
            Icons.CentreRow(windowWidth: Object.Rect!.Size.X);
        else
            Icons.CentreSecondRow();
    }

    private void FitContentToUprightWindow()
    {
        var content = GamesContent!.Rect!;
        content.AnchorMin = Middle;
        content.AnchorMax = Middle;
        content.Pivot = Middle;
        content.AnchoredPosition = Vector2.Zero;
        content.SizeDelta = UprightSize;
        if (ScreenShape.Instance.IsExtraTall)
            ScaleContentToWindowWidth();
    }

    private void ScaleContentToWindowWidth()
    {
        var scaleToWindowWidth = GamesContent!.Parent!.Rect!.Size.X / UprightSize.X;
        GamesContent.LocalScale = new Vector3(scaleToWindowWidth, scaleToWindowWidth, 1);
    }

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

    private void PlaceParts(MoreGamesSizes sizes)
    {
        var main = MainContent!.Rect!;
        main.OffsetMin = main.OffsetMin with { Y = sizes.SpaceBelowIcons };
        if (IsForKids)
            KidsMessage!.Rect!.SetSize(sizes.KidsMessage);
        GameBanner!.Rect!.SetSize(ScreenShape.Instance.IsExtraTall ? sizes.BannerIfTall : sizes.Banner);
        GameBanner.AnchoredPosition = new Vector2(0, -sizes.SpaceAboveBanner);
    }
}
