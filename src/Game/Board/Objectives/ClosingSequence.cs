using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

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

    /// <summary>The praise for a won level. The level's screen removes it if the player leaves before it has gone.</summary>
    internal const string BannerName = "mouth watering animation";

    /// <summary>The object that plays while a won board celebrates. It is removed with the board.</summary>
    internal const string ClosingMusic = "levelCompleteLoop";

    private const string SkipScreen = "tap_to_skip";

    /// <summary>The closing sequence of a won level has ended.</summary>
    private bool hasClosingEnded;

    private bool isCelebrating, isSkipped;

    /// <summary>The player has seen enough: it gets dark, and the rest is not shown.</summary>
    private bool isSkipWished;

    public bool IsOver => hasClosingEnded;

    /// <summary>"You win!" is still to be seen.</summary>
    internal bool IsCelebrating => isCelebrating;

    internal bool IsSkipped => isSkipped;

    /// <summary>What the moves that are left would add, if the closing sequence is cut.</summary>
    private int pointsIfSkipped;

    /// <summary>What a skipped show would still have brought.</summary>
    internal int PointsMissed => isSkipped ? pointsIfSkipped : 0;

    private int remainingMoves;

    internal void Begin() => isCelebrating = false;

    /// <summary>The player plays on.</summary>
    internal void Forget() => hasClosingEnded = false;

    /// <returns>Whether the show was cut: then nothing more happens on the board.</returns>
    internal bool EndIfSkipped()
    {
        if (!isSkipped) return false;
        hasClosingEnded = true;
        InputController.Instance.EnableInput();
        return true;
    }

    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        var powers = PayRemainingMoves(screen);
        screen.HideOffers();
        Board.GhostSweets.ShowCounts(false);
        if (LevelScreen.IsIntroLevel)
        {
            if (!isSkipped) yield return StartRoutine(Board.IntroShow.Run());
            yield break;
        }

        using var hold = screen.Pauses.For("closing sequence");
        screen.ShutPowers();
        screen.HidePowerPanel();
        yield return StartRoutine(UnlockNextLevel());
        screen.HideSettingsPanel();
        Board.SpareSweets.ResetColours();
        if (GirlCharacter.Instance != null) GirlCharacter.Instance.OnLevelComplete();
        if (!isSkipped) yield return Wait.Seconds(2);

        StartRoutine(StartClosingMusic());
        InputController.Instance.DisableInput();
        if (!isSkipped) yield return StartRoutine(WaveOverBoard());
        yield return StartRoutine(ShowBanner(screen));
        StartClip(BoardClips.Instance.WinBannerOut, BannerRest);
        yield return Wait.Seconds(3);

        OpenSkipScreen(screen);
        yield return StartRoutine(FireAllSpecials());
        if (Board.LevelClock.CountsMoves) yield return StartRoutine(SpendRemainingMoves(screen, powers));
        if (!isSkipped) yield return StartRoutine(FireAllSpecials());
        if (!isSkipped) yield return Wait.Seconds(LastBlastTime);
        yield return StartRoutine(Board.Score.WaitForStar());
        yield return StartRoutine(EndClosingSequence());
    }

    /// <summary>The player sees the number in the counter, so that is what is paid: in a level against the clock, seconds.</summary>
    /// <returns>The special that each move will become.</returns>
    private List<int> PayRemainingMoves(LevelScreen screen)
    {
        const int cellPoints = 25, linePoints = 275, wrapperPoints = 750;
        remainingMoves = screen.MovesLeft;
        // The goals may have been met without a single match: the points count all the same.
        Board.Score.Reveal();
        List<int> powers = [];
        for (var moves = ShownMoves(screen); moves > 0; moves--)
            powers.Add(Chance.Range(SpecialType.StripeUp, SpecialType.Wrapper + 1));
        // One by one: each star that they bring is announced.
        foreach (var _ in powers) AddPoints(PointsForMove);
        pointsIfSkipped = powers.Sum(special => special switch
        {
            SpecialType.StripeUp => Grid.RowCount * cellPoints + linePoints,
            SpecialType.StripeSide => Grid.ColumnCount * cellPoints + linePoints,
            _ => wrapperPoints,
        });
        return powers;
    }

    internal static int ShownMoves(LevelScreen screen) => screen.MovesText == null ? 0 : screen.MovesText.Text.ToIntOrDefault(0);

    // ---- The celebration ----

    /// <summary>Runs from the upper left corner over all rows and columns.</summary>
    private IEnumerator<Wait> WaveOverBoard()
    {
        const int rings = 8;
        const float gap = 0.07f;
        StartClip(BoardClips.Instance.WinWave);
        var corner = Grid[0, 0];
        for (var ring = 1; ring <= rings; ring++)
        {
            StartRoutine(Board.BlastWaves.WaveAlongColumns(corner, ring, (ring - 1) * gap, isForWin: true));
            StartRoutine(Board.BlastWaves.WaveAlongRows(corner, ring, (ring - 1) * gap, isForWin: true));
        }

        yield return Wait.Seconds(2.5f);
    }

    internal IEnumerator<Wait> ShowBanner(LevelScreen screen)
    {
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        var name = orientation == OrientationDetector.LandscapeLeft ? "sugar crush landscape" : "sugar crush potrait";
        var banner = Templates.Load(name)?.Spawn(screen.Object);
        if (banner != null)
        {
            banner.Name = BannerName;
            if (orientation == OrientationDetector.Portrait) banner.LocalPosition = banner.LocalPosition with { Y = -110 };
            else banner.Position = Board.BoardCentre;
            banner.LocalScale = new Vector3(1.1f, 1.1f, 1);
            Destroy(banner, 4);
        }

        var sounds = BoardClips.Instance;
        var isMouthwatering = banner != null && banner.Require<WinBanner>().IsMouthwatering;
        StartClip(isMouthwatering ? sounds.PraiseMouthwatering : sounds.PraiseScrumptious, 0.4f);
        StartClip(sounds.LevelCompletePraise);
        yield return Wait.Seconds(1.5f);
    }

    private IEnumerator<Wait> StartClosingMusic()
    {
        var screen = LevelScreen.Instance!;
        if (screen.Music != null) screen.Music.Stop();
        yield return Wait.Frame;
        if (!AudioManager.IsMusicOn) yield break;
        var music = Templates.Load("Prefabs/GamePlay/levelCompleteLoop")?.Spawn(Object);
        if (music != null) music.Name = ClosingMusic;
    }

    private void StopClosingMusic() => Destroy(Object.Find(ClosingMusic));

    // ---- Skipping and the end ----

    private const float FinalDarkness = 0.95f;

    private static void OpenSkipScreen(LevelScreen screen)
    {
        var skip = ScreenStack.Instance.OpenScreen(SkipScreen);
        if (skip != null) skip.SetParent(screen.Object, keepWorldTransform: false);
    }

    /// <summary>First it gets dark. Otherwise the board would be another one from one picture to the next.</summary>
    internal void Skip()
    {
        if (isSkipWished) return;
        isSkipWished = true;
        // Its words lie above the darkness.
        var offer = ScreenStack.Instance.FindScreen(SkipScreen);
        if (offer != null) offer.Require<WindowTransition>().ShrinkAway();
        LevelScreen.Instance!.Darken(FinalDarkness, hidesAll: true);
        StartRoutine(SkipInTheDark());
    }

    private IEnumerator<Wait> SkipInTheDark()
    {
        yield return Wait.Seconds(LevelScreen.DarkeningTime);
        RunToEnd();
    }

    /// <summary>
    /// Runs the rest of the show at once, so that skipping earns the same as watching. Only a show that never ends is cut, and
    /// what it would still add is estimated.
    /// </summary>
    internal void RunToEnd()
    {
        const int longest = 180;
        var last = Clock.Frame + (int)(longest / Clock.FrameTime);
        Stage.Current.FastForward(() =>
        {
            var isOver = hasClosingEnded && !isCelebrating;
            if (!isOver && Clock.Frame < last) return true;
            isSkipped = true;
            if (isOver) pointsIfSkipped = 0;
            else ScreenStack.Instance.Close(SkipScreen);
            return false;
        });
    }

    private IEnumerator<Wait> EndClosingSequence()
    {
        Clock.Scale = 1;
        // After a skip the board has settled and handed over already.
        if (hasClosingEnded) yield break;
        ScreenStack.Instance.Close(SkipScreen);
        hasClosingEnded = true;
        if (ScreenStack.Instance.PeekScreenName() == "GamePlay" && !isSkipped)
            yield return StartRoutine(Celebrate());
        isCelebrating = false;
        InputController.Instance.EnableInput();
    }

    private IEnumerator<Wait> Celebrate()
    {
        const float last = 3;
        isCelebrating = true;
        StopClosingMusic();
        var screen = LevelScreen.Instance!;
        InputController.Instance.DisableInput();
        screen.Darken(FinalDarkness);
        yield return Wait.Seconds(LevelScreen.DarkeningTime);
        if (!isSkipWished)
        {
            ShowVictory(screen, last);
            yield return Wait.Seconds(last);
        }

        InputController.Instance.EnableInput();
        isCelebrating = false;
    }

    private void ShowVictory(LevelScreen screen, float time)
    {
        var canvas = GameUIController.Instance.UICanvas;
        var victory = ParticleSpawner.ParticlePool.Spawn("you_win_animation", canvas == null ? screen.Object : canvas);
        if (victory != null)
        {
            victory.LocalScale = Vector3.One;
            victory.AnchoredPosition3 = new Vector3(0, 0, -600);
            ParticleSpawner.ParticlePool.Despawn(victory, time);
        }

        StartClip(BoardClips.Instance.YouWin);
    }

    private float ToFraction(float f) => f / 255;
}
