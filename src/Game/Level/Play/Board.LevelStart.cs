using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns the board that the level reader has built into one that can be played.</summary>
public partial class Board
{
    /// <summary>Decides whether the level has a lesson.</summary>
    public void ChooseLesson()
    {
        HasLesson = false;
        if (IsThemed || !Constants.ShowsLessons || UserProfile.PlayedEventName.Length > 0) return;
        // They have the numbers of levels on the road, whose lessons are not theirs.
        if (GameEditor.IsMakingLevels && EditedLevel.Form == EditedLevel.EventForm) return;
        var lessons = LevelScreen.Instance!.Lessons.ListOfHelpDetails;
        CurrentLesson = (LevelReader.IsForeignLevel ? null : lessons.Find(help => help.LevelNo == UserProfile.CurrentLevel))
            ?? lessons.Find(IsNewHere);
        HasLesson = CurrentLesson is not null;
    }

    /// <summary>
    /// Shows the level, lets the board settle once, places what the player has chosen and hands the board over. In a
    /// lesson, the lesson hands it over and nothing is placed.
    /// </summary>
    public IEnumerator<Wait> StartPlay()
    {
        var screen = LevelScreen.Instance!;
        PositiveAreas.MarkPositiveAreas();
        screen.BeginHelp();
        screen.OpenPowers();
        ChooseMusic(screen);
        Goals.ShowOn(screen.ObjectiveRoot);
        Boss.Enter(screen.BossCharacter);
        InputController.Instance.DisableInput();
        yield return StartRoutine(ClearQueuedCells());

        foreach (var cell in Grid) Unsettled.AddLanded(cell);
        if (Goals.Rows != null) Goals.Rows.SetActive(true);
        Settings.SetText("lastPlayedLevel", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        FromTop.NoteDropsByMatches();
        yield return StartRoutine(LetPiecesFall(true));
        // Its goals were met from the start: the closing sequence has the board.
        if (IsWon) yield break;

        // A board from elsewhere may not fit its lesson: then it opens as any other.
        if (HasLesson && !LessonRunner.CanBegin(CurrentLesson))
        {
            (HasLesson, CurrentLesson) = (false, null);
            screen.ShowPanels();
        }

        if (HasLesson) yield return StartRoutine(StartLesson());
        if (!HasLesson) yield return StartRoutine(Boosts.PlaceChosenBoosts());
        if (!HasLesson) OpenBoard(screen);
        screen.OpenPowers();
        CloudGateway.Instance.EnableTouch();
        if (!HasLesson)
        {
            LevelClock.StartTimer();
            OrientationDetector.Instance.UnlockOrientation(true);
        }

        IceBags.ReplaceMissingBags();
    }

    /// <summary>Whether the level asks for the lesson about the watering can.</summary>
    public bool NeedsWateringCanLesson() =>
        Grid.FirstCell(cell => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain
            && HoldsKind(cell, PieceKind.Flower)) is not null
        && Settings.GetInt(TaughtKeys[PowerIds.WateringCan]) == 0
        && Goals.IsOpen(Objective.Flowers)
        && UserProfile.CurrentLevel != 81;

    public IEnumerator<Wait> PlaceBoss(SceneObject boss)
    {
        yield return Wait.Seconds(0.5f);
        boss.LocalPosition = OrientationDetector.IsLandscape
            ? new Vector3(20, 160, -690)
            : new Vector3(-225, 85, -690);
    }

    /// <summary>Three pieces take turns from level to level; bosses and seasons have their own.</summary>
    private static void ChooseMusic(LevelScreen screen)
    {
        var sounds = BoardClips.Instance;
        var music = screen.Music;
        if (music != null)
        {
            if (screen.BossCharacter != null && screen.BossCharacter.ActiveInTree) music.Clip = sounds.BossMusic;
            else
            {
                string[] tracks = [sounds.LevelMusic, sounds.LevelMusic2, sounds.LevelMusic3];
                var turn = UserProfile.Instance != null ? UserProfile.Instance.TakeMusicTurn() : 0;
                music.Clip = tracks[turn % tracks.Length];
                if (UserProfile.IsThemeAvailable && !UserProfile.CurrentTheme.Contains("Easter"))
                    music.Clip = sounds.HalloweenMusic;
            }
        }

        screen.PlayMusic();
    }

    /// <summary>Only on a board that rests: a cascade would shut the input behind the lesson, and nobody would open it.</summary>
    private IEnumerator<Wait> StartLesson()
    {
        while (Shuffle.IsShuffling) yield return Wait.Frame;
        // The settled board has been handed over, but a swipe before the first step would end the lesson.
        InputController.Instance.DisableInput();
        LessonStepNumber = 1;
        yield return Wait.Seconds(1);
        Object.Add<LessonRunner>();
    }

    private void OpenBoard(LevelScreen screen)
    {
        screen.EndHelp();
        // A first board without a move is being shuffled; the shuffle opens it.
        if (!Shuffle.IsShuffling) InputController.Instance.EnableInput();
        Turn.EndCascade();
        HintFinder.ResumeHintsLater();
    }
}
