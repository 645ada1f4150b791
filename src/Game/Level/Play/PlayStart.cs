using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hands a new board over to the player. Before that it settles once, and brings the boosts that the player has chosen.
/// If the level begins with a lesson, <see cref="LessonStart"/> takes over, and the end of the lesson does the rest.
/// Until the player has the board, or reads the first step of the lesson, the input is shut.
/// </summary>
public sealed class PlayStart : BoardPart
{
    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        PrepareScreen(screen);
        yield return StartRoutine(ClearQueuedCells());

        CountSweetsAsLanded();
        Board.GoalPanel.Root.SetShown(true);
        SaveLastPlayedLevel();
        // The settling may already make the matches that bring things from the top.
        Board.DropsByMatches.ReadMatchesNeeded();
        yield return StartRoutine(LetPiecesFall(finishMove: true));
        // The settling has met all goals: the closing sequence has the board.
        if (IsWon)
            yield break;

        LessonStart.DropIfImpossible(Board.LessonCourse, screen);
        if (Board.LessonCourse.IsInLevel)
        {
            yield return StartRoutine(LessonStart.Run(Board));
        }
        else
        {
            yield return StartRoutine(Board.Boosts.PlaceAtLevelStart());
            EnablePlay(screen);
        }

        Board.IceBagEntries.StartReplacing();
    }

    private void PrepareScreen(LevelScreen screen)
    {
        InputController.Instance.DisableInput();
        // Until the player has the board, neither the back key nor a power answers. EnablePlay or the lesson ends this.
        screen.StartHelp();
        // The last level may have been won, which shuts the powers.
        screen.EnablePowers();

        if (screen.Music != null)
            screen.Music.Clip = LevelMusic.ChooseNext(screen);
        LevelMusic.Play(screen);
        Board.PositiveAreas.ShowAreas();
        Board.GoalPanel.Open(screen.ObjectiveRoot);
        Board.BossFigure.SetCharacter(screen.BossCharacter);
    }

    /// <summary>So the first settling looks at all cells for matches, as it does after a move.</summary>
    private void CountSweetsAsLanded()
    {
        foreach (var cell in Grid)
            Board.Unsettled.AddLanded(cell);
    }

    private static void SaveLastPlayedLevel() =>
        Settings.SetText("lastPlayedLevel", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));

    /// <summary>The player can move from now on, and the clock runs.</summary>
    private void EnablePlay(LevelScreen screen)
    {
        screen.EndHelp();
        Board.Cascade.End();
        // A board without any possible move is being shuffled, and the shuffle opens the input.
        if (!Board.Shuffle.IsShuffling)
            InputController.Instance.EnableInput();
        HintFinder.ResumeHintsLater();
        Board.LevelClock.StartTimer();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }
}
