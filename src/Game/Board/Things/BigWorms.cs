using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Big worms, some in cages.</summary>
public sealed class BigWorms : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigWorm, "ObjBigWorm", board => ref board.BigWorms.bigWormCount, board => ref board.BigWorms.bigWormText)
            {
                IconIn = level => level.CountEntries("ringggIsOpen") > 0 ? "ObjBigWorm-caged" : null,
                RocketsSeekShapes = board => board.BigWorms.BigWormCellsToHit,
                Placed = level => level.CountEntries("ringggWormX"),
                Sentence = "txtLevelObj5",
            },
        ],
    };

    /// <summary>A worm with more health has a second row of hearts.</summary>
    public const int FewHearts = 4;

    private const string Cage = "MainCage";
    private const int RodsOfCage = 3;

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<Cell>> BigWormCells = [], BigWormCellsToHit = [];

    /// <summary>By their place in these lists: the beaten ones, and those that have taken their hit.</summary>
    private readonly List<int> beatenBigWorms = [];

    [PerStep]
    private readonly List<int> hitBigWorms = [];

    private int bigWormCount;
    private TextView? bigWormText;

    private List<int> bigWormRows = [], bigWormColumns = [], bigWormHealth = [];
    private List<bool> isBigWormOpen = [];
    private bool hasCagedWorms;

    internal Footprints BigWormFootprints = new(0);

    /// <param name="isOpen">Whether its cage stands open; none without a cage.</param>
    internal void Place(List<Cell> cells, int health, bool? isOpen)
    {
        BigWormCells.Add([.. cells]);
        BigWormCellsToHit.Add([.. cells]);
        var template = (isOpen is null, health > FewHearts) switch
        {
            (true, false) => "Pink_BigWorm_4",
            (true, true) => "Pink_BigWorm_8",
            (false, false) => "Green_CageWorm",
            (false, true) => "Green_CageWormNew",
        };
        var first = cells[0].Tile;
        var worm = AddPart(first, "Prefabs/GamePlay/" + template, Rings.Look, new Vector3(0.498f, -0.478f, -0.95f));
        if (worm != null)
        {
            worm.Tag = "1";
            if (isOpen is { } open && worm.Find(Cage) is { } cage)
            {
                cage.Tag = Digits(open ? 1 : RodsOfCage + 1);
                StartRoutine(MoveCageRods(cage, open));
            }

            worm.Require<BigWorm>().SetHealth(health, true);
        }

        var text = Remember(first, Health, health);
        text.Color = Color.Parse("#ff0000");
        text.Object.Tag = "1";
        text.Object.LocalPosition = new Vector3(0.395f, -0.395f, -0.3f);
    }

    /// <summary>Moves the rods of a big worm's cage, once its look has come in.</summary>
    private IEnumerator<Wait> MoveCageRods(SceneObject cage, bool isOpen)
    {
        yield return Wait.Seconds(0.2f);
        for (var rod = 1; rod <= RodsOfCage; rod++) Trigger(cage, $"Mask/Rod_{rod}/{rod}", isOpen ? "Open" : "Close");
    }

    internal bool AreOn(Cell cell) => Holds(BigWormCells, cell);

    internal bool HaveCellToHit(Cell cell) => GroupOf(BigWormCellsToHit, cell) >= 0;

    internal bool Hit(Cell cell) => HitOnce(BigWormCellsToHit, cell, hitBigWorms, beatenBigWorms, Hit);

    private void Hit(int group)
    {
        var cell = BigWormCellsToHit[group][0];
        var first = cell.Tile;
        var worm = first.Find(Rings.Look);
        var moves = worm == null ? null : worm.Get<BigWorm>();
        if (worm != null && worm.Find(Cage) is { } cage)
        {
            HitCage(worm, cage, moves);
            return;
        }

        var health = first.CountOf(Health) ?? 1;
        if (moves != null) moves.TakeHit(health - 1);
        SetHealth(first, health - 1, group, beatenBigWorms);
        if (health > 1)
        {
            AddPoints(500);
            return;
        }

        if (moves == null || moves.HealthAtStart <= FewHearts) AddPoints(3000);
        bigWormCount++;
        if (worm == null) return;
        worm.DoScale(0, 0.35f).SetEase(Ease.InBack);
        StartClip("wormDeath", 0.2f);
        StartRoutine(StartParticleWithDelay("worm_death_smoke-pink", 0.2f, worm));
    }

    private void HitCage(SceneObject worm, SceneObject cage, BigWorm? moves)
    {
        var bars = cage.TagNumber();
        if (bars <= 0) return;
        cage.SetKind(bars - 1);
        if (bars > 1)
        {
            if (moves != null) StartClip(moves.CageOpen);
            var body = cage.Find("Cage");
            if (body != null) Shake(body, 0.4f, 30);
            Trigger(cage, "Cage", "Effect");
            Trigger(cage, $"Mask/Rod_{bars - 1}/{bars - 1}", "Open");
            return;
        }

        if (moves != null) StartClip(moves.CageBreak);
        worm.ShowPart("cage_worm_break", true);
        Destroy(cage);
    }

    private IEnumerator<Wait> StartParticleWithDelay(string effect, float delay, SceneObject parent)
    {
        yield return Wait.Seconds(delay);
        if (parent == null) yield break;
        ParticleSpawner.ParticlePool.Spawn(effect, position: parent.Position with { Z = parent.Position.Z - 0.5f });
    }

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var i in beatenBigWorms.ToList())
        {
            if (BigWormCellsToHit[i] is not [var first, ..] cells) continue;
            FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(0.35f);
            BigWormCells[i].Clear();
            cells.Clear();
            NoteCleared();
            Destroy(first.Tile.Find(Rings.Look));
            Destroy(first.Tile.Find(Health));
        }
    }

    internal void ReadPlaces(LevelDocument document)
    {
        bigWormRows = document.Ints("ringggWormX", bigWormRows);
        bigWormColumns = document.Ints("ringggWormY", bigWormColumns);
        bigWormHealth = document.Ints("RingBlockHealth", bigWormHealth);
        hasCagedWorms |= document.Has("ringggIsOpen");
        if (hasCagedWorms) isBigWormOpen = document.Texts("ringggIsOpen").ConvertAll(text => text == "1");
    }

    internal void FindCells() => BigWormFootprints = Footprints.Places("ringggWormX", bigWormRows, bigWormColumns, CoverBigWorm);

    internal void PlaceAll()
    {
        LevelReader.RequireOneEach("ringggWormX", bigWormRows, bigWormHealth);
        if (hasCagedWorms) LevelReader.RequireOneEach("ringggWormX", bigWormRows, isBigWormOpen);
        for (var i = 0; i < BigWormFootprints.Count; i++)
            Place(Footprints.CellsOf(BigWormFootprints, i), bigWormHealth[i], hasCagedWorms ? isBigWormOpen[i] : null);
    }

    private void CoverBigWorm(int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.TwoByTwo, bigWormRows[i], bigWormColumns[i], i, rows, columns);
}
