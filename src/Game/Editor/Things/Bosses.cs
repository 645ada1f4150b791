using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Both bosses: what they throw and what hurts them, the rockets ("bears") and the worms.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> BearRows = Of(Slots, "-1"), BearColumns = Of(Slots, "-1"), BearShapes = Of(Slots, "-1"), BearWidths = Of(Slots, "-1");
    public readonly List<bool> IsBearFlipped = Of(Slots, false), HasBearShape = Of(Slots, true);
    public bool AreBearCellsFilled, IsBearCoverDouble;
    public bool HasWorms;
    public readonly List<string> WormRows = Of(Slots, "-1"), WormColumns = Of(Slots, "-1"), WormShapes = Of(Slots, "-1"), WormWidths = Of(Slots, "-1");
    public readonly List<bool> HasWormShape = Of(Slots, true);
    public bool HasFirstBossAttacks, HasSecondBossAttacks;
    public string FirstBossAttackIntervals = "0", SecondBossAttackIntervals = "0", FirstBossHealth = "0", SecondBossHealth = "0";
    public string SmallYetiIntervals = "0", SmallYetiDamage = "0";
    public bool HasSmallRocketDamage, HasLargeRocketDamage, HasFirstFireCondition, HasSecondFireCondition;
    public string SmallRocketDamage = "0", LargeRocketDamage = "0", MatchesForFire = "0";
    public readonly List<bool> FirstBossAttacks = Of(30, entry: false), SecondBossAttacks = Of(4, entry: false);
    public readonly List<string> FirstBossAttackChances = Of(30, "-1"), SecondBossAttackChances = ["-1", "-1", "-1", "1"];
    public bool HasFirstBossColours, HasSecondBossColours;
    public readonly List<bool> FirstBossColours = Of(8, entry: false), SecondBossColours = Of(8, entry: false);
    public readonly List<string> FirstBossColourDamage = Of(8, "-1"), SecondBossColourDamage = Of(8, "-1");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Bears = new((EditorLevel level) => ref level.HasBears,
    [
        new("bearsBlockX", level => level.BearRows), new("bearsBlockY", level => level.BearColumns),
        new("bearsSizeRow", level => level.BearShapes, IsSize: true), new("bearsSizeCol", level => level.BearWidths, IsSize: true),
    ], (level, slot) => CellShapes.Strip(Number(level.BearShapes, slot)), level => level.HasBearShape)
    { IsWhole = true };

    internal static readonly SlotGroup Worms = new((EditorLevel level) => ref level.HasWorms,
    [
        new("wormsBlockX", level => level.WormRows), new("wormsBlockY", level => level.WormColumns),
        new("wormsSizeRow", level => level.WormShapes, IsSize: true), new("wormsSizeCol", level => level.WormWidths, IsSize: true),
    ], (level, slot) => CellShapes.Strip(Number(level.WormShapes, slot)), level => level.HasWormShape);
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList FirstBoss = new("bossAttacksList", "bossAttacksListProb", level => level.FirstBossAttacks, level => level.FirstBossAttackChances,
        Used: (EditorLevel level) => ref level.HasFirstBossAttacks);

    internal static readonly ChanceList SecondBoss = new("boss2AttacksList", "boss2AttacksListProb", level => level.SecondBossAttacks, level => level.SecondBossAttackChances,
        Used: (EditorLevel level) => ref level.HasSecondBossAttacks, MustAddUp: false);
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
        if (level.HasSecondBossAttacks && level.SecondBossAttacks[SmallYeti])
        {
            if (level.SecondBossAttackChances[SmallYeti].Length == 0)
            {
                level.SecondBossAttackChances[SmallYeti] = "1";
                Usual(ref level.SmallYetiIntervals, "5");
            }

            Add("smallYetiMoveCount", level.SmallYetiIntervals);
            Add("yetiHealthToReduce", level.SmallYetiDamage);
        }

        Write(ChanceList.SecondBoss);
    }
}

public sealed partial class GameEditor
{
    private void ShowBear(int slot, Vector2 at)
    {
        var shape = BearShape.Of(100 + Number(BearShapes, slot));
        if (Stand(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1", at, [(0, 0)]) is not { } bear) return;
        var (place, angle) = IsBearFlipped[slot] ? shape.Turned : shape.Straight;
        bear.LocalPosition += new Vector3(place, 0);
        bear.LocalAngle = angle;
    }

    private void ShowWorm(int slot, Vector2 at)
    {
        foreach (var (i, (row, column)) in OnBoard(SlotGroup.Worms, slot).Index())
            if (Stand("worm" + WormShapes[slot].Trim(), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is { } piece) piece.Require<BoardSprite>().SpriteId = i;
    }

    private static readonly Outcome[] SecondBossOutcomes = [new(0, "Both Sides"), new(1, "Horizontal"), new(2, "Vertical")];

    private void FirstBossAttackWindow()
    {
        if (Toggle(10, 5, 170, ref HasFirstBossAttacks, "Boss Attack Probablity"))
        {
            OutcomeList(new GuiArea(10, 30, 240, 230), FirstObstacles, ChanceList.FirstBoss, ref leftScroll);
            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 50, ref FirstBossAttackIntervals, 3);
        }

        BossColours(ref HasFirstBossColours, FirstBossColours, FirstBossColourDamage);
        Back(340, 285, "Back", EditorScreen.FirstBoss);
    }

    private void SecondBossAttackWindow()
    {
        const int smallYeti = 3;
        if (Toggle(10, 5, 170, ref HasSecondBossAttacks, "Boss Attack Probablity"))
        {
            OutcomeList(new GuiArea(10, 30, 240, 78), SecondBossOutcomes, ChanceList.SecondBoss, ref leftScroll);
            if (Toggle(10, 110, 108, SecondBossAttacks, smallYeti, "Small Yeti"))
            {
                Label(20, 135, 80, "Count");
                Field(110, 135, 28, SecondBossAttackChances, smallYeti, 3);
                Label(20, 160, 85, "Move Interval");
                Field(110, 160, 100, ref SmallYetiIntervals, 100);
            }

            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 70, ref SecondBossAttackIntervals, 100);
        }

        BossColours(ref HasSecondBossColours, SecondBossColours, SecondBossColourDamage);
        Back(340, 285, "Back", EditorScreen.SecondBoss);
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

        RocketField(210, "2 x 2", "5", ref HasSmallRocketDamage, ref SmallRocketDamage);
        RocketField(235, "3 x 3", "8", ref HasLargeRocketDamage, ref LargeRocketDamage);
    }

    private static void RocketField(float y, string text, string health, ref bool isUsed, ref string value)
    {
        var wasUsed = isUsed;
        if (!Toggle(310, y, 80, ref isUsed, text)) return;
        if (!wasUsed) value = health;
        Label(400, y, 30, value);
    }

    private void BossMenuWindow()
    {
        if (Press(50, 20, 150, "Boss1 - Mole")) Open(EditorScreen.FirstBoss);
        if (Press(50, 70, 150, "Boss2 - Yeti")) Open(EditorScreen.SecondBoss);
        if (Press(50, 120, 150, "Worms")) Open(EditorScreen.Worms);
        Back(330, 295, "Back", EditorScreen.Objectives);
    }

    private void FirstBossWindow() => BossWindow(EditorScreen.FirstBossAttacks);

    private void SecondBossWindow() => BossWindow(EditorScreen.SecondBossAttacks);

    private void BossWindow(EditorScreen attacks)
    {
        if (GridToggle(0, 90, ref HasBears, "Rockets"))
        {
            SlotRows(5, 22, 200, ref slotScroll, Slots, [new("Row", BearRows), new("Col", BearColumns), new("Shape", BearShapes, BearWidths)], (slot, x, y) => Flips(IsBearFlipped, slot, x, y));
            Strips("rockets");
        }

        if (Press(250, 2, 65, "Attacks Prob.")) Open(attacks);
        if (Press(320, 2, 60, "check")) ShowLargeThings();
        Back(385, 2, "Back", EditorScreen.Bosses);
    }

    private void WormWindow()
    {
        if (Toggle(5, 0, 90, ref HasWorms, "Worms"))
        {
            SlotRows(5, 22, 200, ref slotScroll, Slots, [new("Row", WormRows), new("Col", WormColumns), new("Shape", WormShapes, WormWidths)]);
            Strips("worm");
            Label(250, 285, 200, "3 x 3 worm - 4 %");
            Label(250, 298, 200, "2 x 2 worm - 2 %");
        }

        if (Press(320, 2, 60, "check")) ShowLargeThings();
        Back(385, 2, "Back", EditorScreen.Bosses);
    }

    private static void Strips(string name)
    {
        foreach (var (i, text) in new[] { "3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2" }.Index()) Label(5, 248 + i * 15, 230, $"shape {i + 1} - {text} {name}");
    }
}
