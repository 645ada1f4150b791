using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// The end of the introductory level: ten candies burst outwards and are drawn into the object in the middle, which
/// breaks; a portal opens and the three stars fly into it. The show may fail, the result is recorded all the same.
/// </summary>
public sealed class IntroShow : PartOfBoard
{
    /// <summary>Of a star that hovers, in units of the window.</summary>
    internal const float IntroStarWidth = 113.6f;

    internal float scaleTimeForOne = 2, animTimeForOne = 0.5f;
    private List<BlockManager> BA = [];

    /// <summary>Row and column of the candies, in the order in which they burst.</summary>
    private static readonly (int Row, int Column)[] IntroCandies =
        [(3, 2), (2, 3), (0, 2), (0, 5), (1, 0), (3, 0), (5, 0), (5, 3), (4, 5), (2, 5)];

    internal IEnumerator<Wait> IntroLevelSugerCrush()
    {
        var screen = GamePlayUI.instance!;
        if (screen.StarPanel != null) screen.StarPanel.ShowPart("star-3", true);
        if (screen.gameplayBG != null) screen.gameplayBG.Stop();
        if (LifeController.instance != null) LifeController.instance.OnLifeRefilled(1);
        using var hold = screen.Pauses.For("show");
        screen.HidePowerPanel();
        screen.HideSettingPanel();
        Object.ShowPart("MaskObject", false);

        var centre = Grid.CellAt(Grid.RowCount / 2, Grid.ColumnCount / 2);
        if (centre is not null && centre._Candy != null)
        {
            scaleTimeForOne = animTimeForOne = 0.5f;
            yield return Wait.Seconds(2);
            yield return StartRoutine(BurstAndGather(centre));
            yield return StartRoutine(OpenPortal(screen));
        }

        RecordIntroLevel(screen);
        intro.introAnim();
        Board.SpareSweets.resetGarbage();
        // The stars land on the map.
        var map = EpisodeScreenManager.instance;
        if (map != null && stateStarAnim.instance != null) map.CallLater(nameof(map.StarAnimationForIntroScreen), 0.1f);
    }

    // ---- The candies ----

    private IEnumerator<Wait> BurstAndGather(BlockManager centre)
    {
        PlayIntroClip(sounds => sounds._intro_ice_cream_glow_up);
        PlayIntroClip(sounds => sounds._intro_Background_Music);
        BA.Clear();
        BA.AddRange(IntroCandies.Select(place => Grid.CellAt(place.Row, place.Column)).OfType<BlockManager>()
            .Where(cell => cell._Candy != null && cell != centre));
        for (var i = 0; i < BA.Count; i++)
        {
            yield return Wait.Seconds(0.02f);
            var candy = BA[i]._Candy!;
            candy.Position -= new Vector3(0, 0, 0.2f);
            candy.DoScale(new Vector3(2.2f, 2.2f, 1), 0.5f).SetEase(Ease.Linear);
            candy.DoMove(candy.Position + AwayFrom(centre, i, 0.5f, 1), 0.5f).SetEase(Ease.Linear);
        }

        var heart = centre._Candy!.Position;
        ParticleSpawner.ParticlePool.Spawn("ice behind", position: heart);
        for (var i = 0; i < BA.Count; i++)
        {
            var candy = BA[i]._Candy!;
            Tween.Stop(candy);
            candy.DoMove(candy.Position + AwayFrom(centre, i, 0.3f, 0.7f), 0.3f).SetEase(Ease.Linear);
            candy.DoMove(heart with { Z = candy.Position.Z }, 0.3f).SetDelay(0.3f).SetEase(Ease.InExpo);
            candy.DoScale(new Vector3(0.5f, 0.5f, 1), 0.4f).SetDelay(0.3f).SetEase(Ease.InBack);
        }

        yield return Wait.Seconds(0.6f);
        PlayIntroClip(sounds => sounds._intro_Ice_Break_full);
        ParticleSpawner.ParticlePool.Spawn("ice blast", position: heart with { Z = EffectDepth });
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>The first two have a way of their own; the others leave by the corner in which they stand.</summary>
    private Vector3 AwayFrom(BlockManager centre, int i, float least, float most)
    {
        var cell = BA[i];
        var isRight = i == 0 || (i != 1 && cell._ColumnID > centre._ColumnID);
        var isUp = i == 0 || (i != 1 && cell._RowID <= centre._RowID);
        return new Vector3(Chance.Range(least, most) * (isRight ? 1 : -1), Chance.Range(least, most) * (isUp ? 1 : -1), 0);
    }

    // ---- The portal and the stars ----

    private IEnumerator<Wait> OpenPortal(GamePlayUI screen)
    {
        var canvas = GameUIController.instance.UICanvas;
        var board = GameProcess.instance!.gameBoard;
        var portal = board == null ? null : board.Find("intro");
        var stars = canvas == null ? null : canvas.Find("starfloat");
        if (portal == null || stars == null || screen.StarPanel == null || screen.TopPanel == null) yield break;
        for (var star = 1; star <= Score.MaxStars; star++)
        {
            var flying = stars.Require($"star_float{star}");
            var place = screen.StarPanel.Find($"star-{star}");
            if (place != null) flying.Position = place.Position;
            flying.LocalPosition = flying.LocalPosition with { Z = star == 1 ? -5.4f : -5 };
            flying.ShowPart("try trail", true);
        }

        portal.ShowPart("flash", true);
        yield return Wait.Seconds(0.2f);
        portal.ShowPart("swirlbg", true);
        portal.ShowPart("portal inside", true);
        canvas!.ShowPart("cloud", true);
        portal.SetLayer(InterfaceLayer, withChildren: true);
        portal.SetParent(canvas, keepWorldTransform: false);
        portal.LocalPosition = new Vector3(0, 90, -200);
        portal.LocalScale = new Vector3(100, 100, 1);
        screen.TopPanel.LocalPosition = screen.TopPanel.LocalPosition with { Z = -200 };
        yield return Wait.Seconds(1);

        SendIntroStar(screen, stars, 1, 225);
        yield return Wait.Seconds(0.3f);
        portal.ShowPart("speed rings", true);
        portal.ShowPart("speed particles", true);
        SendIntroStar(screen, stars, 2, 140);
        screen.TopPanel.DoLocalMove(screen.TopPanel.LocalPosition with { Y = -10 }, 1).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.3f);
        SendIntroStar(screen, stars, 3, 0);
        yield return Wait.Seconds(0.7f);

        PlayIntroClip(sounds => sounds._intro_Windchimes);
        for (var star = 1; star <= Score.MaxStars; star++) LetStarFloat(stars, star);
        yield return Wait.Seconds(0.8f);
        screen.TopPanel.SetActive(false);
        screen.TopPanel.AnchoredPosition = new Vector2(0, -480);
        yield return Wait.Seconds(3);
    }

    private static void SendIntroStar(GamePlayUI screen, SceneObject stars, int star, float turn)
    {
        var flying = stars.Require($"star_float{star}");
        flying.LocalScale = Vector3.One;
        flying.SetActive(true);
        screen.StarPanel!.ShowPart($"star-{star}", false);
        flying.DoScale(new Vector3(IntroStarWidth, IntroStarWidth, 1), 0.5f).SetEase(Ease.Linear);
        if (turn != 0) flying.DoRotate(turn, 1, wholeTurn: true).SetEase(Ease.Linear);
        PlayIntroClip(sounds => sounds._intro_Magical_Swish_3_star);
        flying.GetOrAdd<SlerpTest7>().startAnimation(flying.Position, stars.Require($"state star{star}").Position with { Z = -8 });
    }

    /// <summary>It shakes, and leaves a light where it will land on the map.</summary>
    private static void LetStarFloat(SceneObject stars, int star)
    {
        var flying = stars.Require($"star_float{star}");
        var figure = flying.Find($"Star_Perspective{star}");
        if (figure != null && figure.Get<StateAnimator>() is { } animator) animator.SetBool(star == 2 ? "Infinity" : "shake", true);
        flying.ShowPart("try trail", false);
        flying.ShowPart($"Star_Perspective{star}/star_float trail update", true);
        var landing = stars.Find($"star_land{star}");
        if (landing == null) return;
        landing.SetActive(true);
        landing.Position = flying.Position;
        landing.LocalPosition = landing.LocalPosition with { Z = -11000 };
    }

    private static void PlayIntroClip(Func<introAudio, string> clip)
    {
        if (introAudio.instance == null) new SceneObject(nameof(introAudio)).Add<introAudio>();
        introAudio.instance!.playAudioOneShot(clip(introAudio.instance));
    }

    // ---- The result ----

    /// <summary>Always three stars. The level controller has no part in it: this level never raises its win.</summary>
    private void RecordIntroLevel(GamePlayUI screen)
    {
        var profile = UserProfile.instance;
        if (profile == null) return;
        var (level, theme) = (UserProfile.CurrentLevel, UserProfile.RunningEvent);
        profile.UnlockLevelAfter(level, theme);
        if (UserProfile.LastUnlokedLevel == level) UserProfile.SetLastUnlokedLevel(Math.Min(level + 1, UserProfile.TotalLevels));

        var record = profile.GetLevelData(level, theme) ?? profile.NewRecord(level, theme);
        var win = new WonLevel(record, theme, record.LevelScore == 0, record.LevelStar, record.LevelScore, screen.moveCount, 0, 0)
        {
            Stars = Score.MaxStars,
            Score = Board.Score.Points,
        };
        record.LevelStar = Score.MaxStars;
        record.LevelScore = Math.Max(record.LevelScore, Board.Score.Points);
        record.RemainingMoves = Math.Max(record.RemainingMoves, screen.moveCount);
        if (win.IsFirst) record.CompTime = DateText.Write(Clock.Utc);
        Moments.LevelWon(win);
        FriendsProgress.NoteScore(record);
        profile.UpdateLevelData(record, true, theme);
    }
}
