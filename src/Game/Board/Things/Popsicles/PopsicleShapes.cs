using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Sizes and pictures of <see cref="Popsicles"/>. Levels write both as one number from 1 to 45, the shape: there are
/// nine sizes, each with five pictures. 1 to 5 are the pictures of the first size, 6 to 10 those of the second.
/// </summary>
public static class PopsicleShapes
{
    /// <summary>Never change it: another number would give the shapes in level files another meaning.</summary>
    private const int PicturesOfSize = 5;

    /// <summary>
    /// In the order of the shapes. Templates have the names. An L or R at the end says to which side the popsicle leans
    /// or lies; without one it stands upright.
    /// </summary>
    private static readonly (string Name, int Rows, int Columns)[] Sizes =
    [
        ("2x2", 2, 2),
        ("3x2", 3, 2),
        ("2x3L", 2, 3),
        ("4x2", 4, 2),
        ("2x4L", 2, 4),
        ("2x2L", 2, 2),
        ("2x2R", 2, 2),
        ("2x3R", 2, 3),
        ("2x4R", 2, 4),
    ];

    public static int Count => Sizes.Length * PicturesOfSize;

    /// <returns>The cells of a shape from 1 to 45; none for other numbers.</returns>
    public static (int Row, int Column)[] CellsOf(int shape)
    {
        if (!IsShape(shape))
            return [];
        var (_, rows, columns) = SizeOf(shape);
        return CellShapes.RectangleShape(rows, columns);
    }

    /// <summary>The name of the size, such as "2x3L".</summary>
    internal static string SizeNameOf(int shape) => SizeOf(shape).Name;

    internal static string PictureOf(int shape) => "pop_" + FormatNumber(PictureNumberOf(shape));

    /// <summary>The icon of the order for popsicles. It shows the first one of the level.</summary>
    /// <param name="firstShape">0 if there is none.</param>
    public static string IconFor(int firstShape)
    {
        var picture = IsShape(firstShape) ? PictureNumberOf(firstShape) : 1;
        return OrderIcons.FindInSheet("popsicleObj_" + FormatNumber(picture));
    }

    private static bool IsShape(int shape) => shape >= 1 && shape <= Count;

    private static (string Name, int Rows, int Columns) SizeOf(int shape) => Sizes[(shape - 1) / PicturesOfSize];

    /// <summary>From 1 to 5.</summary>
    private static int PictureNumberOf(int shape) => (shape - 1) % PicturesOfSize + 1;
}
