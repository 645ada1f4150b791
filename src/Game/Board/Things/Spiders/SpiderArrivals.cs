using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets new <see cref="Spiders"/> come down from above on a thread after a move, as the level says.
/// </summary>
public sealed class SpiderArrivals : BoardThing
{
    private int spidersToCome;

    /// <summary>Moves from one of them to the next.</summary>
    private int arrivalInterval = 1;

    /// <summary>
    /// How many moves the board may be without any spider until the next one comes early; 0 if it never does.
    /// </summary>
    private int spiderPatience;

    private int spiderPatienceLeft;

    internal void Read(LevelDocument level)
    {
        if (!level.Has("topSpiderCounter"))
            return;
        spidersToCome = level.GetInt("topSpiderCounter");
        arrivalInterval = level.GetInt("topSpiderInterval", arrivalInterval);
        spiderPatience = level.GetInt("topSpiderAddMove", spiderPatience);
        spiderPatienceLeft = spiderPatience;
    }

    /// <summary>
    /// After a move, a new spider may come down from above. If no cell is free for it, it waits for its next turn.
    /// </summary>
    internal IEnumerator<Wait> TryAddSpider()
    {
        if (spidersToCome <= 0)
            yield break;
        var isDue = MoveIntervals.IsDue(arrivalInterval, MovesMade);
        var comesEarly = !isDue && LosePatience();
        var targets = Board.CreatureJumps.FindTargets();
        if (!(isDue || comesEarly) || targets.Count == 0)
            yield break;

        spidersToCome--;
        var cell = Chance.Pick(targets);
        HintFinder.PauseHints();
        yield return StartRoutine(ComeDownBeside(cell));
        if (HoldsKind(cell, PieceKind.Sweet))
            Board.Creatures.Make(cell.Piece!, Creatures.SpiderBug);
    }

    /// <summary>Counts the move if the board has no spider.</summary>
    /// <returns>Whether there have been enough such moves, and one comes early.</returns>
    private bool LosePatience()
    {
        if (Board.Spiders.SpidersOnBoard.Count > 0 || spiderPatience == 0)
            return false;
        var comesEarly = spiderPatienceLeft == 0;
        spiderPatienceLeft = comesEarly ? spiderPatience : spiderPatienceLeft - 1;
        return comesEarly;
    }

    /// <summary>
    /// A spider lets itself down from above the window, to a place beside a cell, and jumps onto the cell.
    /// </summary>
    private IEnumerator<Wait> ComeDownBeside(Cell target)
    {
        const float aboveWindow = 0.5f,
            timeOnThread = 2,
            almostLanded = SpiderJump.FlightTime - 0.2f,
            timeToLand = 0.27f,
            timeToLaugh = 1;
        var drop = PlaceBeside(target);
        var spider = Templates.Load("Prefabs/GamePlay/SpiderCameFromTop")?.Spawn(LevelController.Instance!.BoardRoot!);
        if (spider == null)
            yield break;
        var sounds = SpiderSounds.Instance;
        spider.Position = new Vector3(drop.X, Stage.Current.View.Top + aboveWindow, target.Tile.Position.Z - 2);
        spider.DoMoveY(drop.Y, timeOnThread).SetEase(Ease.Linear);
        if (sounds != null)
            PlaySound(sounds.SpiderEntryOnThread);
        yield return Wait.Seconds(timeOnThread);

        var figure = spider.Require<SpiderOnThread>();
        figure.LeaveThread();
        yield return Wait.Seconds(SpiderBehaviour.CrouchTime);

        if (sounds != null)
            PlaySound(sounds.SpiderLeap);
        Spiders.ShowJump(spider, target, depth: target.Tile.Position.Z - 1);
        yield return Wait.Seconds(almostLanded);

        figure.Land();
        yield return Wait.Seconds(timeToLand);

        if (sounds != null)
            PlaySound(sounds.SpiderBoardHit);
        SpawnEffectOver(target, "spider_web_line", 0.2f);
        // It laughs before the spider of the board takes its place.
        yield return Wait.Seconds(timeToLaugh);
        Destroy(spider);
    }

    /// <summary>A cell two steps away, in another column.</summary>
    private Vector3 PlaceBeside(Cell target)
    {
        var near = Grid.NeighboursOf(target).ToList();
        List<Cell> ring =
        [
            .. near.SelectMany(cell => cell.Neighbours)
                .Where(cell => cell != target && cell.Column != target.Column && !near.Contains(cell)),
        ];
        return ring.Count > 0 ? Chance.Pick(ring).Tile.Position : Board.BoardCentre;
    }
}
