using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets up the boss, if the level has one: his figure in place of the girl, his health bar, and beside it the colours
/// that hurt him.
/// </summary>
internal static class BossOnScreen
{
    /// <summary>The health bar is found by this name.</summary>
    internal const string HealthBar = "bossObj";

    /// <summary>
    /// The name of a row that shows a colour. Free rows are called "objective-1" and so on. The health bar has the same
    /// name, but does not stand among these rows.
    /// </summary>
    private const string ColourRow = "bossObj";

    private const float HealthBarScale = 1.4f;

    /// <summary>Where the health bar is in the head of the screen, in an upright window and in a wide one.</summary>
    private static readonly Vector3 UprightPlace = new(-225, 85, -700),
        WidePlace = new(20, 160, -700);

    /// <summary>Seconds until the colours are laid out.</summary>
    private const float ColoursDelay = 0.2f;

    internal static void SetUp(Board board, LevelScreen screen, LevelDocument document)
    {
        var isBossLevel = board.Goals.IsOpen(Objective.BossHealth);
        ShowFigure(screen, isBossLevel);
        if (!isBossLevel)
        {
            HideRocketPower(screen);
            return;
        }

        board.Boss.Read(document);
        ShowColours(screen, board.Boss.Colours);
        AddHealthBar(screen);
    }

    /// <summary>Either the girl or the boss stands beside the board.</summary>
    private static void ShowFigure(LevelScreen screen, bool isBoss)
    {
        if (screen.Girl != null)
            screen.Girl.SetActive(!isBoss);
        if (screen.BossCharacter != null)
            screen.BossCharacter.SetActive(isBoss);
    }

    /// <summary>The rocket flies only at a boss, so levels without one don't offer it.</summary>
    private static void HideRocketPower(LevelScreen screen)
    {
        var powers = screen.PowerPanelBottom;
        if (powers == null)
            return;
        var rocket = powers.Find(string.Create(CultureInfo.InvariantCulture, $"Power-{PowerIds.Rocket}"));
        if (rocket != null)
            rocket.SetActive(false);
    }

    /// <summary>Shows a sweet in each of the colours, in a row of its own.</summary>
    private static void ShowColours(LevelScreen screen, IReadOnlyList<int> colours)
    {
        var panel = screen.BossObjectiveContainer;
        if (panel == null)
            return;
        foreach (var (place, colour) in colours.Index())
        {
            var row = panel.Find("objective-" + (place + 1).ToString(CultureInfo.InvariantCulture));
            if (row == null || row.ActiveSelf)
                continue;
            row.Name = ColourRow;
            var picture = PictureFolder.FindSprite(OrderIcons.IconSheet, PieceNames.SweetName(colour));
            row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = picture ?? "";
            row.SetActive(true);
        }

        panel.SetActive(true);
        var layout = panel.Get<BossColoursLayout>();
        if (layout != null)
            layout.CallLater(nameof(layout.LayOutRows), ColoursDelay);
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

    internal static void PlaceHealthBar(SceneObject bar, bool isWide) =>
        bar.AnchoredPosition3 = isWide ? WidePlace : UprightPlace;
}
