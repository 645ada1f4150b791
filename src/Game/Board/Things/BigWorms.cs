using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Big worms lie on two by two cells. Each hit on one of these cells takes a heart, the last one frees the cells. Some
/// levels lock every worm in a cage, which has to be opened and broken first.
/// </summary>
public sealed class BigWorms : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigWorm, "ObjBigWorm", board => board.BigWorms.collectedBigWorms)
            {
                IconIn = level => level.CountEntries("ringggIsOpen") > 0 ? "ObjBigWorm-caged" : null,
                RocketsSeekShapes = board => board.BigWorms.BigWormCells,
                Placed = level => level.CountEntries("ringggWormX"),
                Sentence = "txtLevelObj5",
            },
        ],
    };

    /// <summary>A worm with more health than this has a second row of hearts.</summary>
    public const int FewHearts = 4;

    /// <summary>
    /// The worm's figure below the tile of its first cell. Lessons and the darkened board look for this name.
    /// </summary>
    private const string Look = RingFigure.Look;

    /// <summary>
    /// The cage in a worm's figure. Its tag says how many hits it still takes: one for each shut rod, and one that
    /// breaks it. Levels let cages begin with all rods shut, or with all of them open.
    /// </summary>
    private const string Cage = "MainCage";

    private const int RodsOfCage = 3;

    /// <summary>Where the figure lies, seen from the middle of the first cell.</summary>
    private static readonly Vector3 MiddleOfFourCells = new(0.498f, -0.478f, -0.95f);

    /// <summary>The cells of each worm, the upper left one first. The list of a worm that has left is empty.</summary>
    public readonly List<List<Cell>> BigWormCells = [];

    /// <summary>
    /// Worms without health, by their place in <see cref="BigWormCells"/>. They leave with the next fall.
    /// </summary>
    private readonly List<int> beatenBigWorms = [];

    /// <summary>
    /// Worms that have taken their hit in this step, by the same place: a blast over all four cells counts once.
    /// </summary>
    [PerStep]
    private readonly List<int> hitBigWorms = [];

    private readonly OrderTally collectedBigWorms = new();

    /// <param name="isOpen">Whether the rods of its cage are open; null for a worm without a cage.</param>
    internal void Place(List<Cell> cells, int health, bool? isOpen)
    {
        BigWormCells.Add([.. cells]);
        var first = cells[0].Tile;
        Remember(first, Health, health);
        var template = TemplateOf(isCaged: isOpen is not null, hasManyHearts: health > FewHearts);
        var worm = AddPart(first, "Prefabs/GamePlay/" + template, Look, MiddleOfFourCells);
        if (worm == null)
            return;
        if (isOpen is { } open && worm.Find(Cage) is { } cage)
        {
            cage.Tag = Digits(open ? 1 : RodsOfCage + 1);
            StartRoutine(MoveCageRods(cage, open));
        }

        worm.Require<BigWorm>().SetFullHealth(health);
    }

    private static string TemplateOf(bool isCaged, bool hasManyHearts)
    {
        if (isCaged)
            return hasManyHearts ? "Green_CageWormNew" : "Green_CageWorm";
        return hasManyHearts ? "Pink_BigWorm_8" : "Pink_BigWorm_4";
    }

    /// <summary>Opens or shuts all rods, once the cage has come in.</summary>
    private IEnumerator<Wait> MoveCageRods(SceneObject cage, bool isOpen)
    {
        yield return Wait.Seconds(0.2f);
        for (var rod = 1; rod <= RodsOfCage; rod++)
            Trigger(cage, $"Mask/Rod_{rod}/{rod}", isOpen ? "Open" : "Close");
    }

    internal bool AreOn(Cell cell) => Holds(BigWormCells, cell);

    internal bool Hit(Cell cell) => HitOnce(BigWormCells, cell, hitBigWorms, beatenBigWorms, Hit);

    private void Hit(int group)
    {
        var first = BigWormCells[group][0].Tile;
        var worm = first.Find(Look);
        if (worm != null && worm.Find(Cage) is { } cage)
        {
            HitCage(worm, cage);
            return;
        }

        var figure = worm == null ? null : worm.Get<BigWorm>();
        var healthLeft = (first.CountOf(Health) ?? 1) - 1;
        if (figure != null)
            figure.TakeHit(healthLeft);
        SetHealth(first, healthLeft, group, beatenBigWorms);
        if (healthLeft > 0)
        {
            AddPoints(500);
            return;
        }

        collectedBigWorms.Count++;
        if (figure == null || figure.HasFewHearts)
            AddPoints(3000);
        if (worm != null)
            ShowDeath(worm);
    }

    private void ShowDeath(SceneObject worm)
    {
        worm.DoScale(0, 0.35f).SetEase(Ease.InBack);
        StartClip("wormDeath", 0.2f);
        StartRoutine(ShowSmoke(worm));
    }

    private void HitCage(SceneObject worm, SceneObject cage)
    {
        var hitsLeft = cage.TagNumber() - 1;
        if (hitsLeft < 0)
            return;
        cage.Tag = Digits(hitsLeft);
        if (hitsLeft > 0)
        {
            StartClip(BigWorm.CageOpen);
            var body = cage.Find("Cage");
            if (body != null)
                Shake(body, 0.4f, 30);
            Trigger(cage, "Cage", "Effect");
            Trigger(cage, $"Mask/Rod_{hitsLeft}/{hitsLeft}", "Open");
            return;
        }

        StartClip(BigWorm.CageBreak);
        worm.ShowPart("cage_worm_break", true);
        Destroy(cage);
    }

    private static IEnumerator<Wait> ShowSmoke(SceneObject worm)
    {
        yield return Wait.Seconds(0.2f);
        if (worm == null)
            yield break;
        var place = worm.Position - new Vector3(0, 0, 0.5f);
        ParticleSpawner.ParticlePool.Spawn("worm_death_smoke-pink", position: place);
    }

    /// <summary>Beaten worms leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var i in beatenBigWorms.ToList())
        {
            if (BigWormCells[i] is not [var first, ..] cells)
                continue;
            FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(0.35f);
            cells.Clear();
            NoteCleared();
            Destroy(first.Tile.Find(Look));
            Destroy(first.Tile.Find(Health));
        }
    }

    // ---- From the level ----

    /// <summary>What the level says of a worm besides its place.</summary>
    /// <param name="Health">How many hits it takes.</param>
    /// <param name="IsOpen">Whether the rods of its cage are open at the start; null for a worm without a cage.</param>
    private sealed record BigWormOfLevel(int Health, bool? IsOpen);

    /// <summary>In the order of their footprints.</summary>
    private List<BigWormOfLevel> bigWormsOfLevel = [];

    /// <summary>The cells that worms will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigWormFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        var rows = document.Ints("ringggWormX", []);
        var columns = document.Ints("ringggWormY", []);
        BigWormFootprints = Footprints.Find("ringggWormX", rows, columns, _ => CellShapes.TwoByTwo);

        var health = document.Ints("RingBlockHealth", []);
        LevelReader.RequireOneEach("ringggWormX", rows, health);
        var hasCages = document.Has("ringggIsOpen");
        List<bool> isOpen = hasCages ? document.Texts("ringggIsOpen").ConvertAll(text => text == "1") : [];
        if (hasCages)
            LevelReader.RequireOneEach("ringggWormX", rows, isOpen);
        bigWormsOfLevel = [.. rows.Select((_, i) => new BigWormOfLevel(health[i], hasCages ? isOpen[i] : null))];
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < BigWormFootprints.Count; i++)
            Place(Footprints.CellsOf(BigWormFootprints, i), bigWormsOfLevel[i].Health, bigWormsOfLevel[i].IsOpen);
    }
}
