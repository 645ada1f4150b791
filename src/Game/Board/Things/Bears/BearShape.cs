using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// How a bear that is hidden under paper lies on its cells, which are two or three in a line.
/// <see cref="Bears"/> places it.
/// </summary>
/// <param name="IsSmall">It lies over two cells, not three.</param>
/// <param name="IsVertical">Its cells are in one column, not in one row.</param>
/// <param name="Straight">Where its picture has to be, seen from the middle of its first cell, and at which angle in
/// degrees. A cell is 0.79 wide: 1.18 is one and a half, and 1.58 two.</param>
/// <param name="Turned">The same for a bear that lies the other way round.</param>
public sealed record BearShape(
    bool IsSmall,
    bool IsVertical,
    (Vector2 Place, float Angle) Straight,
    (Vector2 Place, float Angle) Turned
)
{
    public const int SmallLength = 2,
        LargeLength = 3;

    /// <summary>On how many cells it lies.</summary>
    public int Length => IsSmall ? SmallLength : LargeLength;

    private static readonly BearShape Vertical = new(
        IsSmall: false,
        IsVertical: true,
        Straight: (Vector2.Zero, 0),
        Turned: (new(0, -1.57f), 180)
    );

    private static readonly BearShape SmallVertical = new(
        IsSmall: true,
        IsVertical: true,
        Straight: (new(0, 0.38f), 0),
        Turned: (new(0, -1.18f), 180)
    );

    private static readonly BearShape Horizontal = new(
        IsSmall: false,
        IsVertical: false,
        Straight: (Vector2.Zero, 90),
        Turned: (new(1.58f, 0), -90)
    );

    private static readonly BearShape SmallHorizontal = new(
        IsSmall: true,
        IsVertical: false,
        Straight: (new(-0.39f, 0), 90),
        Turned: (new(1.18f, 0), -90)
    );

    /// <param name="size">What levels write: "10" and the number of the shape (<see cref="ShapeCode"/>). With any other
    /// size a large bear stands there.</param>
    public static BearShape Of(int size) =>
        size switch
        {
            101 => Vertical,
            102 => SmallVertical,
            103 => Horizontal,
            104 => SmallHorizontal,
            _ => Vertical with { Turned = (Vector2.Zero, 180) },
        };
}
