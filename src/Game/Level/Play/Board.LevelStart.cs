using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns the board that the level reader has built into one that can be played.</summary>
public partial class Board
{
    /// <summary>Seconds from the end of the opening until the first step of a lesson.</summary>
    private const float LessonDelay = 1;

    /// <summary>
    /// The document that the board was read from. "How to play" looks there for the things that it has.
    /// </summary>
    internal LevelDocument? Document;

    /// <summary>
    /// Lets the board settle once, brings the boosts that the player has chosen, and hands the board over. If the level
    /// has a lesson, that brings the boosts and hands the board over when it ends.
    /// </summary>
    public IEnumerator<Wait> StartPlay()
    {
        var screen = LevelScreen.Instance!;
        PrepareScreen(screen);
        yield return StartRoutine(Clearing.Run());

        PrepareSettling();
        yield return StartRoutine(LetPiecesFall(finishMove: true));
        // The settling has met all goals: the closing sequence has the board.
        if (IsWon)
            yield break;

        DropImpossibleLesson(screen);
        if (LessonCourse.IsInLevel)
        {
            yield return StartRoutine(StartLesson());
            // The lesson does the rest of what HandOver does: it opens the input, and starts the clock when it ends.
            screen.OpenPowers();
            CloudWait.Instance.EnableTouch();
        }
        else
        {
            yield return StartRoutine(Boosts.PlaceAtLevelStart());
            HandOver(screen);
        }

        IceBagEntries.ReplaceMissingBags();
    }

    /// <summary>The board may have changed since its lesson was written.</summary>
    private void DropImpossibleLesson(LevelScreen screen)
    {
        if (!LessonCourse.IsInLevel || LessonCheck.CanBegin(LessonCourse.Lesson))
            return;
        LessonCourse.Drop();
        // They have been waiting for the end of the lesson.
        screen.ShowPanelsAtStart();
    }

    private void PrepareScreen(LevelScreen screen)
    {
        // Until the player has the board, neither the back key nor a power answers. HandOver or the lesson ends this.
        screen.BeginHelp();
        screen.OpenPowers();
        InputController.Instance.DisableInput();

        if (screen.Music != null)
            screen.Music.Clip = LevelMusic.TakeNext(screen);
        screen.PlayMusic();
        PositiveAreas.ShowAreas();
        GoalPanel.Open(screen.ObjectiveRoot);
        Boss.SetFigure(screen.BossCharacter);
    }

    private void PrepareSettling()
    {
        foreach (var cell in Grid)
            Unsettled.AddLanded(cell);
        if (GoalPanel.Root != null)
            GoalPanel.Root.SetActive(true);
        Settings.SetText("lastPlayedLevel", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        DropsByMatches.ReadMatchesNeeded();
    }

    /// <summary>
    /// Waits until the board rests. A shuffle would shut the input behind the lesson, and nobody would open it.
    /// </summary>
    private IEnumerator<Wait> StartLesson()
    {
        while (Shuffle.IsShuffling)
            yield return Wait.Frame;
        // Settling has opened the board, but a swipe before the first step would end the lesson.
        InputController.Instance.DisableInput();
        LessonCourse.Begin(LessonCourse.Lesson!);
        yield return Wait.Seconds(LessonDelay);
        Object.Add<LessonRunner>();
    }

    /// <summary>The player can move from now on, and the clock runs.</summary>
    private void HandOver(LevelScreen screen)
    {
        screen.EndHelp();
        // A board without any possible move is being shuffled, and the shuffle opens the input.
        if (!Shuffle.IsShuffling)
            InputController.Instance.EnableInput();
        Cascade.End();
        HintFinder.ResumeHintsLater();
        screen.OpenPowers();
        CloudWait.Instance.EnableTouch();
        LevelClock.StartTimer();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }
}
