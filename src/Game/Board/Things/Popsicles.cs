using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Popsicles lie in ice on several cells. Each step that hits one takes a layer of its ice; the number beside it says
/// how many are left. Without ice, the popsicle flies to its goal and its cells are free.
/// </summary>
public sealed class Popsicles : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Popsicle, "", board => ref board.Popsicles.freedPopsicles, board => ref board.Popsicles.popsicleText)
            {
                RocketsSeekShapes = board => board.Popsicles.PopsicleCells,
                HintsFind = board => board.Popsicles.PopsicleCells.Find(cells => cells.Count > 0)?[0].Tile.Find("popsicle"),
                Placed = level => level.CountEntries("IceCreamBlockX"),
            },
        ],
    };

    /// <summary>
    /// Pictures of each size. Levels write size and picture as one number from 1 to 45: 1 to 5 are the pictures of the
    /// first size, 6 to 10 those of the second.
    /// </summary>
    internal const int Looks = 5;

    /// <summary>
    /// The name of each size in templates: cells across and down, and for some an ending for how the popsicle lies
    /// there.
    /// </summary>
    internal static readonly string[] Sizes = ["2x2", "3x2", "2x3L", "4x2", "2x4L", "2x2L", "2x2R", "2x3R", "2x4R"];

    /// <summary>The cells of each size.</summary>
    private static readonly (int Row, int Column)[][] SizeCells =
    [
        CellShapes.RectangleShape(2, 2), CellShapes.RectangleShape(3, 2), CellShapes.RectangleShape(2, 3),
        CellShapes.RectangleShape(4, 2), CellShapes.RectangleShape(2, 4), CellShapes.RectangleShape(2, 2),
        CellShapes.RectangleShape(2, 2), CellShapes.RectangleShape(2, 3), CellShapes.RectangleShape(2, 4),
    ];

    /// <summary>The figure of a popsicle, below the tile of its first cell.</summary>
    private const string Look = "popsicle";

    /// <summary>Pictures of cracked ice, from "crack1" on.</summary>
    private const int Cracks = 5;

    /// <summary>
    /// The cells of each popsicle, the upper left one first. The list of one that has left the board is empty.
    /// </summary>
    public readonly List<List<Cell>> PopsicleCells = [];

    /// <summary>
    /// Popsicles without ice, by their place in <see cref="PopsicleCells"/>. They leave with the next fall.
    /// </summary>
    private readonly List<int> popsiclesToCollect = [];

    /// <summary>
    /// Popsicles that have taken their hit, by the same place: a step that reaches several of their cells counts once.
    /// </summary>
    [PerStep]
    private readonly List<int> hitPopsicles = [];

    private int freedPopsicles;
    private TextView? popsicleText;

    /// <summary>
    /// What the level says of each popsicle: its upper left cell, its size and picture, and the layers of its ice.
    /// </summary>
    private List<int> popsicleRows = [],
        popsicleColumns = [],
        popsicleShapes = [],
        popsicleLayers = [];

    /// <summary>The cells that popsicles will cover, for the reader of the level, which lays no sweets there.</summary>
    /// <summary>The entry of <see cref="Sizes"/> for a number from 1 to 45.</summary>
    internal static string SizeOf(int shape) => Sizes[(shape - 1) / Looks];

    /// <summary>The picture for a number from 1 to 45: "pop_1" to "pop_5".</summary>
    internal static string PictureOf(int shape) => "pop_" + Digits((shape - 1) % Looks + 1);

    internal Footprints PopsicleFootprints { get; private set; } = new(0);

    /// <summary>The icon of the order for popsicles, which shows the first one of the level.</summary>
    internal int Icon => PopsicleIcon(popsicleShapes);

    /// <param name="shape">Size and picture, from 1 to 45.</param>
    /// <param name="health">Layers of ice.</param>
    internal void Place(List<Cell> cells, int shape, int health)
    {
        PopsicleCells.Add([.. cells]);
        LoadSoundSet("PopsicleSounds");
        var first = cells[0].Tile;
        var full = PopsicleShape(shape);
        var popsicle = SpawnLargeThing("popsicle" + SizeOf(shape), Look, cells[0], full);
        if (popsicle != null)
        {
            var picture = popsicle.Require("root/popsicle");
            SetPicture(picture, PictureOf(shape));
            // Drawn four cells long.
            picture.LocalScale = new Vector3(new Vector2(full.Max(cell => Math.Max(cell.Row, cell.Column)) + 1) / 4, 1);
        }

        var number = AddPart(first, "Prefabs/GamePlay/TextContainerPopsical", Health, Vector3.Zero);
        if (number == null)
            return;
        // The tag keeps the full health.
        number.Tag = Digits(health);
        first.SetCount(Health, health);
        number.LocalPosition = (
            cells[^1].Tile.LocalPosition - first.LocalPosition + new Vector3(0.13f, -0.143f, 0)
        ) with
        {
            Z = -2,
        };
    }

    internal bool AreOn(Cell cell) => Holds(PopsicleCells, cell);

    /// <returns>Whether there is a popsicle on the cell.</returns>
    internal bool Hit(Cell cell) => HitOnce(PopsicleCells, cell, hitPopsicles, popsiclesToCollect, Hit);

    /// <param name="group">The popsicle's place in <see cref="PopsicleCells"/>.</param>
    private void Hit(int group)
    {
        var first = PopsicleCells[group][0].Tile;
        var health = first.CountOf(Health) ?? 1;
        var popsicle = first.Find(Look);
        var glass = popsicle == null ? null : popsicle.Find("root/glass");
        Trigger(popsicle, "root", "shake");
        StartClip(GetSound("PopsicleSounds", "PopsicleSounds"));
        CrackGlass(glass, health, full: first.Find(Health) is { } text ? text.TagNumber() : 1);
        SetHealth(first, health - 1, group, popsiclesToCollect);
        if (health > 1)
        {
            AddPoints(500);
            if (glass == null)
                return;
            // Shown anew, its animation starts again.
            glass.ShowPart("popsicle count", false);
            glass.ShowPart("popsicle count", true);
            return;
        }

        AddPoints(5000);
        freedPopsicles++;
        if (glass != null)
        {
            StartRoutine(HideGlass(glass));
            if (glass.Parent != null)
                glass.Parent.ShowPart("popsicle count blast", true);
        }

        StartClip(GetSound("PopsicleSounds", "Last_ICe_layer_brack"));
    }

    /// <summary>
    /// The first hit shows crack 5, later ones show smaller numbers. With many layers, several hits share a crack.
    /// </summary>
    /// <param name="health">Before the hit.</param>
    /// <param name="full">At the start.</param>
    private void CrackGlass(SceneObject? glass, int health, int full)
    {
        var crack = full > 1 ? (int)((health - 1) / ((full - 1) / (float)Cracks)) : 0;
        if (crack is < 1 or > Cracks)
            return;
        if (glass != null)
            for (var i = 1; i <= Cracks; i++)
                glass.ShowPart($"crack{i}", i == crack);
        StartClip(GetSound("PopsicleSounds", $"Ice_crack_layer_{crack}"));
    }

    private IEnumerator<Wait> HideGlass(SceneObject glass)
    {
        yield return Wait.Seconds(0.1f);
        if (glass != null)
            glass.SetActive(false);
    }

    /// <summary>Popsicles without ice leave the board, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var i in popsiclesToCollect.ToList())
        {
            if (PopsicleCells[i] is not [var first, ..] cells)
                continue;
            var popsicle = first.Tile.Find(Look);
            if (popsicle != null)
                StartRoutine(SendPopsicle(popsicle.Require("root/popsicle")));
            FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(0.5f);
            cells.Clear();
            NoteCleared();
            Destroy(popsicle);
            Destroy(first.Tile.Find(Health));
        }
    }

    /// <summary>The popsicle comes nearer, stands up and flies to its goal.</summary>
    private IEnumerator<Wait> SendPopsicle(SceneObject popsicle)
    {
        if (IconOf(OrderId.Popsicle) is not { } icon)
            yield break;
        yield return Wait.Seconds(0.3f);
        if (popsicle == null)
            yield break;
        var copy = popsicle.Copy(Object, active: true);
        var size = popsicle.LocalScale.X;
        copy.Position = popsicle.Position with { Z = -5 };
        copy.LocalScale = new Vector3(size);
        copy.SetLayer(FlightLayer, withChildren: true);
        StartClip(GetSound("PopsicleSounds", "Popsicle_Free_Collect"), 0.2f);
        yield return Wait.Seconds(0.3f);
        copy.DoScale(size * 1.5f, 0.5f).SetEase(Ease.OutBounce);
        yield return Wait.Seconds(0.5f);
        copy.DoRotate(copy.Tag == NoColour ? -180 : 0, 0.35f).SetEase(Ease.Linear);
        copy.DoScale(0.25f, 0.6f);
        SendToGoal(
            copy,
            icon,
            [copy.Position, icon.Position + new Vector3(0, -0.2f, -1.5f)],
            0.6f,
            Ease.InQuad,
            CollectPopsicle
        );
    }

    private void CollectPopsicle(FlightArrival arrival) => EndFlight(arrival);

    // ---- From the level ----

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
        PopsicleFootprints = Footprints.Places("IceCreamBlockX", popsicleRows, popsicleColumns, CoverPopsicle);
    }

    private void CoverPopsicle(int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(PopsicleShape(popsicleShapes[i]), popsicleRows[i], popsicleColumns[i], i, rows, columns);

    internal void PlaceAll()
    {
        for (var i = 0; i < PopsicleFootprints.Count; i++)
            Place(Footprints.CellsOf(PopsicleFootprints, i), popsicleShapes[i], popsicleLayers[i]);
    }

    /// <returns>The cells of a shape from 1 to 45; none for other numbers.</returns>
    public static (int Row, int Column)[] PopsicleShape(int shape)
    {
        var size = (shape + Looks - 1) / Looks - 1;
        return size >= 0 && size < SizeCells.Length ? SizeCells[size] : [];
    }

    /// <param name="shapes">Of all popsicles of a level. The first one is shown.</param>
    public static int PopsicleIcon(List<int> shapes) =>
        OrderIcons.FirstPopsicleIcon
        + (shapes.Count > 0 && shapes[0] >= 1 && shapes[0] <= Sizes.Length * Looks ? (shapes[0] - 1) % Looks : 0);
}
