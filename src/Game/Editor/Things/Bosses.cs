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

    public bool HasFirstBossAttacks;

    /// <summary>What the first boss may throw, by the numbers of <see cref="SurpriseRows.OfFirstBoss"/>.</summary>
    public readonly List<ChanceSettings> FirstBossAttacks = ListOf<ChanceSettings>(30);
    public string FirstBossAttackIntervals = "0";

    public bool HasSecondBossAttacks;

    /// <summary>
    /// Whether he freezes both ways (0), across (1) or down (2), and whether there are small yetis
    /// (<see cref="SmallYeti"/>). For these the percentage is none, but how many of them there are.
    /// </summary>
    public readonly List<ChanceSettings> SecondBossAttacks = [new(), new(), new(), new() { Percentage = "1" }];

    public string SecondBossAttackIntervals = "0";
    public string SmallYetiIntervals = "0";

    /// <summary>No window shows it.</summary>
    public string SmallYetiDamage = "0";

    // ---- What hurts them ----

    /// <summary>Whether sweets of some colours hurt him.</summary>
    public bool HasFirstBossColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<HurtingColour> FirstBossColours = ListOf<HurtingColour>(AnyAndColours);

    public bool HasSecondBossColours;
    public readonly List<HurtingColour> SecondBossColours = ListOf<HurtingColour>(AnyAndColours);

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
        var yetis = SecondBossAttacks[SmallYeti];
        if (yetis.IsOn && yetis.Percentage.Length == 0)
        {
            yetis.Percentage = "1";
            SmallYetiIntervals = TypedText.OrUsual(SmallYetiIntervals, "5");
        }

        foreach (var attack in SecondBossAttacks.Where(attack => attack.IsOn && attack.Percentage.Length == 0))
            attack.Percentage = EqualShare;
    }
}

/// <summary>Sweets of a colour, or of any, that hurt a boss.</summary>
public sealed class HurtingColour : Option
{
    public string Damage = EditorLevel.NotSet;
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList FirstBoss = new(
        "bossAttacksList",
        "bossAttacksListProb",
        level => level.FirstBossAttacks,
        Used: (EditorLevel level) => ref level.HasFirstBossAttacks
    );

    internal static readonly ChanceList SecondBoss = new(
        "boss2AttacksList",
        "boss2AttacksListProb",
        level => level.SecondBossAttacks,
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
        if (level.HasSecondBossAttacks && level.SecondBossAttacks[EditorLevel.SmallYeti].IsOn)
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
            Field(100, 270, 50, ref FirstBossAttackIntervals, most: 3);
        }

        BossColours(ref HasFirstBossColours, FirstBossColours);
        Back(340, 285, "Back", EditorScreen.FirstBoss);
    }

    private void SecondBossAttackWindow()
    {
        if (Toggle(10, 5, 170, ref HasSecondBossAttacks, "Boss Attack Probablity"))
        {
            SurpriseList(new GuiArea(10, 30, 240, 78), SecondBossRows, ChanceList.SecondBoss, ref leftScroll);
            SmallYetiRows(SecondBossAttacks[SmallYeti]);

            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 70, ref SecondBossAttackIntervals);
        }

        BossColours(ref HasSecondBossColours, SecondBossColours);
        Back(340, 285, "Back", EditorScreen.SecondBoss);
    }

    private void SmallYetiRows(ChanceSettings yetis)
    {
        if (!Toggle(10, 110, 108, ref yetis.IsOn, "Small Yeti"))
            return;
        Label(20, 135, 80, "Count");
        Field(110, 135, 28, ref yetis.Percentage, most: 3);
        Label(20, 160, 85, "Move Interval");
        Field(110, 160, 100, ref SmallYetiIntervals);
    }

    /// <summary>Sweets that hurt the boss, and what rockets take from him.</summary>
    private void BossColours(ref bool isUsed, List<HurtingColour> colours)
    {
        const string ofSweet = "2",
            ofSmallRocket = "5",
            ofLargeRocket = "8";
        if (Toggle(310, 0, 165, ref isUsed, "Boss Health Reduce Count"))
            for (var i = 1; i < AnyAndColours; i++)
            {
                var colour = colours[i];
                DamageRow(5 + i * RowHeight, SweetNames[i], ofSweet, ref colour.IsOn, ref colour.Damage);
            }

        DamageRow(210, "2 x 2", ofSmallRocket, ref HasSmallRocketDamage, ref SmallRocketDamage);
        DamageRow(235, "3 x 3", ofLargeRocket, ref HasLargeRocketDamage, ref LargeRocketDamage);
    }

    /// <summary>Each time it is switched on it brings the usual damage, which can only be looked at.</summary>
    private static void DamageRow(float y, string text, string usual, ref bool isOn, ref string damage)
    {
        var wasOn = isOn;
        if (!Toggle(310, y, 85, ref isOn, text))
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
