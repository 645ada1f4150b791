using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts the boss with its health bar in the place of the usual character, and the colours that hurt it beside it.</summary>
public partial class LevelReader
{
    private void SetUpBoss()
    {
        var screen = Screen;
        var isBoss = HasObjective(Objective.BossHealth);
        if (screen.GirlCharacter != null) screen.GirlCharacter.SetActive(!isBoss);
        if (screen.BossCharacter != null) screen.BossCharacter.SetActive(isBoss);
        if (!isBoss)
        {
            var bossPower = screen.PowerPanelBottom == null ? null : screen.PowerPanelBottom!.Find("Power-5");
            if (bossPower != null) bossPower.SetActive(false);
            return;
        }

        var board = Board;
        screen.CharacterName = "Boss";
        screen.isBossLevel = true;
        board.Boss.totalBoss++;
        board.Boss.bossAttackInterval = document.Ints("BossAttackInterval2");
        board.Boss.bossHealthCount = document.Int("bossHealthCount2");
        board.Boss.rocket2x2HealthValue = document.Int("rocket2x2Health", board.Boss.rocket2x2HealthValue);
        board.Boss.rocket3x3HealthValue = document.Int("rocket3x3Health", board.Boss.rocket3x3HealthValue);
        ShowBossColours();
        AddBossObject();
    }

    private static void ShowBossColours()
    {
        var panel = Screen.BossObjectiveContainer;
        if (panel == null) return;
        var shown = 0;
        for (var i = 1; i <= Board.Boss.ColorToDisplayForBoss.Count; i++)
        {
            var row = panel.Find("objective-" + i.ToString(CultureInfo.InvariantCulture));
            if (row == null || row.ActiveSelf) continue;
            row.Name = "bossObj";
            row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite =
                SpriteLoader.GetSpriteFromSheet(IconSheet, BoardObject.CandyName(Board.Boss.ColorToDisplayForBoss[i - 1])) ?? "";
            row.SetActive(true);
            shown++;
        }

        panel.SetActive(true);
        var layout = panel.Get<GamePlayObjevctiveUIBoss>();
        if (layout == null) return;
        layout.TotalObjectives = shown;
        layout.CallLater("SetObjectives", 0.2f);
    }

    private static void AddBossObject()
    {
        var boss = Templates.Load("Prefabs/GamePlay/BossObj")?.Spawn(Screen.TopPanel, keepWorldTransform: true, active: false);
        if (boss == null) return;
        var isWide = OrientationDetector.IsLandscape;
        boss.Name = "bossObj";
        boss.LocalPosition = boss.LocalPosition with { Z = -700 };
        boss.AnchoredPosition = isWide ? new Vector2(20, 160) : new Vector2(-225, 85);
        boss.LocalScale = new Vector3(1.4f);
        boss.SetActive(true);
    }

    private const int SmallYetiAttack = 3;

    private const int YetiInterval = 5;

    private void ReadBossAttacks()
    {
        var board = Board;
        var name = document.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        if (!document.Has(name)) return;
        board.Boss.bossAttacksList = document.Ints(name);
        board.Boss.bossAttacksListProb = document.Numbers(name + "Prob");
        if (board.Boss.bossAttacksList.Contains(SmallYetiAttack))
        {
            if (document.Has("smallYetiMoveCount"))
            {
                // The first percentage is also the number of yetis.
                var yetis = board.Boss.bossAttacksListProb[0];
                var intervals = document.Texts("smallYetiMoveCount");
                board.Boss.smallYetiCounter = (int)yetis;
                for (var i = 0; i < yetis; i++)
                    board.Boss.smallYetiMoveIntervalList.Add(i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : YetiInterval);
            }

            if (document.Has("yetiHealthToReduce")) board.Boss.yetiHealthToReduce = document.Number("yetiHealthToReduce");
        }

        LevelDocument.Complete(board.Boss.bossAttacksListProb);
    }

    private void ReadBossColours()
    {
        var board = Board;
        var boss = document.Has("ColorToDisplayForBoss2") ? "ForBoss2" : "ForBoss";
        if (document.ElementOrNull("ColorToDisplay" + boss) is { } wanted)
        {
            board.Boss.ColorToDisplayProbForBoss = ByColour(wanted, "ColorNo" + boss, "ColorProb" + boss);
            board.Boss.ColorToDisplayForBoss = wanted.Ints("ColorNo" + boss);
            if (board.Boss.ColorToDisplayForBoss.Exists(colour => colour is < 1 or > ColourCount)) throw new LevelException("ColorNo" + boss, "names a colour that does not exist");
        }
    }
}
