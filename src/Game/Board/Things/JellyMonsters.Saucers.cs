using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Saucers stand where monsters leave the board: below a column for those that walk down, above it for those that fly
/// up. A saucer lights up when a monster reaches its cell. If the monster is still there after the next move, it flies
/// off with the saucer, and the level is lost.
/// </summary>
public sealed partial class JellyMonsters
{
    /// <summary>The saucer below the tile of its cell. Templates and sounds call saucers "rockets".</summary>
    private const string Saucer = "robotSaucer";

    /// <summary>Cells at the edge where monsters leave the board.</summary>
    private readonly List<Cell> topSaucerCells = [],
        bottomSaucerCells = [];

    /// <summary>Places saucers where monsters leave, if the level has monsters at all.</summary>
    internal void PlaceSaucers(LevelDocument document, LevelContents contents)
    {
        if (contents.CountThings(LevelId.JellyMonsters) + comingFromAbove.Count + comingFromBelow.Count == 0)
            return;
        bottomSaucerCells.AddRange(FindExits(document.Texts("movingObjBottomExitCol", []), atTop: false));
        foreach (var cell in bottomSaucerCells)
            AddPart(cell.Tile, "Prefabs/GamePlay/rocket_animation_bottom", Saucer, new Vector3(0, -0.45f, -2.5f));

        topSaucerCells.AddRange(FindExits(document.Texts("movingObjTopExitCol", []), atTop: true));
        foreach (var cell in topSaucerCells)
            AddPart(cell.Tile, "Prefabs/GamePlay/rocket_animation_top", Saucer, new Vector3(0, 0.5f, -2.5f));
        StartRoutine(WatchSaucers());
    }

    /// <summary>The last cells of columns, but not where a teleport takes the monsters on.</summary>
    private IEnumerable<Cell> FindExits(List<string> columns, bool atTop) =>
        Enumerable
            .Range(0, Grid.ColumnCount)
            .Where(column => columns.Contains(Digits(column)))
            .Select(column => Grid.EndCell(column, atTop))
            .OfType<Cell>()
            .Where(cell => !Board.Teleports.IsEnd(cell, isExit: atTop));

    /// <summary>Whether there is a saucer on this cell, or up to two steps on.</summary>
    private bool IsNearSaucer(Cell cell, bool goesDown)
    {
        const int farthest = 2;
        for (var step = 0; step <= farthest; step++)
        {
            var row = cell.Row + (goesDown ? step : -step);
            if (Grid.CellAt(row, cell.Column) is { } ahead && ahead.Tile.Find(Saucer) != null)
                return true;
        }

        return false;
    }

    private void StartSaucer(SceneObject saucer)
    {
        LightSaucer(saucer, isLit: true);
        StartClip(BoardClips.Instance.JellyMonsterRocketLights, 0.1f);
        StartClip(BoardClips.Instance.JellyMonsterRocketStart, 0.15f);
    }

    /// <summary>
    /// A monster that has waited before its saucer since the last move flies off, and the level is lost.
    /// </summary>
    internal IEnumerator<Wait> LetOneEscape()
    {
        if (FindEscaping() is not { } cell)
            yield break;
        yield return StartRoutine(FlyOff(cell));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
        Board.Outcome.Lose("txt_lostMonster");
        LevelScreen.Instance!.HideSettingsPanel();
        LevelScreen.Instance!.HidePowerPanel();
    }

    private Cell? FindEscaping()
    {
        if (!AnyOnBoard)
            return null;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cells = Grid.Column(column).Where(cell => !IsHole(cell)).ToList();
            if (cells.Count == 0)
                continue;
            if (IsEscaping(cells[^1], goesDown: true))
                return cells[^1];
            if (IsEscaping(cells[0], goesDown: false))
                return cells[0];
        }

        return null;
    }

    private static bool HoldsOneOf(List<SceneObject> monsters, Cell cell) =>
        HoldsKind(cell, PieceKind.JellyMonster) && monsters.Contains(cell.Piece!);

    private bool IsEscaping(Cell cell, bool goesDown) =>
        HoldsOneOf(goesDown ? monstersGoingDown : monstersGoingUp, cell)
        && cell.Tile.Find(Saucer) != null
        && Board.Teleports.TeleportFrom(cell, goesDown) is null;

    /// <summary>
    /// The monster gets into the saucer, which shows itself in the middle of the board and leaves. All others laugh.
    /// </summary>
    private IEnumerator<Wait> FlyOff(Cell cell)
    {
        var monster = cell.Piece!;
        var saucer = cell.Tile.Require(Saucer);
        var goesDown = IsGoingDown(monster);
        GetIn(monster, saucer);
        var flyingSaucer = LaunchFrom(saucer);
        var hull = flyingSaucer.Require("rocket");
        var passenger = hull.Require(LookOf(monster, goesDown));
        yield return Wait.Seconds(TimeToGetIn);

        Forget(monster);
        ClearCell(cell, monster);
        saucer.LocalScale = new Vector3(0, 0, 1);
        yield return Wait.Seconds(0.1f);

        passenger.SetActive(true);
        yield return Wait.Seconds(0.7f);
        hull.Require<StateAnimator>().Enabled = true;
        yield return Wait.Seconds(0.1f);

        Trigger(passenger, BodyOf(goesDown), "longLaugh");
        LetOthersLaugh();
        StartClip(BoardClips.Instance.JellyMonsterRocketReverse, 0.8f);
        StartClip(BoardClips.Instance.JellyMonsterRocketOut, 0.8f);
        yield return Wait.Seconds(1.5f);
        StartRoutine(RemoveLater(flyingSaucer));
    }

    /// <summary>Seconds that a monster takes to get into its saucer.</summary>
    private const float TimeToGetIn = 0.1f;

    private void GetIn(SceneObject monster, SceneObject saucer)
    {
        // Shown anew, the effect starts again.
        saucer.ShowPart("jelly_monster_in", false);
        saucer.ShowPart("jelly_monster_in", true);
        LightSaucer(saucer, isLit: false);
        monster.DoMoveY(saucer.Position.Y, TimeToGetIn);
        StartClip(BoardClips.Instance.JellyMonsterIntoRocket);
    }

    /// <summary>The monsters that are still on the board laugh at the player.</summary>
    private void LetOthersLaugh()
    {
        foreach (var other in monstersGoingDown.Concat(monstersGoingUp))
            TriggerMonster(other, "longLaugh");
        if (!AnyOnBoard)
            return;
        StartClip(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
        StartClip(BoardClips.Instance.JellyMonsterLaugh, 1);
    }

    /// <summary>The saucer that is seen to fly is another object, which grows on its way to the middle.</summary>
    private SceneObject LaunchFrom(SceneObject saucer)
    {
        const float depth = -11,
            delay = 0.5f,
            time = 0.75f;
        var flying = Templates.Load("Prefabs/GamePlay/jelly_monster_go")!.Spawn(Object);
        flying.LocalScale = new Vector3(0.5f, 0.5f, 1);
        flying.Position = saucer.Position with { Z = depth };
        flying.DoMove(PlayCentre with { Z = depth }, time).SetDelay(delay).SetEase(Ease.InOutSine);
        flying.DoScale(1, time).SetDelay(delay).SetEase(Ease.Linear);
        return flying;
    }

    private IEnumerator<Wait> RemoveLater(SceneObject flyingSaucer)
    {
        yield return Wait.Seconds(1);
        Destroy(flyingSaucer);
    }

    /// <summary>A lit saucer takes off after the next move.</summary>
    private static void LightSaucer(SceneObject saucer, bool isLit)
    {
        foreach (var part in (string[])["blueLight", "rocket_sparks", "rocket_sparkle-top"])
            saucer.ShowPart(part, isLit);

        var hull = saucer.Find("rocket-small");
        var animator = hull == null ? null : hull.Get<StateAnimator>();
        if (animator != null)
            animator.Enabled = isLit;
    }

    /// <summary>
    /// As long as the level lasts, monsters before a saucer laugh every five seconds, and saucers that nobody waits for
    /// go dark.
    /// </summary>
    private IEnumerator<Wait> WatchSaucers()
    {
        while (true)
        {
            var waitingBelow = bottomSaucerCells.FindAll(cell => HoldsOneOf(monstersGoingDown, cell));
            var waitingAbove = topSaucerCells.FindAll(cell => HoldsOneOf(monstersGoingUp, cell));
            DarkenSaucers(bottomSaucerCells.Except(waitingBelow));
            DarkenSaucers(topSaucerCells.Except(waitingAbove));
            LetLaugh([.. waitingBelow.Concat(waitingAbove).Select(cell => cell.Piece!)]);
            yield return Wait.Seconds(5);
        }
    }

    private void LetLaugh(List<SceneObject> monsters)
    {
        foreach (var monster in monsters)
            TriggerMonster(monster, "laugh");
        if (monsters.Count > 0)
            StartClip(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
    }

    private static void DarkenSaucers(IEnumerable<Cell> cells)
    {
        foreach (var cell in cells)
            if (cell.Tile.Find(Saucer) is { } saucer)
                LightSaucer(saucer, isLit: false);
    }
}
