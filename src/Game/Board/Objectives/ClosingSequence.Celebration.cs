using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What celebrates a won level: a wave over the board, a banner, music, and "You win!" at the very end.
/// </summary>
public sealed partial class ClosingSequence
{
    /// <summary>How long the banner stays once it is there: the delay of the tweens "1" in WinBanner.tpl.</summary>
    private const float BannerRest = 1.9f;

    private const float FinalDarkness = 0.95f;

    /// <summary>
    /// The praise for a won level. The level's screen removes it if the player leaves before it has gone.
    /// </summary>
    internal const string BannerName = "mouth watering animation";

    /// <summary>The object that plays while a won board celebrates. It is removed with the board.</summary>
    internal const string ClosingMusic = "levelCompleteLoop";

    /// <summary>The first part of the show: a wave over the board, and the banner.</summary>
    private IEnumerator<Wait> PraisePlayer(LevelScreen screen)
    {
        const float beforeWave = 2,
            afterBanner = 3;
        Board.SpareSweets.ResetColours();
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnLevelComplete();
        if (!isSkipped)
            yield return Wait.Seconds(beforeWave);

        StartRoutine(StartClosingMusic());
        InputController.Instance.DisableInput();
        if (!isSkipped)
            yield return StartRoutine(WaveOverBoard());
        yield return StartRoutine(ShowBanner(screen));
        StartClip(BoardClips.Instance.WinBannerOut, BannerRest);
        yield return Wait.Seconds(afterBanner);
    }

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
        const float voiceDelay = 0.4f,
            untilRead = 1.5f;
        var banner = SpawnBanner(screen);
        var sounds = BoardClips.Instance;
        var isMouthwatering = banner != null && banner.Require<WinBanner>().IsMouthwatering;
        StartClip(isMouthwatering ? sounds.PraiseMouthwatering : sounds.PraiseScrumptious, voiceDelay);
        StartClip(sounds.LevelCompletePraise);
        yield return Wait.Seconds(untilRead);
    }

    private SceneObject? SpawnBanner(LevelScreen screen)
    {
        const float placeInPortrait = -110,
            scale = 1.1f,
            lifetime = 4;
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        var name = orientation == OrientationDetector.LandscapeLeft ? "sugar crush landscape" : "sugar crush potrait";
        var banner = Templates.Load(name)?.Spawn(screen.Object);
        if (banner == null)
            return null;
        banner.Name = BannerName;
        if (orientation == OrientationDetector.Portrait)
            banner.LocalPosition = banner.LocalPosition with { Y = placeInPortrait };
        else
            banner.Position = Board.BoardCentre;
        banner.LocalScale = new Vector3(scale, scale, 1);
        Destroy(banner, lifetime);
        return banner;
    }

    private IEnumerator<Wait> StartClosingMusic()
    {
        var screen = LevelScreen.Instance!;
        if (screen.Music != null)
            screen.Music.Stop();
        yield return Wait.Frame;
        if (!AudioManager.IsMusicOn)
            yield break;
        var music = Templates.Load("Prefabs/GamePlay/levelCompleteLoop")?.Spawn(Object);
        if (music != null)
            music.Name = ClosingMusic;
    }

    private void StopClosingMusic() => Destroy(Object.Find(ClosingMusic));

    /// <summary>The last picture of the show. Whoever has tapped to skip gets only the darkness.</summary>
    private IEnumerator<Wait> Celebrate()
    {
        const float time = 3;
        isCelebrating = true;
        StopClosingMusic();
        var screen = LevelScreen.Instance!;
        InputController.Instance.DisableInput();
        screen.Darken(FinalDarkness);
        yield return Wait.Seconds(LevelScreen.DarkeningTime);
        if (!hasTappedToSkip)
        {
            ShowVictory(screen, time);
            yield return Wait.Seconds(time);
        }

        InputController.Instance.EnableInput();
        isCelebrating = false;
    }

    /// <summary>"You win!"</summary>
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
}
