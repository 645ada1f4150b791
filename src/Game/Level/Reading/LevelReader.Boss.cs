using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets up the boss, if the level has one: his figure with the health bar in place of the girl, and beside it the
/// colours that hurt him.
/// </summary>
public partial class LevelReader
{
    /// <summary>The game finds the health bar by this name. The colours beside it get it, too.</summary>
    private const string BossObject = "bossObj";

    // The health bar, as its template is placed in the head of the screen.
    private const float HealthBarScale = 1.4f,
        HealthBarDepth = -700;
    private static readonly Vector2 HealthBarPlaceWide = new(20, 160),
        HealthBarPlaceUpright = new(-225, 85);

    /// <summary>Seconds until the colours are laid out.</summary>
    private const float ColoursDelay = 0.2f;

    private void SetUpBoss()
    {
        var hasBoss = Board.Goals.IsOpen(Objective.BossHealth);
        if (Screen.Girl != null)
            Screen.Girl.SetActive(!hasBoss);
        if (Screen.BossCharacter != null)
            Screen.BossCharacter.SetActive(hasBoss);
        if (!hasBoss)
        {
            HideRocketPower();
            return;
        }

        Board.Boss.Read(document);
        ShowBossColours();
        AddHealthBar();
    }

    /// <summary>The rocket flies only at a boss.</summary>
    private static void HideRocketPower()
    {
        var powers = Screen.PowerPanelBottom;
        if (powers == null)
            return;
        var rocket = powers.Find(string.Create(CultureInfo.InvariantCulture, $"Power-{PowerIds.Rocket}"));
        if (rocket != null)
            rocket.SetActive(false);
    }

    /// <summary>Shows a sweet in each colour that hurts the boss, in a row of its own.</summary>
    private static void ShowBossColours()
    {
        var panel = Screen.BossObjectiveContainer;
        if (panel == null)
            return;
        foreach (var (place, colour) in Board.Boss.Colours.Index())
        {
            var row = panel.Find("objective-" + (place + 1).ToString(CultureInfo.InvariantCulture));
            if (row == null || row.ActiveSelf)
                continue;
            row.Name = BossObject;
            var picture = SpriteLoader.FindSprite(IconSheet, PieceNames.SweetName(colour));
            row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = picture ?? "";
            row.SetActive(true);
        }

        panel.SetActive(true);
        var layout = panel.Get<BossColoursLayout>();
        if (layout != null)
            layout.CallLater(nameof(layout.LayOutRows), ColoursDelay);
    }

    private static void AddHealthBar()
    {
        var template = Templates.Load("Prefabs/GamePlay/BossObj");
        var bar = template?.Spawn(Screen.TopPanel, keepWorldTransform: true, active: false);
        if (bar == null)
            return;
        bar.Name = BossObject;
        bar.LocalPosition = bar.LocalPosition with { Z = HealthBarDepth };
        bar.AnchoredPosition = OrientationDetector.IsLandscape ? HealthBarPlaceWide : HealthBarPlaceUpright;
        bar.LocalScale = new Vector3(HealthBarScale);
        bar.SetActive(true);
    }
}
