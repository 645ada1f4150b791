using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A jelly monster that has waited before its saucer since the last move flies off with it, and the level is lost.
/// </summary>
public sealed class JellyMonsterEscape : BoardThing
{
    /// <summary>Seconds that a monster takes to get into its saucer.</summary>
    private const float EntryTime = 0.1f;

    /// <summary>Seconds until the large saucer sets out, and then until it is in the middle of the board.</summary>
    private const float FlightDelay = 0.5f,
        FlightTime = 0.75f;

    /// <summary>Called after each move, before monsters go one step on.</summary>
    internal IEnumerator<Wait> TryEscape()
    {
        const float untilBoardSettles = 0.5f;
        if (FindEscaping() is not { } cell)
            yield break;
        yield return StartRoutine(FlyOff(cell));
        yield return Wait.Seconds(untilBoardSettles);
        yield return StartRoutine(Settle());
        Board.Outcome.Lose("txt_lostMonster");
        LevelScreen.Instance!.HidePauseButton();
        LevelScreen.Instance!.HidePowerPanel();
    }

    private Cell? FindEscaping()
    {
        if (!Board.JellyMonsters.AnyOnBoard)
            return null;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cells = Grid.Column(column).Where(cell => !JellyMonsterPaths.IsGap(cell)).ToList();
            if (cells.Count == 0)
                continue;
            if (IsEscaping(cells[^1], goesDown: true))
                return cells[^1];
            if (IsEscaping(cells[0], goesDown: false))
                return cells[0];
        }

        return null;
    }

    private bool IsEscaping(Cell cell, bool goesDown) =>
        Board.JellyMonsters.IsOn(cell, goesDown)
        && JellyMonsterSaucers.FindSaucer(cell) != null
        && Board.Teleports.FindOtherEnd(cell, goesDown) is null;

    /// <summary>
    /// The monster gets into its saucer. A large saucer takes the place of that one, shows the monster in the middle of
    /// the board and leaves.
    /// </summary>
    private IEnumerator<Wait> FlyOff(Cell cell)
    {
        const float untilPassengerIsSeen = 0.1f,
            untilMiddleIsNear = FlightDelay + FlightTime - 0.55f,
            untilLaugh = 0.1f,
            // A second later, the saucer is removed: by then saucerGo.txt has taken it away.
            timeToLaugh = 1.5f;
        var monster = cell.Piece!;
        var saucer = JellyMonsterSaucers.FindSaucer(cell)!;
        var goesDown = Board.JellyMonsters.IsGoingDown(monster);
        EnterSaucer(monster, saucer);
        var largeSaucer = LaunchFrom(saucer);
        var hull = largeSaucer.Require("rocket");
        var passenger = hull.Require(JellyMonsterFigure.TemplateOf(monster, goesDown));
        yield return Wait.Seconds(EntryTime);

        Board.JellyMonsters.Unregister(monster);
        ClearCell(cell, monster);
        saucer.LocalScale = new Vector3(0, 0, 1);
        yield return Wait.Seconds(untilPassengerIsSeen);

        passenger.SetActive(true);
        yield return Wait.Seconds(untilMiddleIsNear);

        // The hull's animation takes it off the screen.
        hull.Require<StateAnimator>().Enabled = true;
        yield return Wait.Seconds(untilLaugh);

        JellyMonsterFigure.Animate(passenger, goesDown, JellyMonsterFigure.LongLaugh);
        Board.JellyMonsters.ShowAllLaughing();
        PlaySound(BoardClips.Instance.JellyMonsterRocketReverse, 0.8f);
        PlaySound(BoardClips.Instance.JellyMonsterRocketOut, 0.8f);
        yield return Wait.Seconds(timeToLaugh);
        Destroy(largeSaucer, delay: 1);
    }

    private void EnterSaucer(SceneObject monster, SceneObject saucer)
    {
        // Shown anew, the effect starts again.
        saucer.ShowPart("jelly_monster_in", false);
        saucer.ShowPart("jelly_monster_in", true);
        JellyMonsterSaucers.SwitchLights(saucer, areOn: false);
        monster.DoMoveY(saucer.Position.Y, EntryTime);
        PlaySound(BoardClips.Instance.JellyMonsterIntoRocket);
    }

    /// <summary>
    /// The large saucer starts where the small one is, and grows on its way to the middle of the board.
    /// </summary>
    private SceneObject LaunchFrom(SceneObject saucer)
    {
        const float depth = -11;
        var flying = Templates.Load("Prefabs/GamePlay/jelly_monster_go")!.Spawn(Object);
        flying.LocalScale = new Vector3(0.5f, 0.5f, 1);
        flying.Position = saucer.Position with { Z = depth };
        flying.DoMove(PlayCentre with { Z = depth }, FlightTime).SetDelay(FlightDelay).SetEase(Ease.InOutSine);
        flying.DoScale(1, FlightTime).SetDelay(FlightDelay).SetEase(Ease.Linear);
        return flying;
    }
}
