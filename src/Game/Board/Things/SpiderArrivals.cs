using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets new <see cref="Spiders"/> come down from above on a thread after a move, as the level says.
/// </summary>
public sealed class SpiderArrivals : ThingOnBoard
{
    /// <summary>How many spiders still come.</summary>
    private int topSpidersLeft;

    /// <summary>Moves from one to the next.</summary>
    private int topSpiderInterval = 1;

    /// <summary>How many moves without any spider on the board it takes until one comes early; 0 for never.</summary>
    private int topSpiderDelay;

    /// <summary>How many of these moves are left.</summary>
    private int topSpiderDelayLeft;

    internal void Read(LevelDocument level)
    {
        if (!level.Has("topSpiderCounter"))
            return;
        topSpidersLeft = level.Int("topSpiderCounter");
        topSpiderInterval = level.Int("topSpiderInterval", topSpiderInterval);
        topSpiderDelay = level.Int("topSpiderAddMove", topSpiderDelay);
        topSpiderDelayLeft = topSpiderDelay;
    }

    /// <summary>After a move, a new spider may come down from above.</summary>
    internal IEnumerator<Wait> LetIn()
    {
        if (topSpidersLeft <= 0)
            yield break;
        // If one is due anyway, the move is not counted as one without spiders.
        var isDue = MoveIntervals.IsDue(topSpiderInterval, MovesMade) || CountMoveWithoutSpider();
        var targets = Board.CreatureJumps.Targets();
        if (!isDue || targets.Count == 0)
            yield break;
        topSpidersLeft--;
        var cell = Chance.Pick(targets);
        HintFinder.PauseHints();
        yield return StartRoutine(ComeDownBeside(cell));
        if (HoldsKind(cell, PieceKind.Sweet))
            Board.Creatures.Make(cell.Piece!, Creatures.SpiderBug);
    }

    /// <summary>Counts a move without any spider on the board.</summary>
    /// <returns>Whether one comes early, as there have been enough of them.</returns>
    private bool CountMoveWithoutSpider()
    {
        if (Board.Spiders.SpidersOnBoard.Count > 0 || topSpiderDelay == 0)
            return false;
        var isDue = topSpiderDelayLeft == 0;
        topSpiderDelayLeft = isDue ? topSpiderDelay : topSpiderDelayLeft - 1;
        return isDue;
    }

    /// <summary>A spider lets itself down beside a cell and jumps onto it.</summary>
    private IEnumerator<Wait> ComeDownBeside(Cell ownCell)
    {
        const float timeOnThread = 2,
            timeToCrouch = 0.37f,
            timeOfJump = 0.8f,
            timeToLand = 0.27f;
        var drop = PlaceBeside(ownCell);
        var spider = Templates.Load("Prefabs/GamePlay/SpiderCameFromTop")?.Spawn(LevelController.Instance!.BoardRoot!);
        if (spider == null)
            yield break;
        var sounds = SpiderSounds.Instance;
        spider.Position = new Vector3(drop.X, HeightAbove(drop), ownCell.Tile.Position.Z - 2);
        spider.DoMoveY(drop.Y, timeOnThread).SetEase(Ease.Linear);
        if (sounds != null)
            StartClip(sounds.SpiderEntryOnThread);
        yield return Wait.Seconds(timeOnThread);

        var figure = spider.Require<SpiderOnThread>();
        figure.LeaveThread();
        yield return Wait.Seconds(timeToCrouch);

        if (sounds != null)
            StartClip(sounds.SpiderLeap);
        Spiders.ShowJump(spider, ownCell, depth: ownCell.Tile.Position.Z - 1);
        yield return Wait.Seconds(timeOfJump);

        figure.Land();
        yield return Wait.Seconds(timeToLand);

        if (sounds != null)
            StartClip(sounds.SpiderBoardHit);
        EffectOver(ownCell, "spider_web_line", 0.2f);
        // It laughs before the spider of the board takes its place.
        yield return Wait.Seconds(1);
        Destroy(spider);
    }

    /// <summary>Where the spider begins: out of sight, over the panel at the top of the screen.</summary>
    private static float HeightAbove(Vector3 place)
    {
        var panel = LevelScreen.Instance!.TopPanel;
        return panel == null ? place.Y + 4 : panel.Position.Y + 1;
    }

    /// <summary>A cell two steps away, in another column.</summary>
    private Vector3 PlaceBeside(Cell ownCell)
    {
        var near = Grid.NeighboursOf(ownCell).ToList();
        List<Cell> ring =
        [
            .. near.SelectMany(cell => cell.Neighbours)
                .Where(cell => cell != ownCell && cell.Column != ownCell.Column && !near.Contains(cell)),
        ];
        return ring.Count > 0 ? Chance.Pick(ring).Tile.Position : Board.BoardCentre;
    }
}
