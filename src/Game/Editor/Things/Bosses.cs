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

    private void WriteBossColours()
    {
        if (level.HasFirstBossColours)
            WriteColours("ColorToDisplayForBoss", "ForBoss", level.FirstBossColours, colour => colour.Damage);
        if (level.HasSecondBossColours)
            WriteColours("ColorToDisplayForBoss2", "ForBoss2", level.SecondBossColours, colour => colour.Damage);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition)
            return;
        Add("onfireCondition", level.HasFirstFireCondition ? "1" : "2");
        Add("totalMatchForOnFire", level.MatchesForFire);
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

internal sealed partial class DocumentReader
{
    private void LoadBosses()
    {
        level.HasFirstBossColours = LoadColours(
            "ColorToDisplayForBoss",
            "ColorNoForBoss",
            "ColorProbForBoss",
            level.FirstBossColours,
            colour => ref colour.Damage
        );
        level.HasSecondBossColours = LoadColours(
            "ColorToDisplayForBoss2",
            "ColorNoForBoss2",
            "ColorProbForBoss2",
            level.SecondBossColours,
            colour => ref colour.Damage
        );
        if (!document.Has("onfireCondition"))
            return;
        level.HasFirstFireCondition = document.Text("onfireCondition") == "1";
        level.HasSecondFireCondition = !level.HasFirstFireCondition;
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
        if (Toggle(10, 5, "Boss Attack Probablity", ref HasFirstBossAttacks, width: 170))
        {
            SurpriseList(new GuiArea(10, 30, 240, 230), SurpriseRows.OfFirstBoss, ChanceList.FirstBoss, ref leftScroll);
            Label(10, 270, "Attack interval", width: 100);
            Field(100, 270, ref FirstBossAttackIntervals, width: 50, most: 3);
        }

        BossColours(ref HasFirstBossColours, FirstBossColours);
        Back(340, 285, "Back", EditorScreen.FirstBoss);
    }

    private void SecondBossAttackWindow()
    {
        if (Toggle(10, 5, "Boss Attack Probablity", ref HasSecondBossAttacks, width: 170))
        {
            SurpriseList(new GuiArea(10, 30, 240, 78), SecondBossRows, ChanceList.SecondBoss, ref leftScroll);
            SmallYetiRows(SecondBossAttacks[SmallYeti]);

            Label(10, 270, "Attack interval", width: 100);
            Field(100, 270, ref SecondBossAttackIntervals, width: 70);
        }

        BossColours(ref HasSecondBossColours, SecondBossColours);
        Back(340, 285, "Back", EditorScreen.SecondBoss);
    }

    private void SmallYetiRows(ChanceSettings yetis)
    {
        if (!Toggle(10, 110, "Small Yeti", ref yetis.IsOn, width: 108))
            return;
        Label(20, 135, "Count", width: 80);
        Field(110, 135, ref yetis.Percentage, width: 28, most: 3);
        Label(20, 160, "Move Interval", width: 85);
        Field(110, 160, ref SmallYetiIntervals, width: 100);
    }

    /// <summary>Sweets that hurt the boss, and what rockets take from him.</summary>
    private void BossColours(ref bool isUsed, List<HurtingColour> colours)
    {
        const string ofSweet = "2",
            ofSmallRocket = "5",
            ofLargeRocket = "8";
        if (Toggle(310, 0, "Boss Health Reduce Count", ref isUsed, width: 165))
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
        if (!Toggle(310, y, text, ref isOn, width: 85))
            return;
        if (!wasOn)
            damage = usual;
        Label(400, y, damage, width: 30);
    }

    private void BossMenuWindow()
    {
        if (Press(50, 20, "Boss1 - Mole", width: 150))
            Open(EditorScreen.FirstBoss);
        if (Press(50, 70, "Boss2 - Yeti", width: 150))
            Open(EditorScreen.SecondBoss);
        if (Press(50, 120, "Worms", width: 150))
            Open(EditorScreen.Worms);
        Back(330, 295, "Back", EditorScreen.Objectives);
    }
}
