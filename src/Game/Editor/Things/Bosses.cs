using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Both bosses: what they throw and what hurts them, the rockets ("bears") and the worms.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> bearsX = Of(Slots, "-1"), bearsY = Of(Slots, "-1"), bearsRow = Of(Slots, "-1"), bearsCol = Of(Slots, "-1");
    public readonly List<bool> flipShapeBears = Of(Slots, false), customBears = Of(Slots, true);
    public bool fillBears, doubleLayerBears;
    public bool worms;
    public readonly List<string> wormsX = Of(Slots, "-1"), wormsY = Of(Slots, "-1"), wormsRow = Of(Slots, "-1"), wormsCol = Of(Slots, "-1");
    public readonly List<bool> customWorms = Of(Slots, true);
    public bool Boss1AttackProb, Boss2AttackProb;
    public string bossAttackInterval1 = "0", bossAttackInterval2 = "0", bossHealthCount1 = "0", bossHealthCount2 = "0";
    public string smallYetiMoveCount = "0", yetiHealthToReduce = "0";
    public bool rocket2x2Health, rocket3x3Health, onFireOne, onFireTwo;
    public string rocket2x2HealthValue = "0", rocket3x3HealthValue = "0", totalMatchForOnFire = "0";
    public readonly List<bool> boss1AttacksList = Of(30, entry: false), boss2AttacksList = Of(4, entry: false);
    public readonly List<string> boss1AttacksListProb = Of(30, "-1"), boss2AttacksListProb = ["-1", "-1", "-1", "1"];
    public bool BossAttackIceCreamHealth, Boss2AttackIceCreamHealth;
    public readonly List<bool> ColorToDisplayForBoss = Of(8, entry: false), ColorToDisplayForBoss2 = Of(8, entry: false);
    public readonly List<string> ColorToDisplayProbForBoss = Of(8, "-1"), ColorToDisplayProbForBoss2 = Of(8, "-1");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Bears = new((EditorLevel level) => ref level.bears,
    [
        new("bearsBlockX", level => level.bearsX), new("bearsBlockY", level => level.bearsY),
        new("bearsSizeRow", level => level.bearsRow, IsSize: true), new("bearsSizeCol", level => level.bearsCol, IsSize: true),
    ], (level, slot) => CellShapes.Strip(Number(level.bearsRow, slot)), level => level.customBears)
    { IsWhole = true };

    internal static readonly SlotGroup Worms = new((EditorLevel level) => ref level.worms,
    [
        new("wormsBlockX", level => level.wormsX), new("wormsBlockY", level => level.wormsY),
        new("wormsSizeRow", level => level.wormsRow, IsSize: true), new("wormsSizeCol", level => level.wormsCol, IsSize: true),
    ], (level, slot) => CellShapes.Strip(Number(level.wormsRow, slot)), level => level.customWorms);
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList FirstBoss = new("bossAttacksList", "bossAttacksListProb", level => level.boss1AttacksList, level => level.boss1AttacksListProb,
        Used: (EditorLevel level) => ref level.Boss1AttackProb);

    internal static readonly ChanceList SecondBoss = new("boss2AttacksList", "boss2AttacksListProb", level => level.boss2AttacksList, level => level.boss2AttacksListProb,
        Used: (EditorLevel level) => ref level.Boss2AttackProb, MustAddUp: false);
}

internal sealed partial class DocumentWriter
{
    private void WriteBoss(string number, ref string interval, string health)
    {
        if (interval.Length == 0) interval = "0";
        Add("BossAttackInterval" + number, interval);
        Add("bossHealthCount" + number, health);
    }

    private void WriteSecondBoss()
    {
        if (level.Boss2AttackProb && level.boss2AttacksList[SmallYeti])
        {
            if (level.boss2AttacksListProb[SmallYeti].Length == 0)
            {
                level.boss2AttacksListProb[SmallYeti] = "1";
                Usual(ref level.smallYetiMoveCount, "5");
            }

            Add("smallYetiMoveCount", level.smallYetiMoveCount);
            Add("yetiHealthToReduce", level.yetiHealthToReduce);
        }

        Write(ChanceList.SecondBoss);
    }
}

public sealed partial class GameEditor
{
    private void ShowBear(int slot, Vector2 at)
    {
        var shape = BearShape.Of(100 + Number(bearsRow, slot));
        if (Stand(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1", at, [(0, 0)]) is not { } bear) return;
        var (place, angle) = flipShapeBears[slot] ? shape.Turned : shape.Straight;
        bear.LocalPosition += new Vector3(place, 0);
        bear.LocalAngle = angle;
    }

    private void ShowWorm(int slot, Vector2 at)
    {
        foreach (var (i, (row, column)) in OnBoard(SlotGroup.Worms, slot).Index())
            if (Stand("worm" + wormsRow[slot].Trim(), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is { } piece) piece.Require<sp2dSprite>().spriteId = i;
    }

    private static readonly Outcome[] SecondBossAttacks = [new(0, "Both Sides"), new(1, "Horizontal"), new(2, "Vertical")];

    private void BossAttackWindow()
    {
        if (Toggle(10, 5, 170, ref Boss1AttackProb, "Boss Attack Probablity"))
        {
            OutcomeList(new GuiArea(10, 30, 240, 230), FirstObstacles, ChanceList.FirstBoss, ref leftScroll);
            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 50, ref bossAttackInterval1, 3);
        }

        BossColours(ref BossAttackIceCreamHealth, ColorToDisplayForBoss, ColorToDisplayProbForBoss);
        Back(340, 285, "Back", EditorScreen.bossScreen);
    }

    private void Boss2AttackWindow()
    {
        const int smallYeti = 3;
        if (Toggle(10, 5, 170, ref Boss2AttackProb, "Boss Attack Probablity"))
        {
            OutcomeList(new GuiArea(10, 30, 240, 78), SecondBossAttacks, ChanceList.SecondBoss, ref leftScroll);
            if (Toggle(10, 110, 108, boss2AttacksList, smallYeti, "Small Yeti"))
            {
                Label(20, 135, 80, "Count");
                Field(110, 135, 28, boss2AttacksListProb, smallYeti, 3);
                Label(20, 160, 85, "Move Interval");
                Field(110, 160, 100, ref smallYetiMoveCount, 100);
            }

            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 70, ref bossAttackInterval2, 100);
        }

        BossColours(ref Boss2AttackIceCreamHealth, ColorToDisplayForBoss2, ColorToDisplayProbForBoss2);
        Back(340, 285, "Back", EditorScreen.boss2Screen);
    }

    /// <summary>Sweets that hurt the boss, and what rockets take from him.</summary>
    private void BossColours(ref bool isUsed, List<bool> colours, List<string> counts)
    {
        const string hit = "2";
        if (Toggle(310, 0, 165, ref isUsed, "Boss Health Reduce Count"))
            for (var colour = 1; colour < 8; colour++)
            {
                var wasOn = colours[colour];
                if (!Toggle(310, 5 + 25 * colour, 85, colours, colour, SweetNames[colour])) continue;
                if (!wasOn) counts[colour] = hit;
                Label(400, 5 + 25 * colour, 30, counts[colour]);
            }

        Rocket(210, "2 x 2", "5", ref rocket2x2Health, ref rocket2x2HealthValue);
        Rocket(235, "3 x 3", "8", ref rocket3x3Health, ref rocket3x3HealthValue);
    }

    private static void Rocket(float y, string text, string health, ref bool isUsed, ref string value)
    {
        var wasUsed = isUsed;
        if (!Toggle(310, y, 80, ref isUsed, text)) return;
        if (!wasUsed) value = health;
        Label(400, y, 30, value);
    }

    private void MainBossWindow()
    {
        if (Press(50, 20, 150, "Boss1 - Mole")) Open(EditorScreen.bossScreen);
        if (Press(50, 70, 150, "Boss2 - Yeti")) Open(EditorScreen.boss2Screen);
        if (Press(50, 120, 150, "Worms")) Open(EditorScreen.wormsScreen);
        Back(330, 295, "Back", EditorScreen.objectiveScreen);
    }

    private void boss1Window() => BossWindow(EditorScreen.attackScreen);

    private void boss2Window() => BossWindow(EditorScreen.boss2AttackScreen);

    private void BossWindow(EditorScreen attacks)
    {
        if (GridToggle(0, 90, ref bears, "Rockets"))
        {
            SlotRows(5, 22, 200, ref slotScroll, Slots, [new("Row", bearsX), new("Col", bearsY), new("Shape", bearsRow, bearsCol)], (slot, x, y) => Flips(flipShapeBears, slot, x, y));
            Strips("rockets");
        }

        if (Press(250, 2, 65, "Attacks Prob.")) Open(attacks);
        if (Press(320, 2, 60, "check")) ShowObjects();
        Back(385, 2, "Back", EditorScreen.MainBossScreen);
    }

    private void WormsWindow()
    {
        if (Toggle(5, 0, 90, ref worms, "Worms"))
        {
            SlotRows(5, 22, 200, ref slotScroll, Slots, [new("Row", wormsX), new("Col", wormsY), new("Shape", wormsRow, wormsCol)]);
            Strips("worm");
            Label(250, 285, 200, "3 x 3 worm - 4 %");
            Label(250, 298, 200, "2 x 2 worm - 2 %");
        }

        if (Press(320, 2, 60, "check")) ShowObjects();
        Back(385, 2, "Back", EditorScreen.MainBossScreen);
    }

    private static void Strips(string name)
    {
        foreach (var (i, text) in new[] { "3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2" }.Index()) Label(5, 248 + i * 15, 230, $"shape {i + 1} - {text} {name}");
    }
}
