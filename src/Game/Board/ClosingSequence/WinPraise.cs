using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first part of the show after a won level: a wave over the board, a banner, and music.</summary>
public sealed class WinPraise : BoardPart
{
    /// <summary>
    /// The name of the banner. The level's screen removes it if the player leaves before it has gone.
    /// </summary>
    internal const string BannerName = "mouth watering animation";

    /// <summary>
    /// The object that plays while a won board celebrates, and its template. It is removed when "You win!" comes, or
    /// with the board.
    /// </summary>
    internal const string MusicName = "levelCompleteLoop";

    /// <summary>The templates of the banner, for a wide window and for an upright one.</summary>
    private const string LandscapeBanner = "sugar crush landscape",
        UprightBanner = "sugar crush potrait";

    /// <summary>
    /// Seconds from the end of ShowBanner until the banner leaves: the delay of the tweens "1" in WinBanner.tpl.
    /// </summary>
    private const float BannerRest = 1.9f;

    internal IEnumerator<Wait> Show(LevelScreen screen)
    {
        const float beforeWave = 2,
            afterBanner = BannerRest + 1.1f;
        Board.SpareSweets.ResetColours();
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnLevelComplete();
        if (!Board.ClosingSkip.IsSkipped)
            yield return Wait.Seconds(beforeWave);

        StartRoutine(StartMusic(screen));
        InputController.Instance.DisableInput();
        if (!Board.ClosingSkip.IsSkipped)
            yield return StartRoutine(WaveOverBoard());
        yield return StartRoutine(ShowBanner(screen));
        PlaySound(BoardClips.Instance.WinBannerOut, BannerRest);
        yield return Wait.Seconds(afterBanner);
    }

    /// <summary>Runs from the upper left corner over all rows and columns.</summary>
    private IEnumerator<Wait> WaveOverBoard()
    {
        const int rings = 8;
        const float betweenRings = 0.07f,
            time = 2.5f;
        PlaySound(BoardClips.Instance.WinWave);
        Board.BlastWaves.Spread(centre: Grid[0, 0], rings, betweenRings, isForWin: true);
        yield return Wait.Seconds(time);
    }

    // ---- The banner ----

    internal IEnumerator<Wait> ShowBanner(LevelScreen screen)
    {
        const float soundDelay = 0.4f;
        var banner = SpawnBanner(screen);
        var sounds = BoardClips.Instance;
        var isMouthwatering = banner != null && banner.Require<WinBanner>().IsMouthwatering;
        PlaySound(isMouthwatering ? sounds.PraiseMouthwatering : sounds.PraiseScrumptious, soundDelay);
        PlaySound(sounds.LevelCompletePraise);
        yield return Wait.Seconds(WinBanner.TimeUntilExit);
    }

    private SceneObject? SpawnBanner(LevelScreen screen)
    {
        const float placeInPortrait = -110,
            scale = 1.1f,
            lifetime = WinBanner.TimeUntilExit + BannerRest + 0.6f;
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        var template = orientation == Orientation.Landscape ? LandscapeBanner : UprightBanner;
        var banner = Templates.Load(template)?.Spawn(screen.Object);
        if (banner == null)
            return null;
        banner.Name = BannerName;
        if (orientation == Orientation.Portrait)
            banner.LocalPosition = banner.LocalPosition with { Y = placeInPortrait };
        else
            banner.Position = Board.BoardCentre;
        banner.LocalScale = new Vector3(scale, scale, 1);
        Destroy(banner, lifetime);
        return banner;
    }

    // ---- Music ----

    private IEnumerator<Wait> StartMusic(LevelScreen screen)
    {
        if (screen.Music != null)
            screen.Music.Stop();
        yield return Wait.Frame;
        if (!AudioManager.IsMusicOn)
            yield break;
        var music = Templates.Load("Prefabs/GamePlay/" + MusicName)?.Spawn(Object);
        if (music != null)
            music.Name = MusicName;
    }

    internal void StopMusic() => Destroy(Object.Find(MusicName));
}
