using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// What a won level does before its result is shown: pays the moves that are left, opens the next level,
/// celebrates, turns the moves into specials and fires them. The input stays shut; only the screen to skip the rest
/// hears a tap. A step that fails ends alone, so that the win is not lost with it.
/// </summary>
public sealed partial class ClosingSequence : PartOfBoard
{
    private const int PointsForMove = 1000;

    /// <summary>Below this level, moves that are left are paid again instead of becoming specials.</summary>
    private const int FirstLevelWithConversions = 5;

    /// <summary>How long the banner stays once it is there: the delay of the tweens "1" in WinBanner.tpl.</summary>
    private const float BannerRest = 1.9f;

    /// <summary>The sweets of the last blast still burst while the board is at rest.</summary>
    internal const float LastBlastTime = 0.6f;

    private const string SkipScreen = "tap_to_skip", ClosingMusic = "levelCompleteLoop";

    /// <summary>The closing sequence of a won level has ended.</summary>
    private bool sugerCrushComplete;

    private bool isVictoryAnimRunning, skipedLevelCompleteProcess;

    /// <summary>The player has seen enough: it gets dark, and the rest is not shown.</summary>
    private bool isSkipWished;

    public bool IsOver => sugerCrushComplete;

    /// <summary>"You win!" is still to be seen.</summary>
    internal bool IsCelebrating => isVictoryAnimRunning;

    internal bool IsSkipped => skipedLevelCompleteProcess;

    /// <summary>What the moves that are left would add, if the closing sequence is cut.</summary>
    private int levelScoreIfSkip;

    /// <summary>What a skipped show would still have brought.</summary>
    internal int PointsMissed => skipedLevelCompleteProcess ? levelScoreIfSkip : 0;

    private int toatalRemainingMoves;

    internal void Begin() => isVictoryAnimRunning = false;

    /// <summary>The player plays on.</summary>
    internal void Forget() => sugerCrushComplete = false;

    /// <returns>Whether the show was cut: then nothing more happens on the board.</returns>
    internal bool EndIfSkipped()
    {
        if (!skipedLevelCompleteProcess) return false;
        sugerCrushComplete = true;
        InputController.instance.EnableInput();
        return true;
    }

    internal IEnumerator<Wait> SugerCrush()
    {
        var screen = GamePlayUI.instance!;
        var powers = PayRemainingMoves(screen);
        screen.HideOffers();
        Board.GhostSweets.ShowCounts(false);
        if (GamePlayUI.IsIntroLevel)
        {
            if (!skipedLevelCompleteProcess) yield return StartRoutine(Board.IntroShow.IntroLevelSugerCrush());
            yield break;
        }

        using var hold = screen.Pauses.For("closing sequence");
        screen.isPowerInUse = true;
        screen.HidePowerPanel();
        yield return StartRoutine(UnlockNextLevel());
        screen.HideSettingPanel();
        Board.SpareSweets.resetGarbage();
        if (Girl_Character.instance != null) Girl_Character.instance.OnlevelComplete();
        if (!skipedLevelCompleteProcess) yield return Wait.Seconds(2);

        StartRoutine(startLevelCompleteLoop());
        InputController.instance.DisableInput();
        if (!skipedLevelCompleteProcess) yield return StartRoutine(WaveOverBoard());
        yield return StartRoutine(ShowBanner(screen));
        StartClip(GamePlaySounds.instance.congoPopUpOut, BannerRest);
        yield return Wait.Seconds(3);

        OpenSkipScreen(screen);
        yield return StartRoutine(TriggerAllPower());
        if (Board.LevelClock.CountsMoves) yield return StartRoutine(SpendRemainingMoves(screen, powers));
        if (!skipedLevelCompleteProcess) yield return StartRoutine(TriggerAllPower());
        if (!skipedLevelCompleteProcess) yield return Wait.Seconds(LastBlastTime);
        yield return StartRoutine(Board.Score.WaitForStar());
        yield return StartRoutine(EndClosingSequence());
    }

    /// <summary>The player sees the number in the counter, so that is what is paid: in a level against the clock, seconds.</summary>
    /// <returns>The special that each move will become.</returns>
    private List<int> PayRemainingMoves(GamePlayUI screen)
    {
        const int cellPoints = 25, linePoints = 275, wrapperPoints = 750;
        toatalRemainingMoves = screen.moveCount;
        // The goals may have been met without a single match: the points count all the same.
        Board.Score.Reveal();
        List<int> powers = [];
        for (var moves = ShownMoves(screen); moves > 0; moves--)
            powers.Add(Chance.Range(PowerType.StripeUp, PowerType.Wrapper + 1));
        // One by one: each star that they bring is announced.
        foreach (var _ in powers) AddPoints(PointsForMove);
        levelScoreIfSkip = powers.Sum(power => power switch
        {
            PowerType.StripeUp => Grid.RowCount * cellPoints + linePoints,
            PowerType.StripeSide => Grid.ColumnCount * cellPoints + linePoints,
            _ => wrapperPoints,
        });
        return powers;
    }

    internal static int ShownMoves(GamePlayUI screen) => screen.txtMoves == null ? 0 : screen.txtMoves.Text.TryParseInt(0);

    // ---- The celebration ----

    /// <summary>Runs from the upper left corner over all rows and columns.</summary>
    private IEnumerator<Wait> WaveOverBoard()
    {
        const int rings = 8;
        const float gap = 0.07f;
        StartClip(GamePlaySounds.instance.waveOnLevelCompSound);
        var corner = Grid[0, 0];
        for (var ring = 1; ring <= rings; ring++)
        {
            StartRoutine(Board.BlastWaves.columnWaveEffect(corner, ring, (ring - 1) * gap, doSuger: true));
            StartRoutine(Board.BlastWaves.rowWaveEffect(corner, ring, (ring - 1) * gap, doSuger: true));
        }

        yield return Wait.Seconds(2.5f);
    }

    internal IEnumerator<Wait> ShowBanner(GamePlayUI screen)
    {
        var orientation = OrientationDetector.instance.currentOrientation;
        var name = orientation == OrientationDetector.LandscapeLeft ? "sugar crush landscape" : "sugar crush potrait";
        var banner = Templates.Load(name)?.Spawn(screen.Object);
        if (banner != null)
        {
            banner.Name = "mouth watering animation";
            if (orientation == OrientationDetector.Portrait) banner.LocalPosition = banner.LocalPosition with { Y = -110 };
            else banner.Position = Board.BoardCentre;
            banner.LocalScale = new Vector3(1.1f, 1.1f, 1);
            Destroy(banner, 4);
        }

        var sounds = GamePlaySounds.instance;
        var isMouthwatering = banner != null && banner.Require<GamePlayUITextAnimation>().IsMouthwatering;
        StartClip(isMouthwatering ? sounds.mouthwateringSound : sounds.scrumptiousSound, 0.4f);
        StartClip(sounds.levelCompleteSatisfactionSound);
        yield return Wait.Seconds(1.5f);
    }

    private IEnumerator<Wait> startLevelCompleteLoop()
    {
        var screen = GamePlayUI.instance!;
        if (screen.gameplayBG != null) screen.gameplayBG.Stop();
        yield return Wait.Frame;
        if (!AudioManager.MusicStatus) yield break;
        var music = Templates.Load("Prefabs/GamePlay/levelCompleteLoop")?.Spawn(Object);
        if (music != null) music.Name = ClosingMusic;
    }

    private void endLevelCompleteLoop() => Destroy(Object.Find(ClosingMusic));

    // ---- Skipping and the end ----

    private const float FinalDarkness = 0.95f;

    private static void OpenSkipScreen(GamePlayUI screen)
    {
        var skip = StackManager.instance.SpawnUIScreen(SkipScreen);
        if (skip != null) skip.SetParent(screen.Object, keepWorldTransform: false);
    }

    /// <summary>First it gets dark. Otherwise the board would be another one from one picture to the next.</summary>
    internal void Skip()
    {
        if (isSkipWished) return;
        isSkipWished = true;
        // Its words lie above the darkness.
        var offer = StackManager.instance.FindScreen(SkipScreen);
        if (offer != null) offer.Require<WindowTransition>().ShrinkAway();
        GamePlayUI.instance!.Darken(FinalDarkness, hidesAll: true);
        StartRoutine(SkipInTheDark());
    }

    private IEnumerator<Wait> SkipInTheDark()
    {
        yield return Wait.Seconds(GamePlayUI.DarkeningTime);
        SkipClosingSequence();
    }

    /// <summary>
    /// Runs the rest of the show at once, so that skipping earns the same as watching. Only a show that never ends is cut, and
    /// what it would still add is estimated.
    /// </summary>
    internal void SkipClosingSequence()
    {
        const int longest = 180;
        var last = Clock.Frame + (int)(longest / Clock.FrameTime);
        Stage.Current.FastForward(() =>
        {
            var isOver = sugerCrushComplete && !isVictoryAnimRunning;
            if (!isOver && Clock.Frame < last) return true;
            skipedLevelCompleteProcess = true;
            if (isOver) levelScoreIfSkip = 0;
            else StackManager.instance.Close(SkipScreen);
            return false;
        });
    }

    private IEnumerator<Wait> EndClosingSequence()
    {
        Clock.Scale = 1;
        // After a skip the board has settled and handed over already.
        if (sugerCrushComplete) yield break;
        StackManager.instance.Close(SkipScreen);
        sugerCrushComplete = true;
        if (StackManager.instance.PeekScreenName() == "GamePlay" && !skipedLevelCompleteProcess)
            yield return StartRoutine(VictoryAnim());
        isVictoryAnimRunning = false;
        InputController.instance.EnableInput();
    }

    private IEnumerator<Wait> VictoryAnim()
    {
        const float last = 3;
        isVictoryAnimRunning = true;
        endLevelCompleteLoop();
        var screen = GamePlayUI.instance!;
        InputController.instance.DisableInput();
        screen.Darken(FinalDarkness);
        yield return Wait.Seconds(GamePlayUI.DarkeningTime);
        if (!isSkipWished)
        {
            ShowVictory(screen, last);
            yield return Wait.Seconds(last);
        }

        InputController.instance.EnableInput();
        isVictoryAnimRunning = false;
    }

    private void ShowVictory(GamePlayUI screen, float time)
    {
        var canvas = GameUIController.instance.UICanvas;
        var victory = ParticleSpawner.ParticlePool.Spawn("you_win_animation", canvas == null ? screen.Object : canvas);
        if (victory != null)
        {
            victory.LocalScale = Vector3.One;
            victory.AnchoredPosition3 = new Vector3(0, 0, -600);
            ParticleSpawner.ParticlePool.Despawn(victory, time);
        }

        StartClip(GamePlaySounds.instance.youWinAnimationSound);
    }

    private float fValue(float f) => f / 255;
}
