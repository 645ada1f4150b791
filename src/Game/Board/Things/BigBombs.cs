using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Big bombs throw smaller ones into their columns.</summary>
public sealed class BigBombs : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBomb, "newBigBombObj", board => ref board.BigBombs.BigBombCount, board => ref board.BigBombs.bigBombText)
            {
                RocketsSeekShapes = board => board.BigBombs.BigBombCellsToHit,
            },
        ],
    };

    private const int FullHealth = 5;
    private const string Columns = "columns";

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<Cell>> BigBombCells = [], BigBombCellsToHit = [];

    /// <summary>By their place in these lists: those that go off with the next fall, and those that have taken their hit.</summary>
    private readonly List<int> bigBombsToExplode = [];

    [PerStep]
    private readonly List<int> hitBigBombs = [];

    public int BigBombCount;
    private TextView? bigBombText;

    private List<int> bigBombRows = [], bigBombColumns = [], bigBombShapes = [];
    private List<string> bigBombTargetColumns = [];

    internal Footprints BigBombFootprints = new(0);

    /// <param name="shape">1 is two cells wide, 2 three.</param>
    /// <param name="columns">Where its small bombs fall, joined by commas.</param>
    internal void Place(List<Cell> cells, int shape, string columns)
    {
        BigBombCells.Add([.. cells]);
        BigBombCellsToHit.Add([.. cells]);
        LoadSoundSet("BigBombSounds");
        var first = cells[0].Tile;
        SpawnLargeThing(shape == 1 ? "bigBomb2x2" : "bigBomb3x3", "bigBomb", cells[0], CellShapes.Square(shape));
        Remember(first, Health, FullHealth).Object.Tag = shape == 1 ? "2" : "3";
        Remember(first, Columns, columns);
    }

    internal bool AreOn(Cell cell) => Holds(BigBombCells, cell);

    internal bool HaveCellToHit(Cell cell) => GroupOf(BigBombCellsToHit, cell) >= 0;

    internal bool Hit(Cell cell, bool fromMatch) => HitOnce(BigBombCellsToHit, cell, hitBigBombs, bigBombsToExplode, bomb => Hit(bomb, fromMatch));

    private void Hit(int group, bool fromMatch)
    {
        var cell = BigBombCellsToHit[group][0];
        var first = cell.Tile;
        var left = (first.CountOf(Health) ?? 1) - 1;
        var bomb = first.Find("bigBomb");
        AddPoints(fromMatch ? 500 : 700);
        SetHealth(first, left, group, bigBombsToExplode);
        if (left < 1)
        {
            AddPoints(5000);
            BigBombCount++;
            Trigger(bomb, "root/Bigbomb", "Explode");
            return;
        }

        if (bomb == null) return;
        Shake(bomb, 0.4f, 30);
        var slice = bomb.Find($"root/slice{left}");
        if (slice == null) return;
        if (left < 5) BreakIce(bomb, slice, left);
        slice.SetActive(false);
    }

    private void BreakIce(SceneObject bomb, SceneObject slice, int left)
    {
        var ice = bomb.Find("root/big_bomb_ice");
        if (ice != null)
        {
            var splinters = ice.Copy(ice.Parent, active: true);
            splinters.Position = slice.Position with { Z = slice.Position.Z - 1 };
        }

        StartClip(GetSound("BigBombSounds", "pumpkin_splat_Sound"));
        if (left != 1) return;
        // The fuse burns before the last hit.
        var body = bomb.Find("root/Bigbomb");
        if (body == null) return;
        var animator = body.Get<StateAnimator>();
        if (animator != null) animator.Enabled = true;
        body.ShowPart("wick/big_bomb_sparks", true);
    }

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (!bigBombsToExplode.Exists(i => BigBombCellsToHit[i].Count > 0)) yield break;
        var targets = Grid.GetPlainSweetCells();
        foreach (var i in bigBombsToExplode.ToList())
        {
            if (BigBombCellsToHit[i] is not [var first, ..] cells) continue;
            FreeCells(cells, CellCode.VacantPlain);
            StartClip(GetSound("BigBombSounds", "Bomb_Blast_Sound"));
            yield return Wait.Seconds(0.2f);
            BigBombCells[i].Clear();
            cells.Clear();
            NoteCleared();
            Burst(first.Tile, targets);
        }

        // The board must not move before they have landed.
        yield return Wait.Seconds(1.1f);
    }

    private void Burst(SceneObject first, List<Cell> targets)
    {
        var (health, columns) = (first.Find(Health), first.TextOf(Columns));
        var bombs = health == null ? 2 : health.TagNumber();
        var chosen = Targets(targets, columns == null ? FromTop.AnyColumn : columns.Text).Take(bombs).ToList();
        targets.RemoveAll(chosen.Contains);
        Destroy(health);
        if (columns != null) Destroy(columns.Object);
        if (first.Find("bigBomb") is not { } bomb) return;

        var place = bomb.Require("root/Bigbomb").Position;
        place.Z -= 5;
        var blast = bomb.Require("root/big_bomb_blast").Copy(Object, active: true);
        blast.Position = place;
        Destroy(blast, 2);
        StartClip(GetSound("BigBombSounds", "Pumpkin_Dish_Break"));
        Destroy(bomb);
        foreach (var cell in chosen) Throw(place, cell);
    }

    /// <summary>First those in its columns, then the others, unless it may throw anywhere.</summary>
    private static IEnumerable<Cell> Targets(List<Cell> targets, string columns)
    {
        Chance.Shuffle(targets);
        var wanted = columns.Split([',', '/'], StringSplitOptions.RemoveEmptyEntries).Select(column => column.ToIntOrDefault(-1)).ToHashSet();
        return wanted.Contains(-1) ? targets : targets.OrderByDescending(cell => wanted.Contains(cell.Column));
    }

    private static void Throw(Vector3 from, Cell cell)
    {
        var colour = Chance.Pick(Board.Instance!.ColourBag.Colours);
        var bomb = Templates.Load("GamePlay/Bomb_" + Digits(colour))?.Spawn(cell.Piece!);
        if (bomb == null) return;
        bomb.Position = from;
        bomb.LocalScale = new Vector3(0.25f);
        bomb.DoScale(1.5f, 0.5f).SetEase(Ease.Linear).OnComplete(() => bomb.DoScale(1, 0.5f).SetEase(Ease.Linear));
        bomb.Add<WonSpecialFlight>().StartAnimation(from, cell.Piece!.Position, cell, SpecialType.Wrapper, colour, false);
    }

    internal void ReadPlaces(LevelDocument document)
    {
        bigBombRows = document.Ints("BigBombBlockX", bigBombRows);
        bigBombColumns = document.Ints("BigBombBlockY", bigBombColumns);
        bigBombShapes = document.Ints("BigBombShape", bigBombShapes);
        bigBombTargetColumns = document.Texts("BigBombColumn", bigBombTargetColumns, ';');
    }

    internal void FindCells()
    {
        LevelReader.RequireOneEach("BigBombBlockX", bigBombRows, bigBombShapes);
        BigBombFootprints = Footprints.Places("BigBombBlockX", bigBombRows, bigBombColumns, CoverBigBomb);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < BigBombFootprints.Count; i++) Place(Footprints.CellsOf(BigBombFootprints, i), bigBombShapes[i], bigBombTargetColumns[i]);
    }

    private void CoverBigBomb(int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.Square(bigBombShapes[i]), bigBombRows[i], bigBombColumns[i], i, rows, columns);
}
