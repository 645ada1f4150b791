namespace Pelloria.Game;

/// <summary>What hurts the two bosses, in the level editor: sweets of some colours, and rockets.</summary>
public sealed partial class EditorLevel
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
