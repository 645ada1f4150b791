using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Big worms, some in cages.</summary>
public sealed class BigWorms : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigWorm, "ObjBigWorm", board => ref board.BigWorms.bigWormCounter, board => ref board.BigWorms.bigWormTxt)
            {
                IconIn = level => level.CountEntries("ringggIsOpen") > 0 ? "ObjBigWorm-caged" : null,
                RocketsSeekShapes = board => board.BigWorms.ringggWormBlocksList,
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
    public readonly List<List<BlockManager>> ringggWormBlocks = [], ringggWormBlocksList = [];

    /// <summary>By their place in these lists: the beaten ones, and those that have taken their hit.</summary>
    private readonly List<int> completedBigWorms = [];

    [PerStep]
    private readonly List<int> doneBiGWorms = [];

    private int bigWormCounter;
    private TextView? bigWormTxt;

    private List<int> ringggWormX = [], ringggWormY = [], ringggWormHealth = [];
    private List<bool> ringggWormIsOpen = [];
    private bool isCaseMode;

    internal Footprints bigWormCells = new(0);

    /// <param name="isOpen">Whether its cage stands open; none without a cage.</param>
    internal void Place(List<BlockManager> cells, int health, bool? isOpen)
    {
        ringggWormBlocks.Add([.. cells]);
        ringggWormBlocksList.Add([.. cells]);
        var template = (isOpen is null, health > FewHearts) switch
        {
            (true, false) => "Pink_BigWorm_4",
            (true, true) => "Pink_BigWorm_8",
            (false, false) => "Green_CageWorm",
            (false, true) => "Green_CageWormNew",
        };
        var first = cells[0]._Block;
        var worm = AddPart(first, "Prefabs/GamePlay/" + template, Rings.Look, new Vector3(0.498f, -0.478f, -0.95f));
        if (worm != null)
        {
            worm.Tag = "1";
            if (isOpen is { } open && worm.Find(Cage) is { } cage)
            {
                cage.Tag = Digits(open ? 1 : RodsOfCage + 1);
                StartRoutine(SetCageOfWorm(cage, open));
            }

            worm.Require<bigWormAnim>().setHealth(health, true);
        }

        var text = Remember(first, Health, health);
        text.Color = Color.Parse("#ff0000");
        text.Object.Tag = "1";
        text.Object.LocalPosition = new Vector3(0.395f, -0.395f, -0.3f);
    }

    /// <summary>Moves the rods of a big worm's cage, once its look has come in.</summary>
    private IEnumerator<Wait> SetCageOfWorm(SceneObject Obj, bool isOpen)
    {
        yield return Wait.Seconds(0.2f);
        for (var rod = 1; rod <= RodsOfCage; rod++) Trigger(Obj, $"Mask/Rod_{rod}/{rod}", isOpen ? "Open" : "Close");
    }

    internal bool AreOn(BlockManager cell) => Holds(ringggWormBlocks, cell);

    internal bool isRingggWormBlock(BlockManager b) => GroupOf(ringggWormBlocksList, b) >= 0;

    internal bool Hit(BlockManager cell) => HitOnce(ringggWormBlocksList, cell, doneBiGWorms, completedBigWorms, Hit);

    private void Hit(int group)
    {
        var cell = ringggWormBlocksList[group][0];
        var first = cell._Block;
        var worm = first.Find(Rings.Look);
        var moves = worm == null ? null : worm.Get<bigWormAnim>();
        if (worm != null && worm.Find(Cage) is { } cage)
        {
            HitCage(worm, cage, moves);
            return;
        }

        var health = first.CountOf(Health) ?? 1;
        if (moves != null) moves.hitAnim(health - 1);
        SetHealth(first, health - 1, group, completedBigWorms);
        if (health > 1)
        {
            AddPoints(500, cell);
            return;
        }

        if (moves == null || moves.totalWormHealth <= FewHearts) AddPoints(3000, cell);
        bigWormCounter++;
        if (worm == null) return;
        worm.DoScale(0, 0.35f).SetEase(Ease.InBack);
        StartClip("wormDeath", 0.2f);
        StartRoutine(StartParticleWithDelay("worm_death_smoke-pink", 0.2f, worm));
    }

    private void HitCage(SceneObject worm, SceneObject cage, bigWormAnim? moves)
    {
        var bars = cage.TagNumber();
        if (bars <= 0) return;
        cage.SetKind(bars - 1);
        if (bars > 1)
        {
            if (moves != null) StartClip(moves.Cage_Open);
            var body = cage.Find("Cage");
            if (body != null) Shake(body, 0.4f, 30);
            Trigger(cage, "Cage", "Effect");
            Trigger(cage, $"Mask/Rod_{bars - 1}/{bars - 1}", "Open");
            return;
        }

        if (moves != null) StartClip(moves.Cage_Break);
        worm.ShowPart("cage_worm_break", true);
        Destroy(cage);
    }

    private IEnumerator<Wait> StartParticleWithDelay(string PName, float delay, SceneObject parent)
    {
        yield return Wait.Seconds(delay);
        if (parent == null) yield break;
        ParticleSpawner.ParticlePool.Spawn(PName, position: parent.Position with { Z = parent.Position.Z - 0.5f });
    }

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var i in completedBigWorms.ToList())
        {
            if (ringggWormBlocksList[i] is not [var first, ..] cells) continue;
            FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(0.35f);
            ringggWormBlocks[i].Clear();
            cells.Clear();
            NoteCleared();
            Destroy(first._Block.Find(Rings.Look));
            Destroy(first._Block.Find(Health));
        }
    }

    internal void ReadPlaces(LevelDocument document)
    {
        ringggWormX = document.Ints("ringggWormX", ringggWormX);
        ringggWormY = document.Ints("ringggWormY", ringggWormY);
        ringggWormHealth = document.Ints("RingBlockHealth", ringggWormHealth);
        isCaseMode |= document.Has("ringggIsOpen");
        if (isCaseMode) ringggWormIsOpen = document.Texts("ringggIsOpen").ConvertAll(text => text == "1");
    }

    internal void FindCells() => bigWormCells = Footprints.Places("ringggWormX", ringggWormX, ringggWormY, CustomRingggWorm);

    internal void PlaceAll()
    {
        LevelReader.RequireOneEach("ringggWormX", ringggWormX, ringggWormHealth);
        if (isCaseMode) LevelReader.RequireOneEach("ringggWormX", ringggWormX, ringggWormIsOpen);
        for (var i = 0; i < bigWormCells.Count; i++)
            Place(Footprints.CellsOf(bigWormCells, i), ringggWormHealth[i], isCaseMode ? ringggWormIsOpen[i] : null);
    }

    private void CustomRingggWorm(int i, List<List<int>> rows, List<List<int>> cols) =>
        CellShapes.Cover(CellShapes.TwoByTwo, ringggWormX[i], ringggWormY[i], i, rows, cols);
}
