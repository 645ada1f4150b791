namespace Pelloria.Game;

/// <summary>What hurts the two bosses, in the level editor: sweets of some colours, and rockets.</summary>
public sealed partial class EditorLevel
{
    /// <summary>Whether sweets of some colours hurt the first boss.</summary>
    public bool HasFirstBossColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<DamagingColour> FirstBossColours = ListOf<DamagingColour>(ColourOptionCount);

    public bool HasSecondBossColours;
    public readonly List<DamagingColour> SecondBossColours = ListOf<DamagingColour>(ColourOptionCount);

    /// <summary>
    /// Whether the level has a number for what a small rocket (<see cref="BossRocketSettings"/>) takes from either
    /// boss. The game doesn't heed it: it has numbers of its own.
    /// </summary>
    public bool HasSmallRocketDamage;

    public string SmallRocketDamage = "0";

    /// <summary>The same for large rockets.</summary>
    public bool HasLargeRocketDamage;

    public string LargeRocketDamage = "0";

    /// <summary>
    /// Some levels say after how many matches the first or second boss catches fire. The editor keeps that for them,
    /// though the game doesn't heed it (<see cref="BossDamageDocument"/>).
    /// </summary>
    public bool HasFirstFireCondition,
        HasSecondFireCondition;

    /// <summary>After how many matches he does: one number for both bosses.</summary>
    public string MatchesForFire = "0";
}
