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
            new(OrderId.BigBomb, "newBigBombObj", board => ref board.BigBombs.bigBombCount, board => ref board.BigBombs.bigBombText)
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

    /// <summary>
    /// Texts beside the figure: how many small bombs this one throws, and into which columns, as the level writes them.
    /// </summary>
    private const string SmallBombs = "smallBombs",
        Columns = "columns";

    private const int SmallBombsOfSmall = 2,
        SmallBombsOfLarge = 3;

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

    private int bigBombCount;
    private TextView? bigBombText;

    /// <param name="shape"><see cref="SmallShape"/>, or 2 for a bomb that is three cells wide.</param>
    /// <param name="columns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    internal void Place(List<Cell> cells, int shape, string columns)
    {
        BigBombCells.Add([.. cells]);
        LoadSoundSet("BigBombSounds");
        var first = cells[0].Tile;
        SpawnLargeThing(shape == SmallShape ? "bigBomb2x2" : "bigBomb3x3", Look, cells[0], CellShapes.Square(shape));
        Remember(first, Health, FullHealth);
        Remember(first, SmallBombs, shape == SmallShape ? SmallBombsOfSmall : SmallBombsOfLarge);
        Remember(first, Columns, columns);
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
            bigBombCount++;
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
            Burst(first.Tile, targets);
        }

        // The board must not move before the small bombs have landed.
        yield return Wait.Seconds(1.1f);
    }

    /// <param name="targets">Plain sweets. This bomb takes those that it hits off the list, so that no other bomb
    /// throws there.</param>
    private void Burst(SceneObject first, List<Cell> targets)
    {
        var columns = first.TextOf(Columns) is { } text ? text.Text : FromTop.AnyColumn;
        var smallBombs = first.CountOf(SmallBombs) ?? SmallBombsOfSmall;
        var chosen = InOrderOfChoice(targets, columns).Take(smallBombs).ToList();
        targets.RemoveAll(chosen.Contains);
        foreach (var name in (string[])[Health, SmallBombs, Columns])
            Destroy(first.Find(name));
        if (first.Find(Look) is not { } bomb)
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

    /// <summary>Shuffles the cells. Those in the bomb's own columns come first.</summary>
    private static IEnumerable<Cell> InOrderOfChoice(List<Cell> targets, string columns)
    {
        const int anyColumn = -1;
        Chance.Shuffle(targets);
        var wanted = columns
            .Split([',', '/'], StringSplitOptions.RemoveEmptyEntries)
            .Select(column => column.ToIntOrDefault(anyColumn))
            .ToHashSet();
        return wanted.Contains(anyColumn) ? targets : targets.OrderByDescending(cell => wanted.Contains(cell.Column));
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

    /// <summary>
    /// What the level says of each bomb: its upper left cell, its shape, and the columns into which it throws.
    /// </summary>
    private List<int> bigBombRows = [],
        bigBombColumns = [],
        bigBombShapes = [];

    private List<string> bigBombTargetColumns = [];

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigBombFootprints { get; private set; } = new();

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
        BigBombFootprints = Footprints.Find("BigBombBlockX", bigBombRows, bigBombColumns, bomb =>
            CellShapes.Square(bigBombShapes[bomb])
        );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < BigBombFootprints.Count; i++)
            Place(Footprints.CellsOf(BigBombFootprints, i), bigBombShapes[i], bigBombTargetColumns[i]);
    }
}
