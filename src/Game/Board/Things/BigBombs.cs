using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Big bombs throw smaller ones into their columns.</summary>
public sealed class BigBombs : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBomb, "newBigBombObj", board => ref board.BigBombs.bigBombCounter, board => ref board.BigBombs.BigBombTxt)
            {
                RocketsSeekShapes = board => board.BigBombs.bigBombBlocksList,
            },
        ],
    };

    private const int FullHealth = 5;
    private const string Columns = "columns";

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<BlockManager>> bigBombBlocks = [], bigBombBlocksList = [];

    /// <summary>By their place in these lists: those that go off with the next fall, and those that have taken their hit.</summary>
    private readonly List<int> completedBigBomb = [];

    [PerStep]
    private readonly List<int> doneBigBomb = [];

    [PerMove]
    private int BibBombBlastCount;

    public int bigBombCounter;
    private TextView? BigBombTxt;

    private List<int> bigBombX = [], bigBombY = [], bigBombShape = [];
    private List<string> bigBombColumn = [];

    internal Footprints bigBombCells = new(0);

    /// <param name="shape">1 is two cells wide, 2 three.</param>
    /// <param name="columns">Where its small bombs fall, joined by commas.</param>
    internal void Place(List<BlockManager> cells, int shape, string columns)
    {
        bigBombBlocks.Add([.. cells]);
        bigBombBlocksList.Add([.. cells]);
        LoadSoundPrefeb("BigBombSounds");
        var first = cells[0]._Block;
        SpawnLargeObject(shape == 1 ? "bigBomb2x2" : "bigBomb3x3", "bigBomb", cells[0], CellShapes.Square(shape));
        Remember(first, Health, FullHealth).Object.Tag = shape == 1 ? "2" : "3";
        Remember(first, Columns, columns);
    }

    internal bool AreOn(BlockManager cell) => Holds(bigBombBlocks, cell);

    internal bool isBigBombBlock(BlockManager b) => GroupOf(bigBombBlocksList, b) >= 0;

    internal bool Hit(BlockManager cell, bool fromMatch) => HitOnce(bigBombBlocksList, cell, doneBigBomb, completedBigBomb, bomb => Hit(bomb, fromMatch));

    private void Hit(int group, bool fromMatch)
    {
        var cell = bigBombBlocksList[group][0];
        var first = cell._Block;
        var left = (first.CountOf(Health) ?? 1) - 1;
        var bomb = first.Find("bigBomb");
        AddPoints(fromMatch ? 500 : 700, cell);
        SetHealth(first, left, group, completedBigBomb);
        if (left < 1)
        {
            AddPoints(5000, cell);
            bigBombCounter++;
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

        StartClip(getSound("BigBombSounds", "pumpkin_splat_Sound"));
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
        if (!completedBigBomb.Exists(i => bigBombBlocksList[i].Count > 0)) yield break;
        var targets = Grid.GetNormalBlocks();
        foreach (var i in completedBigBomb.ToList())
        {
            if (bigBombBlocksList[i] is not [var first, ..] cells) continue;
            FreeCells(cells, CellCode.VacantPlain);
            StartClip(getSound("BigBombSounds", "Bomb_Blast_Sound"));
            yield return Wait.Seconds(0.2f);
            bigBombBlocks[i].Clear();
            cells.Clear();
            NoteCleared();
            Burst(first._Block, targets);
        }

        // The board must not move before they have landed.
        yield return Wait.Seconds(1.1f);
    }

    private void Burst(SceneObject first, List<BlockManager> targets)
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
        StartClip(getSound("BigBombSounds", "Pumpkin_Dish_Break"));
        Destroy(bomb);
        BibBombBlastCount++;
        foreach (var cell in chosen) Throw(place, cell);
    }

    /// <summary>First those in its columns, then the others, unless it may throw anywhere.</summary>
    private static IEnumerable<BlockManager> Targets(List<BlockManager> targets, string columns)
    {
        Chance.Shuffle(targets);
        var wanted = columns.Split([',', '/'], StringSplitOptions.RemoveEmptyEntries).Select(column => column.TryParseInt(-1)).ToHashSet();
        return wanted.Contains(-1) ? targets : targets.OrderByDescending(cell => wanted.Contains(cell._ColumnID));
    }

    private static void Throw(Vector3 from, BlockManager cell)
    {
        var colour = Chance.Pick(GamePlay.instance!.ColourBag.ColorComb);
        var bomb = Templates.Load("GamePlay/Bomb_" + Digits(colour))?.Spawn(cell._Candy!);
        if (bomb == null) return;
        bomb.Position = from;
        bomb.LocalScale = new Vector3(0.25f);
        bomb.DoScale(1.5f, 0.5f).SetEase(Ease.Linear).OnComplete(() => bomb.DoScale(1, 0.5f).SetEase(Ease.Linear));
        bomb.Add<SlerpTrophyTrail>().startAnimation(from, cell._Candy!.Position, cell, PowerType.Wrapper, colour, false);
    }

    internal void ReadPlaces(LevelDocument document)
    {
        bigBombX = document.Ints("BigBombBlockX", bigBombX);
        bigBombY = document.Ints("BigBombBlockY", bigBombY);
        bigBombShape = document.Ints("BigBombShape", bigBombShape);
        bigBombColumn = document.Texts("BigBombColumn", bigBombColumn, ';');
    }

    internal void FindCells()
    {
        LevelReader.RequireOneEach("BigBombBlockX", bigBombX, bigBombShape);
        bigBombCells = Footprints.Places("BigBombBlockX", bigBombX, bigBombY, CustomBigBomb);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < bigBombCells.Count; i++) Place(Footprints.CellsOf(bigBombCells, i), bigBombShape[i], bigBombColumn[i]);
    }

    private void CustomBigBomb(int i, List<List<int>> rows, List<List<int>> cols) =>
        CellShapes.Cover(CellShapes.Square(bigBombShape[i]), bigBombX[i], bigBombY[i], i, rows, cols);
}
