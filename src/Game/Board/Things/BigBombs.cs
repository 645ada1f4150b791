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
    /// <summary>They are no pieces, so the board knows only the order that asks for them.</summary>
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

    /// <summary>Hits until a bomb goes off.</summary>
    private const int FullHealth = 5;

    /// <summary>For a hit by a match or by anything else. The last hit brings more besides.</summary>
    private const int PointsForMatch = 500,
        PointsForBlast = 700,
        PointsForLastHit = 5000;

    /// <summary>How levels write the size of a bomb that is two cells wide. One with three has the shape 2.</summary>
    private const int SmallShape = 1;

    /// <summary>The bomb's figure, and parts of it, below the tile of its first cell.</summary>
    private const string Look = "bigBomb",
        Body = "root/Bigbomb";

    /// <summary>Sounds of the set "BigBombSounds". Some are named after pumpkins, but belong to these bombs.</summary>
    private const string IceBreaks = "pumpkin_splat_Sound",
        BombGoesOff = "Bomb_Blast_Sound",
        BombBursts = "Pumpkin_Dish_Break";

    // ---- From the level ----

    /// <summary>What the level says of a bomb besides its place.</summary>
    /// <param name="Shape"><see cref="SmallShape"/>, or 2 for a bomb that is three cells wide.</param>
    /// <param name="TargetColumns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    private sealed record BigBombOfLevel(int Shape, string TargetColumns);

    /// <summary>In the order of <see cref="BigBombFootprints"/>.</summary>
    private List<BigBombOfLevel> bigBombsOfLevel = [];

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigBombFootprints { get; private set; } = new();

    // ---- On the board ----

    /// <summary>What a bomb throws when it goes off.</summary>
    /// <param name="TargetColumns">Where they fall, if there are sweets. Empty for anywhere.</param>
    private sealed record SmallBombs(int Count, HashSet<int> TargetColumns);

    /// <summary>How many small bombs a bomb throws that is two cells wide, or three.</summary>
    private const int SmallBombsOfSmall = 2,
        SmallBombsOfLarge = 3;

    /// <summary>For a bomb that has no entry in <see cref="smallBombs"/>.</summary>
    private static readonly SmallBombs UsualSmallBombs = new(SmallBombsOfSmall, []);

    /// <summary>By the first cell of the bomb.</summary>
    private readonly Dictionary<Cell, SmallBombs> smallBombs = [];

    /// <summary>
    /// The cells of each bomb that has not gone off yet. The upper left one comes first, and its tile carries the
    /// figure and the health of the bomb.
    /// </summary>
    public readonly List<List<Cell>> BigBombCells = [];

    /// <summary>Bombs without health, by their cells. They go off with the next fall.</summary>
    private readonly List<List<Cell>> bigBombsToExplode = [];

    /// <summary>
    /// Bombs that have taken their hit in this step, by their cells: a blast over several cells of a bomb counts once.
    /// </summary>
    [PerStep]
    private readonly List<List<Cell>> hitBigBombs = [];

    private readonly OrderTally collectedBigBombs = new();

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
        // A level may write more shapes than bombs. Those have no footprint.
        for (var i = 0; i < BigBombFootprints.Count; i++)
        {
            var bomb = bigBombsOfLevel[i];
            Place(Footprints.CellsOf(BigBombFootprints, i), bomb.Shape, bomb.TargetColumns);
        }
    }

    /// <param name="shape"><see cref="SmallShape"/>, or 2 for a bomb that is three cells wide.</param>
    /// <param name="columns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    internal void Place(List<Cell> cells, int shape, string columns)
    {
        BigBombCells.Add([.. cells]);
        LoadSoundSet("BigBombSounds");

        var first = cells[0];
        var isSmall = shape == SmallShape;
        SpawnLargeThing(isSmall ? "bigBomb2x2" : "bigBomb3x3", Look, first, CellShapes.Square(shape));
        Remember(first.Tile, Health, FullHealth);
        smallBombs[first] = new SmallBombs(isSmall ? SmallBombsOfSmall : SmallBombsOfLarge, ParseColumns(columns));
    }

    /// <returns>None for anywhere.</returns>
    private static HashSet<int> ParseColumns(string text)
    {
        const int anyColumn = -1;
        var columns = text.Split([',', '/'], StringSplitOptions.RemoveEmptyEntries)
            .Select(column => column.ToIntOrDefault(anyColumn))
            .ToHashSet();
        return columns.Contains(anyColumn) ? [] : columns;
    }

    internal bool AreOn(Cell cell) => Holds(BigBombCells, cell);

    /// <summary>Hits the bomb on a cell, unless it was hit in this step or is about to go off.</summary>
    /// <returns>Whether a bomb is on the cell.</returns>
    internal bool Hit(Cell cell, bool fromMatch)
    {
        if (BigBombCells.Find(cells => cells.Contains(cell)) is not { } bombCells)
            return false;
        var isFirstHit = !bigBombsToExplode.Contains(bombCells) && hitBigBombs.AddOnce(bombCells);
        if (isFirstHit)
            TakeHealth(bombCells, fromMatch);
        return true;
    }

    private void TakeHealth(List<Cell> bombCells, bool fromMatch)
    {
        var first = bombCells[0].Tile;
        var healthLeft = (first.CountOf(Health) ?? 1) - 1;
        first.SetCount(Health, healthLeft);
        AddPoints(fromMatch ? PointsForMatch : PointsForBlast);

        var bomb = first.Find(Look);
        if (healthLeft < 1)
        {
            first.ShowPart(Health, false);
            bigBombsToExplode.Add(bombCells);
            AddPoints(PointsForLastHit);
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

        StartClip(GetSound("BigBombSounds", IceBreaks));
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
        if (bigBombsToExplode.Count == 0)
            yield break;

        var targets = Grid.GetPlainSweetCells();
        foreach (var bombCells in bigBombsToExplode.ToList())
        {
            FreeCells(bombCells, CellCode.VacantPlain);
            StartClip(GetSound("BigBombSounds", BombGoesOff));
            yield return Wait.Seconds(0.2f);

            BigBombCells.Remove(bombCells);
            bigBombsToExplode.Remove(bombCells);
            NoteCleared();
            Burst(bombCells[0], targets);
        }

        // The board must not move before the small bombs have landed.
        yield return Wait.Seconds(1.1f);
    }

    /// <summary>The figure of a bomb bursts, and small bombs fly from it.</summary>
    /// <param name="targets">Plain sweets. This bomb takes those that it hits off the list, so that no other bomb
    /// throws there.</param>
    private void Burst(Cell first, List<Cell> targets)
    {
        var thrown = smallBombs.GetValueOrDefault(first, UsualSmallBombs);
        Chance.Shuffle(targets);
        var targetColumnsFirst = targets.OrderByDescending(cell => thrown.TargetColumns.Contains(cell.Column));
        var chosen = targetColumnsFirst.Take(thrown.Count).ToList();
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
        StartClip(GetSound("BigBombSounds", BombBursts));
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
}
