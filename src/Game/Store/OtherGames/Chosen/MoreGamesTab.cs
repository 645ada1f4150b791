using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One tab of <see cref="MoreGamesScreen"/>: upright its icons stand in two rows, in a wide window in one that may be longer than the window.</summary>
public sealed class MoreGamesTab : Component
{
    private const float TurnDelay = 0.5f, GridDelay = 0.1f;

    private static readonly Color ChosenName = new(1, 0.87f, 0.149f), OtherTitle = new(0.35f, 0.35f, 0.35f);

    public SceneObject? KidsMessage, GameBanner, IconArea, MainContent, GamesContent;
    public TextView? CurrentTitleText, OtherTitleText;

    private MoreGamesScreen ParentScreen => Object.Parent!.Require<MoreGamesScreen>();

    private bool IsForKids => Object.Name == MoreGamesScreen.Kids;

    private GridLayout IconGrid => IconArea!.Require<GridLayout>();

    /// <summary>Where the last chosen game of a tab is remembered.</summary>
    internal static string GameKeyOf(string tab) => tab == MoreGamesScreen.Kids ? "Kids_lastSelectedAppName" : "Parent_lastSelectedAppName";

    private static string OpenedKeyOf(bool isForKids) => isForKids ? "more_Games_KidsLayoutOpend" : "more_Games_GamesLayoutOpend";

    protected override void OnEnable()
    {
        OtherTitleText!.Color = OtherTitle;
        CurrentTitleText!.Color = Color.White;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        // If the chosen game is no longer listed, the first one is chosen.
        if (!ParentScreen.SelectGame(Settings.GetText(GameKeyOf(Object.Name))) && Object.GetBelow<GameIcon>(true) is { } first) ParentScreen.SelectGame(first.GameName);
        ChangeLayout();
        Settings.SetInt(OpenedKeyOf(IsForKids), 1);
        CurrentTitleText.Object.ShowPart("img_badge", false);
        OtherTitleText.Object.ShowPart("img_badge", Settings.GetInt(OpenedKeyOf(!IsForKids)) == 0);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation) => CallLater(nameof(ChangeLayout), TurnDelay);

    // ---- The chosen game ----

    public void SelectGame(GameIcon game)
    {
        Mark(game, true);
        GameBanner!.Require<ImageView>().Sprite = game.Banner;
    }

    public void DeselectGame(GameIcon? game)
    {
        if (game != null) Mark(game, false);
    }

    private void Mark(GameIcon game, bool isChosen)
    {
        if (IconArea!.Find(game.GameName) is not { } icon) return;
        icon.ShowPart("img_border", isChosen);
        icon.Require("txt_name").Require<TextView>().Color = isChosen ? ChosenName : Color.White;
    }

    // ---- Layout ----

    public void ChangeLayout()
    {
        var isTall = ScreenShape.Instance.IsExtraTall;
        switch (OrientationDetector.Instance.CurrentOrientation)
        {
            case OrientationDetector.Portrait:
                StandUpright(isTall);
                CallLater(nameof(CentreSecondRow), GridDelay);
                break;
            case OrientationDetector.LandscapeLeft:
                LieWide(isTall);
                CallLater(nameof(AlignRow), GridDelay);
                break;
        }
    }

    private void StandUpright(bool isTall)
    {
        var content = GamesContent!.Rect!;
        if (isTall) GamesContent.LocalScale = new Vector3(new Vector2(GamesContent.Parent!.Rect!.Size.X / 640), 1);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new Vector2(0.5f), new Vector2(0.5f), new Vector2(0.5f));
        (content.AnchoredPosition, content.SizeDelta) = (Vector2.Zero, new Vector2(640, 1136));
        SetBottom(MainContent!, 90);
        GameBanner!.Rect!.SetSize(new Vector2(576, 356));
        if (IsForKids) KidsMessage!.Rect!.SetSize(new Vector2(588, 100));
        GameBanner.AnchoredPosition = new Vector2(0, IsForKids ? -100 : -60);
        var grid = IconGrid;
        grid.Enabled = true;
        var area = IconArea!.Rect!;
        if (IconArea.Get<ContentFit>() is { } fit && fit != null) fit.Enabled = false;
        area.Pivot = new Vector2(0.5f, 0);
        area.SetSize(new Vector2(580, 383));
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { X = 0 };
        (grid.CellSize, grid.Spacing, grid.Limit) = (new Vector2(100), new Vector2(20, IsForKids ? 55 : 35), GridLimit.Flexible);
    }

    private void LieWide(bool isTall)
    {
        var content = GamesContent!.Rect!;
        GamesContent.LocalScale = Vector3.One;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        (content.OffsetMin, content.OffsetMax) = (new Vector2(100, 0), new Vector2(-100, 0));
        SetBottom(MainContent!, 30);
        if (IsForKids) KidsMessage!.Rect!.SetSize(new Vector2(490, 75));
        GameBanner!.Rect!.SetSize((IsForKids, isTall) switch
        {
            (true, true) => new Vector2(410, 250),
            (true, false) => new Vector2(490, 297),
            (false, true) => new Vector2(515, 320),
            _ => new Vector2(600, 370),
        });
        GameBanner.AnchoredPosition = new Vector2(0, IsForKids ? -75 : 0);
        var grid = IconGrid;
        grid.Enabled = true;
        if (IconArea!.Get<ContentFit>() is { } fit && fit != null) fit.Enabled = true;
        IconArea.Rect!.SetSize(IconArea.Rect.Size with { Y = 200 });
        (grid.Spacing, grid.Limit, grid.Count) = (new Vector2(25, 0), GridLimit.Rows, 1);
        IconArea.AnchoredPosition = IconArea.AnchoredPosition with { Y = 0 };
    }

    private static void SetBottom(SceneObject on, float bottom) => on.Rect!.OffsetMin = on.Rect.OffsetMin with { Y = bottom };

    /// <summary>Moves the second row, which is shorter, to the middle of the first one.</summary>
    public void CentreSecondRow()
    {
        if (OrientationDetector.Instance.CurrentOrientation != OrientationDetector.Portrait) return;
        var grid = IconGrid;
        grid.Enabled = false;
        var (space, most) = (grid.Spacing.X, IsForKids ? 9 : 10);
        var (firstRow, x) = (0f, 0f);
        var isSecond = false;
        for (var i = 0; i < IconArea!.Children.Count; i++)
        {
            var icon = IconArea.Children[i];
            if (firstRow == 0) firstRow = icon.AnchoredPosition.Y;
            else if (!isSecond && icon.AnchoredPosition.Y != firstRow && i < most)
            {
                isSecond = true;
                x = space + space * (i - 1) / (most - i) + (IsForKids || i == 5 ? 0 : 74);
            }

            if (!isSecond) continue;
            x += space;
            icon.AnchoredPosition = icon.AnchoredPosition with { X = x };
            x += 80 + space;
        }
    }

    /// <summary>A row that is longer than the window begins at its left edge.</summary>
    public void AlignRow() => IconArea!.Rect!.Pivot = new Vector2(IconArea.Rect.Size.X > Object.Rect!.Size.X ? 0 : 0.5f, 0);
}
