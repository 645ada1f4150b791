using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A line of controls in windows of the level editor: a switch for each special that something may bring, and behind
/// those that are on their percentage.
/// </summary>
internal static class SpecialToggles
{
    /// <summary>
    /// In the order in which levels have their chances (<see cref="SpecialCodes"/>): two stripes, a wrapper, a colour
    /// bomb and a rocket square.
    /// </summary>
    private static readonly string[] Pictures =
    [
        "Candy_6_Stripe_Up",
        "Candy_6_Stripe_Side",
        "Candy_6_Wrapper",
        "butterflyMain",
        "Candy_6_SqM",
    ];

    /// <param name="chances">There may be more of them than pictures: the last ones are not shown.</param>
    internal static void Draw(float x, float y, List<ChanceSettings> chances)
    {
        const float step = 85,
            toggleWidth = 40,
            fieldWidth = 32,
            gap = 4;
        foreach (var (chance, picture) in chances.Zip(Pictures))
        {
            if (Toggle(x, y, "", ref chance.IsOn, toggleWidth, picture))
                Field(x + toggleWidth + gap, y, ref chance.Percentage, fieldWidth);
            x += step;
        }
    }
}
