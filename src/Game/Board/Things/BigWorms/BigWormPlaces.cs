using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="BigWorms"/> lie, which cover four cells, and lays them there. Levels call
/// them "ringggWorm".
/// </summary>
public sealed class BigWormPlaces : BoardThing
{
    /// <summary>Where the figure lies, seen from the middle of the first cell.</summary>
    private static readonly Vector3 MiddleOfFourCells = new(0.498f, -0.478f, -0.95f);

    /// <summary>What the level says of a worm besides its place.</summary>
    /// <param name="Health">How many hits it takes.</param>
    private sealed record BigWormDefinition(int Health, WormCage Cage);

    /// <summary>In the order of their footprints.</summary>
    private List<BigWormDefinition> bigWormsOfLevel = [];

    /// <summary>The cells that worms will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigWormFootprints { get; private set; } = new();

    internal void Read(LevelDocument document)
    {
        var rows = document.GetInts("ringggWormX", []);
        var columns = document.GetInts("ringggWormY", []);
        BigWormFootprints = FootprintReader.Find("ringggWormX", rows, columns, _ => CellShapes.TwoByTwo);

        var health = document.GetInts("RingBlockHealth", []);
        LevelChecks.RequireOneEach("ringggWormX", rows, health);
        var cages = ReadCages(document, rows.Count);
        LevelChecks.RequireOneEach("ringggWormX", rows, cages);
        bigWormsOfLevel = [.. rows.Select((_, i) => new BigWormDefinition(health[i], cages[i]))];
    }

    /// <summary>A level has a cage for each of its worms, or for none.</summary>
    private static List<WormCage> ReadCages(LevelDocument document, int worms) =>
        document.Has("ringggIsOpen")
            ? document.GetTexts("ringggIsOpen").ConvertAll(text => text == "1" ? WormCage.Open : WormCage.Closed)
            : [.. Enumerable.Repeat(WormCage.None, worms)];

    internal void PlaceAll()
    {
        foreach (var (cells, worm) in BigWormFootprints.With(bigWormsOfLevel))
            Place(cells, worm.Health, worm.Cage);
    }

    internal void Place(List<Cell> cells, int health, WormCage cage)
    {
        Board.BigWorms.BigWormCells.Add([.. cells]);
        var first = cells[0].Tile;
        first.AddHiddenNumber(HealthPart, health);
        var template = TemplateOf(isCaged: cage != WormCage.None, hasManyHearts: health > BigWorms.FewHearts);
        var worm = AddPart(first, "Prefabs/GamePlay/" + template, BigWorms.FigureName, MiddleOfFourCells);
        if (worm == null)
            return;
        if (cage != WormCage.None)
            Board.WormCages.SetUp(worm, isOpen: cage == WormCage.Open);
        worm.Require<BigWorm>().SetFullHealth(health);
    }

    private static string TemplateOf(bool isCaged, bool hasManyHearts)
    {
        if (isCaged)
            return hasManyHearts ? "Green_CageWormNew" : "Green_CageWorm";
        return hasManyHearts ? "Pink_BigWorm_8" : "Pink_BigWorm_4";
    }
}
