namespace Pelloria.Game;

/// <summary>
/// Both bosses in the level editor: how strong they are, and what they throw. Today's game has only the second one.
/// </summary>
public sealed partial class EditorLevel
{
    public string FirstBossHealth = "0";
    public string SecondBossHealth = "0";

    public bool HasFirstBossAttacks;

    /// <summary>
    /// What the first boss may throw, by the numbers of <see cref="Obstacles.OfFirstBoss"/>. No window shows the last
    /// entry, but files may have it.
    /// </summary>
    public readonly List<ChanceSettings> FirstBossAttacks = ListOf<ChanceSettings>(Obstacles.OfFirstBoss.Length + 1);

    public string FirstBossAttackIntervals = "0";

    public bool HasSecondBossAttacks;

    /// <summary>
    /// The attacks of the second boss, by their numbers in documents. He freezes cells both ways (0), across (1) or
    /// down (2), or sends small yetis (3).
    /// </summary>
    public readonly List<ChanceSettings> SecondBossAttacks = [new(), new(), new(), new() { Percentage = "1" }];

    private ChanceSettings SmallYetis => SecondBossAttacks[3];

    internal ref bool HasSmallYetis => ref SmallYetis.IsOn;

    /// <summary>Documents have it where all other attacks have their percentage.</summary>
    internal ref string SmallYetiCount => ref SmallYetis.Percentage;

    public string SecondBossAttackIntervals = "0";
    public string SmallYetiIntervals = "0";

    /// <summary>No window shows it.</summary>
    public string SmallYetiDamage = "0";

    internal void CompleteSecondBoss()
    {
        if (!HasSecondBossAttacks)
            return;
        if (HasSmallYetis && SmallYetiCount.Length == 0)
        {
            SmallYetiCount = "1";
            SmallYetiIntervals = TypedText.OrUsual(SmallYetiIntervals, "5");
        }

        foreach (var attack in SecondBossAttacks.Where(attack => attack.IsOn && attack.Percentage.Length == 0))
            attack.Percentage = EqualShare;
    }
}
