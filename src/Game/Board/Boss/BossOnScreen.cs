using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets up the boss, if the level has one: his figure in place of the girl, the colours that hurt him, and his health
/// bar.
/// </summary>
internal static class BossOnScreen
{
    /// <summary>The health bar is found by this name.</summary>
    internal const string HealthBar = "bossObj";

    private const float HealthBarScale = 1.4f;

    /// <summary>In front of everything else in the panel of moves and goals.</summary>
    private const float HealthBarDepth = -700;

    /// <summary>
    /// Where the health bar is in the panel of moves and goals, in an upright window and in a wide one.
    /// </summary>
    private static readonly Vector3 PortraitPlace = new(-225, 85, HealthBarDepth),
        WidePlace = new(20, 160, HealthBarDepth);

    internal static void SetUp(Board board, LevelScreen screen, LevelDocument document)
    {
        var isBossLevel = board.Goals.IsOpen(Objective.BossHealth);
        ShowFigure(screen, isBossLevel);
        if (!isBossLevel)
            return;
        board.Boss.Read(document);
        ShowColours(screen, board.Boss.Colours);
        AddHealthBar(screen);
    }

    /// <summary>Each level shows either the girl or the boss.</summary>
    private static void ShowFigure(LevelScreen screen, bool isBoss)
    {
        screen.Girl.SetShown(!isBoss);
        screen.BossCharacter.SetShown(isBoss);
    }

    /// <summary>Shows a sweet in each of the colours. The rows for them are called "objective-1" and so on.</summary>
    private static void ShowColours(LevelScreen screen, IReadOnlyList<int> colours)
    {
        const float layoutDelay = 0.2f;
        var panel = screen.BossObjectiveContainer;
        if (panel == null)
            return;
        foreach (var (place, colour) in colours.Index())
        {
            if (panel.Find($"objective-{place + 1}") is not { } row)
                continue;
            var picture = PictureFolder.FindSprite(OrderIcons.IconSheet, PieceNames.SweetName(colour));
            row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = picture ?? "";
            row.SetActive(true);
        }

        panel.SetActive(true);
        // A moment later, as the panel has been hidden until now.
        var layout = panel.Get<BossColoursLayout>();
        if (layout != null)
            layout.CallLater(nameof(layout.LayOutRows), layoutDelay);
    }

    private static void AddHealthBar(LevelScreen screen)
    {
        var template = Templates.Load("Prefabs/GamePlay/BossObj");
        var bar = template?.Spawn(screen.TopPanel, keepWorldTransform: true, active: false);
        if (bar == null)
            return;
        bar.Name = HealthBar;
        PlaceHealthBar(bar, OrientationDetector.IsLandscape);
        bar.LocalScale = new Vector3(HealthBarScale);
        bar.SetActive(true);
    }

    internal static void PlaceHealthBar(SceneObject bar, bool isLandscape) =>
        bar.AnchoredPosition3 = isLandscape ? WidePlace : PortraitPlace;
}
