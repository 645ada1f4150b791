using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Big bombs lie in ice on two by two or three by three cells. Each hit breaks a layer of the ice. The last one sets
/// the bomb off: it frees its cells and throws small bombs, which turn the sweets that they hit into wrapped ones.
/// </summary>
public sealed class BigBombs : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBomb, "newBigBombObj", board => board.BigBombs.collectedBigBombs)
            {
                RocketsSeekShapes = board => board.BigBombs.BigBombCells,
            },
        ],
    };

    private const int FullHealth = 5;

    /// <summary>Shape of a bomb that is two cells wide. A wide one has the shape 2.</summary>
    private const int SmallShape = 1;

    /// <summary>The bomb's figure, and parts of it, below the tile of its first cell.</summary>
    private const string Look = "bigBomb",
        Body = "root/Bigbomb";

    /// <summary>What a bomb throws when it goes off.</summary>
    /// <param name="TargetColumns">Where they fall, if there are sweets. Empty for anywhere.</param>
    private sealed record SmallBombs(int Count, HashSet<int> TargetColumns);

    private static readonly SmallBombs UsualSmallBombs = new(SmallBombsOfSmall, []);

    private const int SmallBombsOfSmall = 2,
        SmallBombsOfLarge = 3;

    /// <summary>By the first cell of the bomb.</summary>
    private readonly Dictionary<Cell, SmallBombs> smallBombs = [];

    /// <summary>
    /// The cells of each bomb, the upper left one first. The list of a bomb that has gone off is empty.
    /// </summary>
    public readonly List<List<Cell>> BigBombCells = [];

    /// <summary>
    /// Bombs without health, by their place in <see cref="BigBombCells"/>. They go off with the next fall.
    /// </summary>
    private readonly List<int> bigBombsToExplode = [];

    /// <summary>
    /// Bombs that have taken their hit in this step, by the same place: a blast over several of its cells counts once.
    /// </summary>
    [PerStep]
    private readonly List<int> hitBigBombs = [];

    private readonly OrderTally collectedBigBombs = new();

    /// <param name="shape"><see cref="SmallShape"/>, or 2 for a bomb that is three cells wide.</param>
    /// <param name="columns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    internal void Place(List<Cell> cells, int shape, string columns)
    {
        BigBombCells.Add([.. cells]);
        LoadSoundSet("BigBombSounds");
        var first = cells[0].Tile;
        SpawnLargeThing(shape == SmallShape ? "bigBomb2x2" : "bigBomb3x3", Look, cells[0], CellShapes.Square(shape));
        Remember(first, Health, FullHealth);
        var count = shape == SmallShape ? SmallBombsOfSmall : SmallBombsOfLarge;
        smallBombs[cells[0]] = new SmallBombs(count, ParseColumns(columns));
    }

    private static HashSet<int> ParseColumns(string text)
    {
        const int anyColumn = -1;
        var columns = text.Split([',', '/'], StringSplitOptions.RemoveEmptyEntries)
            .Select(column => column.ToIntOrDefault(anyColumn))
            .ToHashSet();
        return columns.Contains(anyColumn) ? [] : columns;
    }

    internal bool AreOn(Cell cell) => Holds(BigBombCells, cell);

    internal bool Hit(Cell cell, bool fromMatch) =>
        HitOnce(BigBombCells, cell, hitBigBombs, bigBombsToExplode, bomb => Hit(bomb, fromMatch));

    private void Hit(int group, bool fromMatch)
    {
        var first = BigBombCells[group][0].Tile;
        var healthLeft = (first.CountOf(Health) ?? 1) - 1;
        var bomb = first.Find(Look);
        AddPoints(fromMatch ? 500 : 700);
        SetHealth(first, healthLeft, group, bigBombsToExplode);
        if (healthLeft < 1)
        {
            AddPoints(5000);
            collectedBigBombs.Count++;
            Trigger(bomb, Body, "Explode");
            return;
        }

        if (bomb == null)
            return;
        Shake(bomb, 0.4f, 30);
        BreakIce(bomb, healthLeft);
        if (healthLeft == 1)
            LightFuse(bomb);
    }

    /// <summary>
    /// The first hit takes "slice4" of the five slices that the bomb wears, the fourth hit takes "slice1".
    /// </summary>
    private void BreakIce(SceneObject bomb, int healthLeft)
    {
        var slice = bomb.Find($"root/slice{healthLeft}");
        if (slice == null)
            return;
        if (bomb.Find("root/big_bomb_ice") is { } ice)
        {
            var splinters = ice.Copy(ice.Parent, active: true);
            splinters.Position = slice.Position with { Z = slice.Position.Z - 1 };
        }

        StartClip(GetSound("BigBombSounds", "pumpkin_splat_Sound"));
        slice.SetActive(false);
    }

    /// <summary>Before the last hit, the bomb shows that it is about to go off.</summary>
    private static void LightFuse(SceneObject bomb)
    {
        if (bomb.Find(Body) is not { } body)
            return;
        if (body.Get<StateAnimator>() is { } animator)
            animator.Enabled = true;
        body.ShowPart("wick/big_bomb_sparks", true);
    }

    /// <summary>Bombs without health go off, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (!bigBombsToExplode.Exists(i => BigBombCells[i].Count > 0))
            yield break;
        var targets = Grid.GetPlainSweetCells();
        foreach (var i in bigBombsToExplode.ToList())
        {
            if (BigBombCells[i] is not [var first, ..] cells)
                continue;
            FreeCells(cells, CellCode.VacantPlain);
            StartClip(GetSound("BigBombSounds", "Bomb_Blast_Sound"));
            yield return Wait.Seconds(0.2f);
            cells.Clear();
            NoteCleared();
            Burst(first, targets);
        }

        // The board must not move before the small bombs have landed.
        yield return Wait.Seconds(1.1f);
    }

    /// <param name="targets">Plain sweets. This bomb takes those that it hits off the list, so that no other bomb
    /// throws there.</param>
    private void Burst(Cell first, List<Cell> targets)
    {
        var thrown = smallBombs.GetValueOrDefault(first, UsualSmallBombs);
        Chance.Shuffle(targets);
        var inOrderOfChoice = targets.OrderByDescending(cell => thrown.TargetColumns.Contains(cell.Column));
        var chosen = inOrderOfChoice.Take(thrown.Count).ToList();
        targets.RemoveAll(chosen.Contains);

        Destroy(first.Tile.Find(Health));
        if (first.Tile.Find(Look) is not { } bomb)
            return;

        var place = bomb.Require(Body).Position - new Vector3(0, 0, 5);
        ShowBlast(bomb, place);
        Destroy(bomb);
        foreach (var cell in chosen)
            Throw(place, cell);
    }

    private void ShowBlast(SceneObject bomb, Vector3 place)
    {
        var blast = bomb.Require("root/big_bomb_blast").Copy(Object, active: true);
        blast.Position = place;
        Destroy(blast, 2);
        StartClip(GetSound("BigBombSounds", "Pumpkin_Dish_Break"));
    }

    /// <summary>A small bomb of any colour flies to a cell, whose sweet becomes a wrapped one as it lands.</summary>
    private static void Throw(Vector3 from, Cell cell)
    {
        var colour = Chance.Pick(Board.Instance!.ColourBag.Colours);
        var bomb = Templates.Load("GamePlay/Bomb_" + Digits(colour))?.Spawn(cell.Piece!);
        if (bomb == null)
            return;
        bomb.Position = from;
        bomb.LocalScale = new Vector3(0.25f);
        bomb.DoScale(1.5f, 0.5f).SetEase(Ease.Linear).OnComplete(() => bomb.DoScale(1, 0.5f).SetEase(Ease.Linear));
        bomb.Add<WonSpecialFlight>().StartAnimation(from, cell.Piece!.Position, cell, SpecialType.Wrapper, colour);
    }

    // ---- From the level ----

    /// <summary>What the level says of a bomb besides its place.</summary>
    /// <param name="Shape">1 for two cells wide, 2 for three.</param>
    /// <param name="TargetColumns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    private sealed record BigBombOfLevel(int Shape, string TargetColumns);

    /// <summary>In the order of their footprints.</summary>
    private List<BigBombOfLevel> bigBombsOfLevel = [];

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigBombFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        var rows = document.Ints("BigBombBlockX", []);
        var columns = document.Ints("BigBombBlockY", []);
        var shapes = document.Ints("BigBombShape", []);
        LevelReader.RequireOneEach("BigBombBlockX", rows, shapes);
        BigBombFootprints = Footprints.Find("BigBombBlockX", rows, columns, bomb => CellShapes.Square(shapes[bomb]));

        var targetColumns = document.Texts("BigBombColumn", [], between: ';');
        LevelReader.RequireOneEach("BigBombBlockX", rows, targetColumns);
        bigBombsOfLevel = [.. shapes.Zip(targetColumns, (shape, targets) => new BigBombOfLevel(shape, targets))];
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < BigBombFootprints.Count; i++)
        {
            var bomb = bigBombsOfLevel[i];
            Place(Footprints.CellsOf(BigBombFootprints, i), bomb.Shape, bomb.TargetColumns);
        }
    }
}
