namespace Pelloria.Game;

/// <summary>
/// Both bosses in the level editor: how strong they are, and what they throw. Today's game has only the second one.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>The place of "small yeti" in the second boss's lists of attacks.</summary>
    internal const int SmallYeti = 3;

    public string FirstBossHealth = "0";
    public string SecondBossHealth = "0";

    public bool HasFirstBossAttacks;

    /// <summary>
    /// What the first boss may throw, by the numbers of <see cref="Obstacles.OfFirstBoss"/>. No window shows the last
    /// entry, but files may have it.
    /// </summary>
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

    internal void CompleteSecondBoss()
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
