using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Both bosses in the level editor: what they throw, and what hurts them. Today's game has only the second one.
/// <para>This file has their settings in a level, how most of these are saved, and the windows in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>The place of "small yeti" in the second boss's lists of attacks.</summary>
    internal const int SmallYeti = 3;

    public string FirstBossHealth = "0";
    public string SecondBossHealth = "0";

    // ---- What they throw ----

    private const int NumbersOfFirstBossAttacks = 30;

    public bool HasFirstBossAttacks;

    /// <summary>What the first boss may throw, by the numbers of <see cref="SurpriseRows.OfFirstBoss"/>.</summary>
    public readonly List<bool> FirstBossAttacks = ListOf(NumbersOfFirstBossAttacks, false);
    public readonly List<string> FirstBossAttackChances = ListOf(NumbersOfFirstBossAttacks, EqualShare);
    public string FirstBossAttackIntervals = "0";

    public bool HasSecondBossAttacks;

    /// <summary>
    /// Whether he freezes both ways (0), across (1) or down (2), and whether there are small yetis
    /// (<see cref="SmallYeti"/>).
    /// </summary>
    public readonly List<bool> SecondBossAttacks = ListOf(4, false);

    /// <summary>For <see cref="SmallYeti"/> this is no percentage, but how many of them there are.</summary>
    public readonly List<string> SecondBossAttackChances = [EqualShare, EqualShare, EqualShare, "1"];

    public string SecondBossAttackIntervals = "0";
    public string SmallYetiIntervals = "0";

    /// <summary>No window shows it.</summary>
    public string SmallYetiDamage = "0";

    // ---- What hurts them ----

    // The lists of colours say which sweets hurt a boss, and how much. Their first entry is for any colour.

    public bool HasFirstBossColours;
    public readonly List<bool> FirstBossColours = ListOf(AnyAndColours, false);
    public readonly List<string> FirstBossColourDamage = ListOf(AnyAndColours, NotSet);

    public bool HasSecondBossColours;
    public readonly List<bool> SecondBossColours = ListOf(AnyAndColours, false);
    public readonly List<string> SecondBossColourDamage = ListOf(AnyAndColours, NotSet);

    public bool HasSmallRocketDamage;
    public string SmallRocketDamage = "0";
    public bool HasLargeRocketDamage;
    public string LargeRocketDamage = "0";

    /// <summary>Stored with the bosses, and read neither by a window nor by the game.</summary>
    public bool HasFirstFireCondition,
        HasSecondFireCondition;

    /// <inheritdoc cref="HasFirstFireCondition"/>
    public string MatchesForFire = "0";

    private void CompleteSecondBoss()
    {
        if (!HasSecondBossAttacks)
            return;
        if (SecondBossAttacks[SmallYeti] && SecondBossAttackChances[SmallYeti].Length == 0)
        {
            SecondBossAttackChances[SmallYeti] = "1";
            SmallYetiIntervals = TypedText.OrUsual(SmallYetiIntervals, "5");
        }

        foreach (var attack in TypedText.Chosen(SecondBossAttacks))
            if (SecondBossAttackChances[attack].Length == 0)
                SecondBossAttackChances[attack] = EqualShare;
    }
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList FirstBoss = new(
        "bossAttacksList",
        "bossAttacksListProb",
        level => level.FirstBossAttacks,
        level => level.FirstBossAttackChances,
        Used: (EditorLevel level) => ref level.HasFirstBossAttacks
    );

    internal static readonly ChanceList SecondBoss = new(
        "boss2AttacksList",
        "boss2AttacksListProb",
        level => level.SecondBossAttacks,
        level => level.SecondBossAttackChances,
        Used: (EditorLevel level) => ref level.HasSecondBossAttacks,
        MustAddUp: false
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteBosses()
    {
        if (level.HasFirstBoss)
        {
            Add("BossAttackInterval", level.FirstBossAttackIntervals);
            Add("bossHealthCount", level.FirstBossHealth);
        }

        if (level.HasSecondBoss)
        {
            Add("BossAttackInterval2", level.SecondBossAttackIntervals);
            Add("bossHealthCount2", level.SecondBossHealth);
        }

        if (level.HasSmallRocketDamage)
            Add("rocket2x2Health", level.SmallRocketDamage);
        if (level.HasLargeRocketDamage)
            Add("rocket3x3Health", level.LargeRocketDamage);
    }

    private void WriteSecondBoss()
    {
        if (level.HasSecondBossAttacks && level.SecondBossAttacks[EditorLevel.SmallYeti])
        {
            Add("smallYetiMoveCount", level.SmallYetiIntervals);
            Add("yetiHealthToReduce", level.SmallYetiDamage);
        }

        Write(ChanceList.SecondBoss);
    }
}

public sealed partial class GameEditor
{
    private static readonly SurpriseRow[] SecondBossRows =
    [
        new(0, "Both Sides"),
        new(1, "Horizontal"),
        new(2, "Vertical"),
    ];

    private void FirstBossAttackWindow()
    {
        if (Toggle(10, 5, 170, ref HasFirstBossAttacks, "Boss Attack Probablity"))
        {
            SurpriseList(new GuiArea(10, 30, 240, 230), SurpriseRows.OfFirstBoss, ChanceList.FirstBoss, ref leftScroll);
            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 50, ref FirstBossAttackIntervals, 3);
        }

        BossColours(ref HasFirstBossColours, FirstBossColours, FirstBossColourDamage);
        Back(340, 285, "Back", EditorScreen.FirstBoss);
    }

    private void SecondBossAttackWindow()
    {
        if (Toggle(10, 5, 170, ref HasSecondBossAttacks, "Boss Attack Probablity"))
        {
            SurpriseList(new GuiArea(10, 30, 240, 78), SecondBossRows, ChanceList.SecondBoss, ref leftScroll);
            if (Toggle(10, 110, 108, SecondBossAttacks, SmallYeti, "Small Yeti"))
            {
                Label(20, 135, 80, "Count");
                Field(110, 135, 28, SecondBossAttackChances, SmallYeti, 3);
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
    private void BossColours(ref bool isUsed, List<bool> colours, List<string> damage)
    {
        const string ofSweet = "2",
            ofSmallRocket = "5",
            ofLargeRocket = "8";
        if (Toggle(310, 0, 165, ref isUsed, "Boss Health Reduce Count"))
            for (var colour = 1; colour < AnyAndColours; colour++)
            {
                var wasOn = colours[colour];
                if (!Toggle(310, 5 + 25 * colour, 85, colours, colour, SweetNames[colour]))
                    continue;
                if (!wasOn)
                    damage[colour] = ofSweet;
                Label(400, 5 + 25 * colour, 30, damage[colour]);
            }

        RocketDamage(210, "2 x 2", ofSmallRocket, ref HasSmallRocketDamage, ref SmallRocketDamage);
        RocketDamage(235, "3 x 3", ofLargeRocket, ref HasLargeRocketDamage, ref LargeRocketDamage);
    }

    /// <summary>Each time it is switched on it brings the usual damage, which can only be looked at.</summary>
    private static void RocketDamage(float y, string text, string usual, ref bool isOn, ref string damage)
    {
        var wasOn = isOn;
        if (!Toggle(310, y, 80, ref isOn, text))
            return;
        if (!wasOn)
            damage = usual;
        Label(400, y, 30, damage);
    }

    private void BossMenuWindow()
    {
        if (Press(50, 20, 150, "Boss1 - Mole"))
            Open(EditorScreen.FirstBoss);
        if (Press(50, 70, 150, "Boss2 - Yeti"))
            Open(EditorScreen.SecondBoss);
        if (Press(50, 120, 150, "Worms"))
            Open(EditorScreen.Worms);
        Back(330, 295, "Back", EditorScreen.Objectives);
    }
}
