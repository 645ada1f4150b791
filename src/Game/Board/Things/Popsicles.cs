using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Popsicles in ice.</summary>
public sealed class Popsicles : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Popsicle, "", board => ref board.Popsicles.popsicleCount, board => ref board.Popsicles.popsicleText)
            {
                RocketsSeekShapes = board => board.Popsicles.PopsicleCellsToHit,
                HintsFind = board => board.Popsicles.PopsicleCellsToHit.Find(cells => cells.Count > 0)?[0].Tile.Find("popsicle"),
                Placed = level => level.CountEntries("IceCreamBlockX"),
            },
        ],
    };

    internal const int Looks = 5;

    /// <summary>Shapes come in runs of five that differ in look only.</summary>
    internal static readonly string[] Sizes = ["2x2", "3x2", "2x3L", "4x2", "2x4L", "2x2L", "2x2R", "2x3R", "2x4R"];

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<Cell>> PopsicleCells = [], PopsicleCellsToHit = [];

    /// <summary>By their place in these lists: those without ice, and those that have taken their hit.</summary>
    private readonly List<int> freedPopsicles = [];

    [PerStep]
    private readonly List<int> hitPopsicles = [];

    private int popsicleCount;
    private TextView? popsicleText;

    private const int PopsicleShapes = 45;

    public List<int> PopsicleRows = [], PopsicleColumns = [], PopsicleShapeIds = [], PopsicleHealth = [];

    internal Footprints PopsicleFootprints = new(0);

    /// <summary>Popsicles: shapes come in runs of five that differ in look only.</summary>
    private static readonly (int Row, int Column)[][] PopsicleRuns =
        [CellShapes.RectangleShape(2, 2), CellShapes.RectangleShape(3, 2), CellShapes.RectangleShape(2, 3), CellShapes.RectangleShape(4, 2), CellShapes.RectangleShape(2, 4), CellShapes.RectangleShape(2, 2), CellShapes.RectangleShape(2, 2), CellShapes.RectangleShape(2, 3), CellShapes.RectangleShape(2, 4)];

    /// <param name="shape">1 to 45.</param>
    /// <param name="health">Hits until the ice is gone.</param>
    internal void Place(List<Cell> cells, int shape, int health)
    {
        PopsicleCells.Add([.. cells]);
        PopsicleCellsToHit.Add([.. cells]);
        LoadSoundSet("PopsicleSounds");
        var first = cells[0].Tile;
        var full = PopsicleShape(shape);
        var popsicle = SpawnLargeThing("popsicle" + Sizes[(shape - 1) / Looks], "popsicle", cells[0], full);
        if (popsicle != null)
        {
            var picture = popsicle.Require("root/popsicle");
            SetPicture(picture, "pop_" + Digits((shape - 1) % Looks + 1));
            // Drawn four cells long.
            picture.LocalScale = new Vector3(new Vector2(full.Max(cell => Math.Max(cell.Row, cell.Column)) + 1) / 4, 1);
        }

        var number = AddPart(first, "Prefabs/GamePlay/TextContainerPopsical", Health, Vector3.Zero);
        if (number == null) return;
        number.Tag = Digits(health);
        first.SetCount(Health, health);
        number.LocalPosition = (cells[^1].Tile.LocalPosition - first.LocalPosition + new Vector3(0.13f, -0.143f, 0)) with { Z = -2 };
    }

    internal bool AreOn(Cell cell) => Holds(PopsicleCells, cell);

    internal bool HaveCellToHit(Cell cell) => GroupOf(PopsicleCellsToHit, cell) >= 0;

    internal bool Hit(Cell cell) => HitOnce(PopsicleCellsToHit, cell, hitPopsicles, freedPopsicles, Hit);

    private void Hit(int group)
    {
        var cell = PopsicleCellsToHit[group][0];
        var first = cell.Tile;
        var health = first.CountOf(Health) ?? 1;
        var popsicle = first.Find("popsicle");
        Trigger(popsicle, "root", "shake");
        StartClip(GetSound("PopsicleSounds", "PopsicleSounds"));

        var glass = popsicle == null ? null : popsicle.Find("root/glass");
        var full = first.Find(Health) is { } text ? text.TagNumber() : 1;
        var crack = full > 1 ? (int)((health - 1) / ((full - 1) / 5f)) : 0;
        if (crack is >= 1 and <= 5)
        {
            if (glass != null)
                for (var i = 1; i <= 5; i++) glass.ShowPart($"crack{i}", i == crack);
            StartClip(GetSound("PopsicleSounds", $"Ice_crack_layer_{crack}"));
        }

        SetHealth(first, health - 1, group, freedPopsicles);
        if (health > 1)
        {
            AddPoints(500);
            if (glass == null) return;
            // Shown anew, its animation starts again.
            glass.ShowPart("popsicle count", false);
            glass.ShowPart("popsicle count", true);
            return;
        }

        AddPoints(5000);
        popsicleCount++;
        if (glass != null)
        {
            StartRoutine(HideGlass(glass));
            if (glass.Parent != null) glass.Parent.ShowPart("popsicle count blast", true);
        }

        StartClip(GetSound("PopsicleSounds", "Last_ICe_layer_brack"));
    }

    private IEnumerator<Wait> HideGlass(SceneObject glass)
    {
        yield return Wait.Seconds(0.1f);
        if (glass != null) glass.SetActive(false);
    }

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var i in freedPopsicles.ToList())
        {
            if (PopsicleCellsToHit[i] is not [var first, ..] cells) continue;
            var popsicle = first.Tile.Find("popsicle");
            if (popsicle != null) StartRoutine(SendPopsicle(popsicle.Require("root/popsicle")));
            FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(0.5f);
            PopsicleCells[i].Clear();
            cells.Clear();
            NoteCleared();
            Destroy(popsicle);
            Destroy(first.Tile.Find(Health));
        }
    }

    /// <summary>It comes nearer, stands up and flies to its goal.</summary>
    private IEnumerator<Wait> SendPopsicle(SceneObject popsicle)
    {
        if (IconOf(OrderId.Popsicle) is not { } icon) yield break;
        yield return Wait.Seconds(0.3f);
        if (popsicle == null) yield break;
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
        SendToGoal(copy, icon, [copy.Position, icon.Position + new Vector3(0, -0.2f, -1.5f)], 0.6f, Ease.InQuad, CollectPopsicle);
    }

    private void CollectPopsicle(FlightArrival arrival) => EndFlight(arrival);

    internal void ReadPlaces(LevelDocument document)
    {
        PopsicleRows = document.Ints("IceCreamBlockX", PopsicleRows);
        PopsicleColumns = document.Ints("IceCreamBlockY", PopsicleColumns);
        PopsicleShapeIds = document.Ints("IceCreamShape", PopsicleShapeIds);
        PopsicleHealth = document.Ints("IceCreamBlockHealth", PopsicleHealth);
    }

    internal void FindCells()
    {
        LevelReader.RequireOneEach("IceCreamBlockX", PopsicleRows, PopsicleShapeIds);
        PopsicleFootprints = Footprints.Places("IceCreamBlockX", PopsicleRows, PopsicleColumns, CoverPopsicle);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < PopsicleFootprints.Count; i++) Place(Footprints.CellsOf(PopsicleFootprints, i), PopsicleShapeIds[i], PopsicleHealth[i]);
    }

    public static (int Row, int Column)[] PopsicleShape(int shape)
    {
        var run = (shape + 4) / 5 - 1;
        return run >= 0 && run < PopsicleRuns.Length ? PopsicleRuns[run] : [];
    }

    private void CoverPopsicle(int i, List<List<int>> rows, List<List<int>> columns)
    {
        CellShapes.Cover(PopsicleShape(PopsicleShapeIds[i]), PopsicleRows[i], PopsicleColumns[i], i, rows, columns);
    }

    /// <summary>Popsicle orders show the look of the first popsicle.</summary>
    public static int PopsicleIcon(List<int> shapes) => OrderIcons.FirstPopsicleIcon
        + (shapes.Count > 0 && shapes[0] is >= 1 and <= PopsicleShapes ? (shapes[0] - 1) % Popsicles.Looks : 0);
}
