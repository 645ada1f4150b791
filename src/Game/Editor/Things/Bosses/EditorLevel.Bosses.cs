namespace Pelloria.Game;

/// <summary>
/// The two bosses in the level editor: how strong they are, and what they throw. The game only has the second one; the
/// first is kept for files that have him.
/// </summary>
public sealed partial class EditorLevel
{
    // ---- The first boss ----

    public string FirstBossHealth = "0";
    public bool HasFirstBossAttacks;

    /// <summary>
    /// What he may throw, by the numbers of <see cref="Obstacles.OfFirstBoss"/>. Files may have one more number, which
    /// no window shows.
    /// </summary>
    public readonly List<ChanceSettings> FirstBossAttacks = ListOf<ChanceSettings>(Obstacles.OfFirstBoss.Length + 1);

    public string FirstBossAttackIntervals = "0";

    // ---- The second boss ----

    public string SecondBossHealth = "0";
    public bool HasSecondBossAttacks;

    /// <summary>
    /// By their numbers in documents: his snowballs freeze cells both ways (0), across (1) or down (2). 3 stands for
    /// small yetis, which the game doesn't have: such a snowball freezes nothing.
    /// </summary>
    public readonly List<ChanceSettings> SecondBossAttacks = [new(), new(), new(), new SmallYetiSettings()];

    /// <summary>The last of the attacks, which has more settings than the others.</summary>
    internal SmallYetiSettings SmallYetis => SecondBossAttacks.OfType<SmallYetiSettings>().Single();

    public string SecondBossAttackIntervals = "0";

    public string SmallYetiIntervals = "0";

    /// <summary>No window shows it: a save writes what the file had.</summary>
    public string SmallYetiDamage = "0";

    /// <summary>Before a save: fills in what was left open.</summary>
    internal void CompleteSecondBoss()
    {
        if (!HasSecondBossAttacks)
            return;
        if (SmallYetis.IsOn && SmallYetis.Count.Length == 0)
        {
            SmallYetis.Count = SmallYetiSettings.DefaultCount;
            SmallYetiIntervals = TypedText.OrDefault(SmallYetiIntervals, "5");
        }

        // Small yetis have a count in place of the percentage.
        var others = SecondBossAttacks.Where(attack => attack != SmallYetis);
        foreach (var attack in others.Where(attack => attack.IsOn && attack.Percentage.Length == 0))
            attack.Percentage = EqualShare;
    }
}
