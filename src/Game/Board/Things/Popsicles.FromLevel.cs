using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads the popsicles of a level and puts them on the board. Levels write size and picture as one number from 1 to 45:
/// there are nine sizes, each with five pictures. 1 to 5 are the pictures of the first size, 6 to 10 those of the
/// second.
/// </summary>
public sealed partial class Popsicles
{
    private const int PicturesOfSize = 5;

    /// <summary>
    /// The cells of each size, and its name in templates: rows and columns, and for some an ending for how the popsicle
    /// lies there.
    /// </summary>
    private static readonly (string Name, (int Row, int Column)[] Cells)[] Sizes =
    [
        ("2x2", CellShapes.RectangleShape(2, 2)), ("3x2", CellShapes.RectangleShape(3, 2)), ("2x3L", CellShapes.RectangleShape(2, 3)),
        ("4x2", CellShapes.RectangleShape(4, 2)), ("2x4L", CellShapes.RectangleShape(2, 4)), ("2x2L", CellShapes.RectangleShape(2, 2)),
        ("2x2R", CellShapes.RectangleShape(2, 2)), ("2x3R", CellShapes.RectangleShape(2, 3)), ("2x4R", CellShapes.RectangleShape(2, 4)),
    ];

    /// <summary>
    /// What the level says of each popsicle: its upper left cell, its size and picture, and the layers of its ice.
    /// </summary>
    private List<int> popsicleRows = [],
        popsicleColumns = [],
        popsicleShapes = [],
        popsicleLayers = [];

    /// <summary>The cells that popsicles will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints PopsicleFootprints { get; private set; } = new();

    /// <summary>The icon of the order for popsicles, which shows the first one of the level.</summary>
    internal int Icon => PopsicleIcon(popsicleShapes);

    internal static int ShapeCount => Sizes.Length * PicturesOfSize;

    private static bool IsShape(int shape) => shape >= 1 && shape <= ShapeCount;

    /// <summary>The name of the size, such as "2x3L".</summary>
    internal static string SizeOf(int shape) => Sizes[(shape - 1) / PicturesOfSize].Name;

    /// <summary>From 0 to 4.</summary>
    private static int PlaceOfPicture(int shape) => (shape - 1) % PicturesOfSize;

    /// <summary>"pop_1" to "pop_5".</summary>
    internal static string PictureOf(int shape) => "pop_" + Digits(PlaceOfPicture(shape) + 1);

    /// <returns>The cells of a shape from 1 to 45; none for other numbers.</returns>
    public static (int Row, int Column)[] PopsicleShape(int shape) =>
        IsShape(shape) ? Sizes[(shape - 1) / PicturesOfSize].Cells : [];

    /// <param name="shapes">Of all popsicles of a level. The first one is shown.</param>
    public static int PopsicleIcon(List<int> shapes)
    {
        var isKnown = shapes.Count > 0 && IsShape(shapes[0]);
        return OrderIcons.FirstPopsicleIcon + (isKnown ? PlaceOfPicture(shapes[0]) : 0);
    }

    internal void ReadPlaces(LevelDocument document)
    {
        popsicleRows = document.Ints("IceCreamBlockX", popsicleRows);
        popsicleColumns = document.Ints("IceCreamBlockY", popsicleColumns);
        popsicleShapes = document.Ints("IceCreamShape", popsicleShapes);
        popsicleLayers = document.Ints("IceCreamBlockHealth", popsicleLayers);
    }

    internal void FindCells()
    {
        LevelReader.RequireOneEach("IceCreamBlockX", popsicleRows, popsicleShapes);
        PopsicleFootprints = Footprints.Find("IceCreamBlockX", popsicleRows, popsicleColumns, popsicle =>
            PopsicleShape(popsicleShapes[popsicle])
        );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < PopsicleFootprints.Count; i++)
            Place(Footprints.CellsOf(PopsicleFootprints, i), popsicleShapes[i], popsicleLayers[i]);
    }
}
