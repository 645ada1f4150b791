namespace Pelloria.Game;

/// <summary>Sweets of a colour, or of any, that hurt a boss.</summary>
public sealed class HurtingColour : Option
{
    public string Damage = EditorLevel.NotSet;
}

// ---- In a level ----

/// <summary>What hurts the two bosses, in the level editor: sweets of some colours, and rockets.</summary>
public abstract partial class EditorLevel
{
    /// <summary>Whether sweets of some colours hurt the first boss.</summary>
    public bool HasFirstBossColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<HurtingColour> FirstBossColours = ListOf<HurtingColour>(AnyAndColours);

    public bool HasSecondBossColours;
    public readonly List<HurtingColour> SecondBossColours = ListOf<HurtingColour>(AnyAndColours);

    /// <summary>Whether the level says what a rocket takes from a boss (<see cref="BossRocketSettings"/>).</summary>
    public bool HasSmallRocketDamage;

    public string SmallRocketDamage = "0";

    public bool HasLargeRocketDamage;
    public string LargeRocketDamage = "0";

    /// <summary>Stored with the bosses, and read neither by a window nor by the game.</summary>
    public bool HasFirstFireCondition,
        HasSecondFireCondition;

    /// <inheritdoc cref="HasFirstFireCondition"/>
    public string MatchesForFire = "0";
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteRocketDamage()
    {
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
}

internal sealed partial class DocumentReader
{
    private void LoadBossDamage()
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

// ---- In the editor ----

public sealed partial class GameEditor
{
    /// <summary>
    /// The right half of the windows for attacks: sweets that hurt the boss, and what rockets take from him.
    /// </summary>
    private void DamageRows(ref bool isUsed, List<HurtingColour> colours)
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
}
