namespace Pelloria.Engine;

/// <summary>Nine places in a rectangle. <see cref="LayoutGroup"/> calculates with the numbers.</summary>
public enum Alignment
{
    UpperLeft = 0,
    UpperCenter = 1,
    UpperRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    LowerLeft = 6,
    LowerCenter = 7,
    LowerRight = 8,
}
