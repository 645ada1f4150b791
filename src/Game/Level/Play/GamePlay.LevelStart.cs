using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns the board that the level reader has built into one that can be played.</summary>
public partial class GamePlay
{
    /// <summary>Decides whether the level has a lesson.</summary>
    public void CheckForHelp()
    {
        helpLevel = false;
        if (IsSpecialEpisode || !Constants.showHelp || UserProfile.RunningEvent.Length > 0) return;
        var lessons = GamePlayUI.instance!.HelpDetails.ListOfHelpDetails;
        currentLevelHelpDetails = (LevelReader.IsForeignLevel ? null : lessons.Find(help => help.LevelNo == UserProfile.CurrentLevel))
            ?? lessons.Find(IsNewHere);
        helpLevel = currentLevelHelpDetails is not null;
    }

    /// <summary>
    /// Shows the level, lets the board settle once, places what the player has chosen and hands the board over. In a
    /// lesson, the lesson hands it over and nothing is placed.
    /// </summary>
    public IEnumerator<Wait> SetGamePlay()
    {
        var screen = GamePlayUI.instance!;
        PositiveAreas.MarkPositiveAreas();
        screen.isHelpOnScreen = true;
        screen.isPowerInUse = false;
        ChooseMusic(screen);
        Goals.ShowOn(screen.ObjectiveRoot);
        Boss.Enter(screen.BossCharacter);
        InputController.instance.DisableInput();
        yield return StartRoutine(UpdateMatchBlocks());

        affectedBlock.AddRange(Grid);
        if (Goals.Rows != null) Goals.Rows.SetActive(true);
        GameProcess.instance!.introDone = true;
        Settings.SetText("lastPlayedLevel", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        FromTop.NoteAutoMatchCounts();
        yield return StartRoutine(CheckAllAffectedColumns(true));
        // Its goals were met from the start: the closing sequence has the board.
        if (gameComplete) yield break;

        // A board from elsewhere may not fit its lesson: then it opens as any other.
        if (helpLevel && !ReadHelp.CanBegin(currentLevelHelpDetails))
        {
            (helpLevel, currentLevelHelpDetails) = (false, null);
            screen.ShowPanel();
        }

        if (helpLevel) yield return StartRoutine(StartLesson());
        if (!helpLevel) yield return StartRoutine(Boosts.PlaceChosenPowers());
        if (!helpLevel) OpenBoard(screen);
        screen.isPowerInUse = false;
        DataBaseManager.allowTouch = true;
        if (!helpLevel)
        {
            LevelClock.startTimer();
            OrientationDetector.instance.UnlockOrientation(true);
        }

        IceBags.NoteExits();
    }

    /// <summary>Whether the level asks for the lesson about the cookie man.</summary>
    public bool shouldDidsplayCookiemanPowerHelp() =>
        Grid.FirstCell(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.Plain
            && HoldsKind(cell, ObjectKind.Flower)) is not null
        && Settings.GetInt(TaughtKeys[PowerIds.CookieKid]) == 0
        && Goals.IsOpen(Objective.SpecialObjects)
        && UserProfile.CurrentLevel != 81;

    public IEnumerator<Wait> SetPosofBossObj(SceneObject bossObj)
    {
        yield return Wait.Seconds(0.5f);
        bossObj.LocalPosition = OrientationDetector.IsLandscape
            ? new Vector3(20, 160, -690)
            : new Vector3(-225, 85, -690);
    }

    /// <summary>Three pieces take turns from level to level; bosses and seasons have their own.</summary>
    private static void ChooseMusic(GamePlayUI screen)
    {
        var sounds = GamePlaySounds.instance;
        var music = screen.gameplayBG;
        if (music != null)
        {
            if (screen.BossCharacter != null && screen.BossCharacter.ActiveInTree) music.Clip = sounds.BossBgSound;
            else
            {
                music.Clip = NextPiece(sounds) ?? music.Clip;
                if (UserProfile.ThemeAvailble && !UserProfile.CurrentTheme.Contains("Easter"))
                    music.Clip = sounds.HalloweenBgSound;
            }
        }

        screen.PlayGamePlayMusic();
    }

    private static string? NextPiece(GamePlaySounds sounds)
    {
        string[] pieces = [sounds.GameplayBgSound, sounds.GameplayBgSound2, sounds.GameplayBgSound3];
        var profile = UserProfile.instance;
        var number = profile != null ? profile.playedBGSound : 1;
        if (number < 1 || number > pieces.Length) return null;
        if (profile != null) profile.playedBGSound = number % pieces.Length + 1;
        return pieces[number - 1];
    }

    /// <summary>Only on a board that rests: a cascade would shut the input behind the lesson, and nobody would open it.</summary>
    private IEnumerator<Wait> StartLesson()
    {
        while (Shuffle.shuffling) yield return Wait.Frame;
        // The settled board has been handed over, but a swipe before the first step would end the lesson.
        InputController.instance.DisableInput();
        CurrentHelpStep = 1;
        yield return Wait.Seconds(1);
        Object.Add<ReadHelp>();
    }

    private void OpenBoard(GamePlayUI screen)
    {
        screen.isHelpOnScreen = false;
        // A first board without a move is being shuffled; the shuffle opens it.
        if (!Shuffle.shuffling) InputController.instance.EnableInput();
        isAutoMatchOn = false;
        MatchIndicator.StartHIntWithDelay();
    }
}
