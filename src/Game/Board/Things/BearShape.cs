using System.Numerics;

namespace Pelloria.Game;

/// <summary>How a bear that is hidden under paper lies on its cells. <see cref="HiddenObjects"/> places it.</summary>
/// <param name="IsSmall">Over two cells, not three.</param>
/// <param name="Straight">Where its picture has to be, seen from the middle of its first cell, and at which
/// angle.</param>
/// <param name="Turned">The same for a bear that lies the other way round.</param>
public sealed record BearShape(
    bool IsSmall,
    bool IsStanding,
    (Vector2 Place, float Angle) Straight,
    (Vector2 Place, float Angle) Turned
)
{
    public int Length => IsSmall ? 2 : 3;

    private static readonly BearShape Standing = new(false, true, (Vector2.Zero, 0), (new(0, -1.57f), 180)),
        SmallStanding = new(true, true, (new(0, 0.38f), 0), (new(0, -1.18f), 180)),
        Lying = new(false, false, (Vector2.Zero, 90), (new(1.58f, 0), -90)),
        SmallLying = new(true, false, (new(-0.39f, 0), 90), (new(1.18f, 0), -90)),
        Unknown = new(false, true, (Vector2.Zero, 0), (Vector2.Zero, 180));

    /// <param name="size">As levels write it.</param>
    public static BearShape Of(int size) =>
        size switch
        {
            101 => Standing,
            102 => SmallStanding,
            103 => Lying,
            104 => SmallLying,
            _ => Unknown,
        };
}
