using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the two tabs of <see cref="MoreGamesScreen"/>: the banner of the chosen game, and an icon for each game. In
/// an upright window the icons stand in two rows, in a wide one side by side in a single row.
/// </summary>
public sealed class MoreGamesTab : Component
{
    /// <summary>
    /// A moment after a turn of the window its objects have their new sizes, and a moment after a new layout the icons
    /// have their places.
    /// </summary>
    private const float TurnDelay = 0.5f,
        GridDelay = 0.1f;

    private static readonly Color ChosenNameColor = new(1, 0.87f, 0.149f),
        OtherTitleColor = new(0.35f, 0.35f, 0.35f);

    /// <summary>The parts of a tab, from the outermost to the innermost.</summary>
    public SceneObject? GamesContent,
        MainContent,
        KidsMessage,
        GameBanner,
        IconArea;

    /// <summary>The titles of this tab and of the other one. A tap on the other title leads there.</summary>
    public TextView? CurrentTitleText,
        OtherTitleText;

    private MoreGamesScreen ParentScreen => Object.Parent!.Require<MoreGamesScreen>();

    private bool IsForKids => Object.Name == MoreGamesScreen.Kids;

    private GridLayout IconGrid => IconArea!.Require<GridLayout>();

    /// <summary>Where the last chosen game of a tab is remembered.</summary>
    internal static string GameKeyOf(string tab) =>
        tab == MoreGamesScreen.Kids ? "Kids_lastSelectedAppName" : "Parent_lastSelectedAppName";

    /// <summary>Settings key: 1 once the player has seen the tab. Until then its title has a mark "new".</summary>
    private static string OpenedKeyOf(bool isForKids) =>
        isForKids ? "more_Games_KidsLayoutOpend" : "more_Games_GamesLayoutOpend";

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        ChooseLastGame();
        ChangeLayout();
        ShowTitles();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    private void OnOrientationChanged(int orientation) => CallLater(nameof(ChangeLayout), TurnDelay);

    private void ShowTitles()
    {
        OtherTitleText!.Color = OtherTitleColor;
        CurrentTitleText!.Color = Color.White;
        Settings.SetInt(OpenedKeyOf(IsForKids), 1);
        CurrentTitleText.Object.ShowPart("img_badge", false);
        OtherTitleText.Object.ShowPart("img_badge", Settings.GetInt(OpenedKeyOf(!IsForKids)) == 0);
    }

    // ---- The chosen game ----

    /// <summary>Chooses the game that was chosen last. If the tab no longer has it, it chooses the first one.</summary>
    private void ChooseLastGame()
    {
        var lastGame = Settings.GetText(GameKeyOf(Object.Name));
        if (!ParentScreen.SelectGame(lastGame))
            ParentScreen.SelectGame(Object.GetBelow<GameIcon>(withInactive: true)!.GameName);
    }

    public void SelectGame(GameIcon game)
    {
        Mark(game, isChosen: true);
        GameBanner!.Require<ImageView>().Sprite = game.Banner;
    }

    public void DeselectGame(GameIcon? game)
    {
        if (game != null)
            Mark(game, isChosen: false);
    }

    private void Mark(GameIcon game, bool isChosen)
    {
        if (IconArea!.Find(game.GameName) is not { } icon)
            return;
        icon.ShowPart("img_border", isChosen);
        icon.Require("txt_name").Require<TextView>().Color = isChosen ? ChosenNameColor : Color.White;
    }

    // ---- Layout ----

    private void ChangeLayout()
    {
        IconGrid.Enabled = true;
        if (OrientationDetector.IsLandscape)
        {
            LieWide(ScreenShape.Instance.IsExtraTall);
            CallLater(nameof(AlignRow), GridDelay);
        }
        else
        {
            StandUpright(ScreenShape.Instance.IsExtraTall);
            CallLater(nameof(CentreSecondRow), GridDelay);
        }
    }

    private void StandUpright(bool isExtraTall)
    {
        var size = new Vector2(640, 1136);
        var middle = new Vector2(0.5f);
        var content = GamesContent!.Rect!;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (middle, middle, middle);
        (content.AnchoredPosition, content.SizeDelta) = (Vector2.Zero, size);
        if (isExtraTall)
            GamesContent.LocalScale = new Vector3(new Vector2(GamesContent.Parent!.Rect!.Size.X / size.X), 1);
        SetBottom(MainContent!, 90);
        if (IsForKids)
            KidsMessage!.Rect!.SetSize(new Vector2(588, 100));
        GameBanner!.Rect!.SetSize(new Vector2(576, 356));
        GameBanner.AnchoredPosition = new Vector2(0, IsForKids ? -100 : -60);
        PlaceTwoRows();
    }

    private void PlaceTwoRows()
    {
        IconArea!.Require<ContentFit>().Enabled = false;
        IconArea.Rect!.Pivot = new Vector2(0.5f, 0);
        IconArea.Rect.SetSize(new Vector2(580, 383));
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { X = 0 };
        var grid = IconGrid;
        (grid.CellSize, grid.Spacing, grid.Limit) = (
            new Vector2(100),
            new Vector2(20, IsForKids ? 55 : 35),
            GridLimit.Flexible
        );
    }

    private void LieWide(bool isExtraTall)
    {
        var content = GamesContent!.Rect!;
        GamesContent.LocalScale = Vector3.One;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        (content.OffsetMin, content.OffsetMax) = (new Vector2(100, 0), new Vector2(-100, 0));
        SetBottom(MainContent!, 30);
        if (IsForKids)
            KidsMessage!.Rect!.SetSize(new Vector2(490, 75));
        GameBanner!.Rect!.SetSize(WideBannerSize(isExtraTall));
        GameBanner.AnchoredPosition = new Vector2(0, IsForKids ? -75 : 0);
        PlaceOneRow();
    }

    private Vector2 WideBannerSize(bool isExtraTall) =>
        (IsForKids, isExtraTall) switch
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
        (grid.Spacing, grid.Limit, grid.Count) = (new Vector2(25, 0), GridLimit.Rows, 1);
    }

    private static void SetBottom(SceneObject on, float bottom) =>
        on.Rect!.OffsetMin = on.Rect.OffsetMin with { Y = bottom };

    /// <summary>
    /// The grid begins each row at the left. This moves the icons of the second row, which is shorter, to the middle.
    /// </summary>
    private void CentreSecondRow()
    {
        if (OrientationDetector.IsLandscape)
            return;
        var grid = IconGrid;
        // Otherwise it would put them back.
        grid.Enabled = false;
        var firstRow = IconArea!.Children[0].AnchoredPosition.Y;
        var secondRow = IconArea.Children.Where(icon => icon.AnchoredPosition.Y != firstRow).ToList();
        var step = grid.CellSize.X + grid.Spacing.X;
        var freeWidth = IconArea.Rect!.Size.X - (secondRow.Count * step - grid.Spacing.X);
        for (var i = 0; i < secondRow.Count; i++)
            secondRow[i].AnchoredPosition = secondRow[i].AnchoredPosition with { X = freeWidth / 2 + i * step };
    }

    /// <summary>Puts the row into the middle; one that is longer than the window begins at its left edge.</summary>
    private void AlignRow() =>
        IconArea!.Rect!.Pivot = new Vector2(IconArea.Rect.Size.X > Object.Rect!.Size.X ? 0 : 0.5f, 0);
}
