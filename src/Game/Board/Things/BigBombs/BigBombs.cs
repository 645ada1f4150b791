using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Big bombs lie on two by two or three by three cells, in a ring of five slices. Each hit breaks a slice. The last hit
/// sets the bomb off: it frees its cells and throws small bombs, see <see cref="BigBombBurst"/>.
/// </summary>
public sealed class BigBombs : BoardThing
{
    private BigBombBurst BigBombBurst => field ??= Create<BigBombBurst>();

    /// <summary>
    /// Hits until a bomb goes off: at most one more than the template bigBomb{n}x{n}.tpl has slices. The text
    /// help_big_bomb says "five times", and with more hits the levels with these bombs need more moves.
    /// </summary>
    internal const int FullHealth = 5;

    /// <summary>For a hit by a match or by anything else. The last hit brings more besides.</summary>
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForMatch = 500,
        PointsForBlast = 700,
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        PointsForLastHit = 5000;

    /// <summary>The bomb's figure below the tile of its first cell, and a part of it.</summary>
    internal const string FigureName = "bigBomb",
        Body = "root/Bigbomb";

    internal const string Sounds = "BigBombSounds";

    /// <summary>Bombs that have not gone off yet.</summary>
    private readonly List<BigBomb> bigBombsOnBoard = [];

    /// <summary>Bombs without health. They go off with the next fall.</summary>
    private readonly List<BigBomb> bigBombsToExplode = [];

    /// <summary>
    /// Bombs that have taken their hit in this step: a blast over several cells of a bomb counts once.
    /// </summary>
    [PerStep]
    private readonly List<BigBomb> hitBigBombs = [];

    private readonly OrderTally collectedBigBombs = new();

    public void Add(BigBomb bomb) => bigBombsOnBoard.Add(bomb);

    internal IEnumerable<List<Cell>> CellsOfAll => bigBombsOnBoard.Select(bomb => bomb.Cells);

    internal bool AnyOn(Cell cell) => BombOn(cell) is not null;

    private BigBomb? BombOn(Cell cell)
    {
        foreach (var bomb in bigBombsOnBoard)
            if (bomb.Cells.Contains(cell))
                return bomb;
        return null;
    }

    // ---- Hits ----

    /// <summary>Hits the bomb on a cell, unless it was hit in this step or is about to go off.</summary>
    /// <returns>Whether a bomb is on the cell.</returns>
    internal bool Hit(Cell cell, bool fromMatch)
    {
        if (BombOn(cell) is not { } bomb)
            return false;
        var isFirstHit = !bigBombsToExplode.Contains(bomb) && hitBigBombs.AddOnce(bomb);
        if (isFirstHit)
            ReduceHealth(bomb, fromMatch);
        return true;
    }

    private void ReduceHealth(BigBomb bomb, bool fromMatch)
    {
        var tile = bomb.FirstCell.Tile;
        var healthLeft = (tile.GetNumber(HealthPart) ?? 1) - 1;
        tile.SetNumber(HealthPart, healthLeft);
        AddPoints(fromMatch ? PointsForMatch : PointsForBlast);

        var figure = tile.Find(FigureName);
        if (healthLeft < 1)
        {
            tile.ShowPart(HealthPart, false);
            bigBombsToExplode.Add(bomb);
            AddPoints(PointsForLastHit);
            collectedBigBombs.Count++;
            TriggerAnimation(figure, Body, "Explode");
            return;
        }

        if (figure == null)
            return;
        Shake(figure, 0.4f, 30);
        BreakSlice(figure, healthLeft);
        if (healthLeft == 1)
            LightFuse(figure);
    }

    /// <summary>
    /// The first hit takes "slice4" of the five slices that the bomb wears, the fourth hit takes "slice1".
    /// </summary>
    private void BreakSlice(SceneObject figure, int healthLeft)
    {
        // The sound set has kept the name of an earlier look of these bombs.
        const string sound = "pumpkin_splat_Sound";
        var slice = figure.Find($"root/slice{healthLeft}");
        if (slice == null)
            return;
        if (figure.Find("root/big_bomb_ice") is { } ice)
        {
            var splinters = ice.Copy(ice.Parent, active: true);
            splinters.Position = slice.Position with { Z = slice.Position.Z - 1 };
        }

        PlaySound(GetSound(Sounds, sound));
        slice.SetActive(false);
    }

    /// <summary>Before the last hit, the bomb shows that it is about to go off.</summary>
    private static void LightFuse(SceneObject figure)
    {
        if (figure.Find(Body) is not { } body)
            return;
        if (body.Get<StateAnimator>() is { } animator)
            animator.Enabled = true;
        body.ShowPart("wick/big_bomb_sparks", true);
    }

    // ---- Going off ----

    /// <summary>Bombs without health go off, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        const float timeToBurst = 0.2f,
            untilSmallBombsHaveLanded = SpecialFlight.FlightTime + 0.1f;
        if (bigBombsToExplode.Count == 0)
            yield break;

        var sweets = Grid.GetPlainSweetCells();
        foreach (var bomb in bigBombsToExplode.ToList())
        {
            Board.FreeCells(bomb.Cells, CellCode.VacantPlain);
            PlaySound(GetSound(Sounds, "Bomb_Blast_Sound"));
            yield return Wait.Seconds(timeToBurst);

            bigBombsOnBoard.Remove(bomb);
            bigBombsToExplode.Remove(bomb);
            Board.FreedThings.MarkThingLeft();
            BigBombBurst.Run(bomb, sweets);
        }

        // The board must not move before.
        yield return Wait.Seconds(untilSmallBombsHaveLanded);
    }

    // ---- Their rules, for the board and its levels ----

    /// <summary>Big bombs are no pieces, so the board knows only the order that asks for them.</summary>
    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBomb, "newBigBombObj", board => board.BigBombs.collectedBigBombs)
            {
                FindRocketTargetShapes = board => board.BigBombs.CellsOfAll,
            },
        ],
    };
}
