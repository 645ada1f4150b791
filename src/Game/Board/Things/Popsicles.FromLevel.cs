using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads the popsicles of a level and puts them on the board. Levels write size and picture as one number from 1 to 45,
/// the shape: there are nine sizes, each with five pictures. 1 to 5 are the pictures of the first size, 6 to 10 those
/// of the second.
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

    internal static int ShapeCount => Sizes.Length * PicturesOfSize;

    private static bool IsShape(int shape) => shape >= 1 && shape <= ShapeCount;

    /// <summary>The name of the size, such as "2x3L".</summary>
    internal static string SizeOf(int shape) => Sizes[(shape - 1) / PicturesOfSize].Name;

    /// <summary>From 1 to 5.</summary>
    private static int PictureNumberOf(int shape) => (shape - 1) % PicturesOfSize + 1;

    internal static string PictureOf(int shape) => "pop_" + Digits(PictureNumberOf(shape));

    /// <returns>The cells of a shape from 1 to 45; none for other numbers.</returns>
    public static (int Row, int Column)[] PopsicleShape(int shape) =>
        IsShape(shape) ? Sizes[(shape - 1) / PicturesOfSize].Cells : [];

    /// <summary>The icon of the order for popsicles. It shows the first one of the level.</summary>
    /// <param name="firstShape">0 if there is none.</param>
    public static int PopsicleIcon(int firstShape)
    {
        var picture = IsShape(firstShape) ? PictureNumberOf(firstShape) : 1;
        return OrderIcons.FirstPopsicleIcon + picture - 1;
    }

    internal int Icon => PopsicleIcon(popsiclesToPlace.FirstOrDefault().Shape);

    // ---- The popsicles of the level ----

    /// <summary>The cells that popsicles will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints PopsicleFootprints { get; private set; } = new();

    /// <summary>
    /// For each popsicle of <see cref="PopsicleFootprints"/>, in the same order: its shape, and the layers of its ice.
    /// </summary>
    private List<(int Shape, int Layers)> popsiclesToPlace = [];

    internal void ReadPlaces(LevelDocument document)
    {
        const string element = "IceCreamBlockX";
        if (!document.Has(element))
            return;
        var rows = document.Ints(element);
        var shapes = document.Ints("IceCreamShape");
        var layers = document.Ints("IceCreamBlockHealth");
        LevelReader.RequireOneEach(element, rows, shapes);
        LevelReader.RequireOneEach(element, rows, layers);
        popsiclesToPlace = [.. shapes.Zip(layers)];
        PopsicleFootprints = Footprints.Find(element, rows, columns: document.Ints("IceCreamBlockY"), popsicle =>
            PopsicleShape(shapes[popsicle])
        );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < PopsicleFootprints.Count; i++)
        {
            var (shape, layers) = popsiclesToPlace[i];
            Place(Footprints.CellsOf(PopsicleFootprints, i), shape, layers);
        }
    }
}
