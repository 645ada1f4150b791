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
    private void SetUpBoss()
    {
        var screen = Screen;
        var isBoss = Board.Goals.IsOpen(Objective.BossHealth);
        if (screen.Girl != null)
            screen.Girl.SetActive(!isBoss);
        if (screen.BossCharacter != null)
            screen.BossCharacter.SetActive(isBoss);
        if (!isBoss)
        {
            HideRocketPower();
            return;
        }

        Board.Boss.Read(document);
        ShowBossColours();
        AddBossObject();
    }

    /// <summary>The rocket flies only at a boss.</summary>
    private static void HideRocketPower()
    {
        var powers = Screen.PowerPanelBottom;
        var rocket =
            powers == null
                ? null
                : powers.Find(string.Create(CultureInfo.InvariantCulture, $"Power-{PowerIds.Rocket}"));
        if (rocket != null)
            rocket.SetActive(false);
    }

    private static void ShowBossColours()
    {
        var panel = Screen.BossObjectiveContainer;
        if (panel == null)
            return;
        for (var i = 1; i <= Board.Boss.Colours.Count; i++)
        {
            var row = panel.Find("objective-" + i.ToString(CultureInfo.InvariantCulture));
            if (row == null || row.ActiveSelf)
                continue;
            row.Name = "bossObj";
            row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = SpriteLoader.FindSprite(
                IconSheet,
                PieceNames.SweetName(Board.Boss.Colours[i - 1])
            ) ?? "";
            row.SetActive(true);
        }

        panel.SetActive(true);
        var layout = panel.Get<BossColoursLayout>();
        if (layout != null)
            layout.CallLater(nameof(layout.LayOutRows), 0.2f);
    }

    private static void AddBossObject()
    {
        var boss = Templates
            .Load("Prefabs/GamePlay/BossObj")
            ?.Spawn(Screen.TopPanel, keepWorldTransform: true, active: false);
        if (boss == null)
            return;
        var isWide = OrientationDetector.IsLandscape;
        boss.Name = "bossObj";
        boss.LocalPosition = boss.LocalPosition with { Z = -700 };
        boss.AnchoredPosition = isWide ? new Vector2(20, 160) : new Vector2(-225, 85);
        boss.LocalScale = new Vector3(1.4f);
        boss.SetActive(true);
    }
}
