/*
 * Plays the closing show of the introductory level and then stores its result. Run drives it all:
 * it waits for BurstAndGather, then for OpenPortal, and goes on to RecordIntroLevel and the move
 * to the map. The show is optional, as missing scene parts shorten or skip it, while the steps
 * after it do not depend on it. The sweets are tied together by one list of cells, and the stars
 * by their number, from which the names of the flying star, its place in the panel and its landing
 * mark are built.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The end of the introductory level. Ten sweets burst outwards, and are drawn into the piece in the middle, which
/// breaks. A portal opens, the three stars fly into it, and the player finds them on the map.
/// </summary>
/// <remarks>Its steps are routines of their own: if one fails, the result is recorded all the same.</remarks>
public sealed class IntroShow : PartOfBoard
{
    /// <summary>The size of a star that hovers over the board and later over the map, in units of the window.</summary>
    internal const float IntroStarWidth = 113.6f;

    /// <summary>Row and column of the sweets, in the order in which they burst.</summary>
    private static readonly (int Row, int Column)[] IntroSweets =
    [
        (3, 2),
        (2, 3),
        (0, 2),
        (0, 5),
        (1, 0),
        (3, 0),
        (5, 0),
        (5, 3),
        (4, 5),
        (2, 5),
    ];

    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        // SendIntroStar later hides each star in the panel as its flying twin sets off, so the
        // third has to be lit here, whatever the score.
        if (screen.StarPanel != null)
            screen.StarPanel.ShowPart("star-3", true);
        if (screen.Music != null)
            screen.Music.Stop();
        if (LifeController.Instance != null)
            LifeController.Instance.AddLives(1);
        // Held until this routine ends, so the pause spans every wait of the show as well as the
        // recording below.
        using var hold = screen.Pauses.For("show");
        screen.HidePowerPanel();
        screen.HideSettingsPanel();
        Object.ShowPart("MaskObject", false);

        // Whole-number halves: 7 rows give row 3, and 8 rows give row 4. Without a cell or a piece
        // there, the sweets have nothing to gather in, and the show is skipped.
        var centre = Grid.CellAt(Grid.RowCount / 2, Grid.ColumnCount / 2);
        if (centre is not null && centre.Piece != null)
        {
            yield return Wait.Seconds(2);
            yield return StartRoutine(BurstAndGather(centre));
            yield return StartRoutine(OpenPortal(screen));
        }

        // Outside the condition above, so the level also counts as won when no show could be
        // played. It comes before the change to the map, while the screen's moves and the board's
        // score are at hand.
        RecordIntroLevel(screen);
        Introduction.GoToMap();
        Board.SpareSweets.ResetColours();
        // The stars land on the map.
        var map = MapController.Instance;
        if (map != null && IntroductionStars.Instance != null)
            map.CallLater(nameof(map.ShowIntroductionStars), 0.1f);
    }

    // ---- The sweets ----

    private IEnumerator<Wait> BurstAndGather(Cell centre)
    {
        PlayIntroClip(sounds => sounds.IceCreamGlow);
        PlayIntroClip(sounds => sounds.BackgroundMusic);
        // Places without a cell or a piece are dropped, and so is the centre. Both loops below use
        // this one list, so a sweet keeps its index and with it its direction. They also rely on
        // each cell still holding its piece after the waits.
        List<Cell> cells =
        [
            .. IntroSweets
                .Select(place => Grid.CellAt(place.Row, place.Column))
                .OfType<Cell>()
                .Where(cell => cell.Piece != null && cell != centre),
        ];
        for (var i = 0; i < cells.Count; i++)
        {
            // Staggers the starts: ten sweets take about 0.2 seconds in all.
            yield return Wait.Seconds(0.02f);
            var piece = cells[i].Piece!;
            piece.Position -= new Vector3(0, 0, 0.2f);
            piece.DoScale(new Vector3(2.2f, 2.2f, 1), 0.5f).SetEase(Ease.Linear);
            piece
                .DoMove(piece.Position + AwayFrom(centre, cells[i], i, least: 0.5f, most: 1), 0.5f)
                .SetEase(Ease.Linear);
        }

        var heart = centre.Piece!.Position;
        ParticleSpawner.ParticlePool.Spawn("ice behind", position: heart);
        for (var i = 0; i < cells.Count; i++)
        {
            var piece = cells[i].Piece!;
            // The starts lie only 0.02 seconds apart, so the half-second tweens from the first
            // loop are still running. Left alone, they would go on changing position and size
            // against the new ones.
            Tween.Stop(piece);
            piece
                .DoMove(piece.Position + AwayFrom(centre, cells[i], i, least: 0.3f, most: 0.7f), 0.3f)
                .SetEase(Ease.Linear);
            // Starts when the second push outwards ends, and is over after 0.3 + 0.3 = 0.6
            // seconds, which is the wait below. The shrinking ends at 0.3 + 0.4 = 0.7, together
            // with the short wait after the blast. Keeping Z leaves the sweet at its own depth.
            piece.DoMove(heart with { Z = piece.Position.Z }, 0.3f).SetDelay(0.3f).SetEase(Ease.InExpo);
            piece.DoScale(new Vector3(0.5f, 0.5f, 1), 0.4f).SetDelay(0.3f).SetEase(Ease.InBack);
        }

        yield return Wait.Seconds(0.6f);
        PlayIntroClip(sounds => sounds.IceBreak);
        ParticleSpawner.ParticlePool.Spawn("ice blast", position: heart with { Z = EffectDepth });
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>
    /// Sweets move towards the corner in which they stand. Only the first goes up to the right, and the second down to
    /// the left.
    /// </summary>
    /// <param name="place">0 for the first sweet.</param>
    private static Vector3 AwayFrom(Cell centre, Cell cell, int place, float least, float most)
    {
        // The place counts within the filtered list, so if the first sweet is missing, the next
        // one takes over its direction. Ties go left and up: with the centre at row 3, column 3, a
        // later sweet at (5, 3) moves left and down, and one at (3, 0) left and up.
        var isRight = place == 0 || (place != 1 && cell.Column > centre.Column);
        var isUp = place == 0 || (place != 1 && cell.Row <= centre.Row);
        return new Vector3(
            Chance.Range(least, most) * (isRight ? 1 : -1),
            Chance.Range(least, most) * (isUp ? 1 : -1),
            0
        );
    }

    // ---- The portal and the stars ----

    /// <summary>The portal, the stars and their places are parts of templates, and are found there by name.</summary>
    private static IEnumerator<Wait> OpenPortal(LevelScreen screen)
    {
        var canvas = GameUIController.Instance.UICanvas;
        var board = LevelController.Instance!.BoardRoot;
        var portal = board == null ? null : board.Find("intro");
        var stars = canvas == null ? null : canvas.Find("starfloat");
        // Without one of these the routine ends early, and Run carries on with the result. Past
        // this line the canvas is known to exist, because the stars were found in it.
        if (portal == null || stars == null || screen.StarPanel == null || screen.TopPanel == null)
            yield break;
        for (var star = 1; star <= Score.MaxStars; star++)
        {
            var flying = stars.Require($"star_float{star}");
            var place = screen.StarPanel.Find($"star-{star}");
            // Each flying star starts exactly over its twin in the panel. The depth is set
            // afterwards, since copying the position overwrites it.
            if (place != null)
                flying.Position = place.Position;
            flying.LocalPosition = flying.LocalPosition with { Z = star == 1 ? -5.4f : -5 };
            flying.ShowPart("try trail", true);
        }

        portal.ShowPart("flash", true);
        yield return Wait.Seconds(0.2f);
        portal.ShowPart("swirlbg", true);
        portal.ShowPart("portal inside", true);
        canvas!.ShowPart("cloud", true);
        portal.SetLayer(AboveDarkness, withChildren: true);
        // The portal does not keep its place in the world, so its position and scale have to be
        // set anew below, in the canvas's own units.
        portal.SetParent(canvas, keepWorldTransform: false);
        portal.LocalPosition = new Vector3(0, 90, -200);
        portal.LocalScale = new Vector3(100, 100, 1);
        screen.TopPanel.LocalPosition = screen.TopPanel.LocalPosition with { Z = -200 };
        yield return Wait.Seconds(1);

        SendIntroStar(screen, stars, star: 1, turn: 225);
        yield return Wait.Seconds(0.3f);
        portal.ShowPart("speed rings", true);
        portal.ShowPart("speed particles", true);
        SendIntroStar(screen, stars, star: 2, turn: 140);
        screen.TopPanel.DoLocalMove(screen.TopPanel.LocalPosition with { Y = -10 }, 1).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.3f);
        SendIntroStar(screen, stars, star: 3, turn: 0);
        // The second star's turn and the panel's slide both start 0.3 seconds after the first star
        // and last 1 second. The waits add up to 0.3 + 0.3 + 0.7 = 1.3, so both are done when the
        // stars begin to float.
        yield return Wait.Seconds(0.7f);

        PlayIntroClip(sounds => sounds.WindChimes);
        for (var star = 1; star <= Score.MaxStars; star++)
            LetStarFloat(stars, star);
        yield return Wait.Seconds(0.8f);
        // Hidden first, so that the jump to its new position is not seen.
        screen.TopPanel.SetActive(false);
        screen.TopPanel.AnchoredPosition = new Vector2(0, -480);
        yield return Wait.Seconds(3);
    }

    private static void SendIntroStar(LevelScreen screen, SceneObject stars, int star, float turn)
    {
        var flying = stars.Require($"star_float{star}");
        flying.LocalScale = Vector3.One;
        flying.SetActive(true);
        // Hidden in the same step in which the flying star appears, so the star seems to leave the
        // panel.
        screen.StarPanel!.ShowPart($"star-{star}", false);
        flying.DoScale(new Vector3(IntroStarWidth, IntroStarWidth, 1), 0.5f).SetEase(Ease.Linear);
        if (turn != 0)
            flying.DoRotate(turn, 1, wholeTurn: true).SetEase(Ease.Linear);
        PlayIntroClip(sounds => sounds.MagicalSwish);
        flying
            .GetOrAdd<StarFlight>()
            .StartAnimation(flying.Position, stars.Require($"state star{star}").Position with { Z = -8 });
    }

    /// <summary>It shakes, and leaves a light where it will land on the map.</summary>
    private static void LetStarFloat(SceneObject stars, int star)
    {
        var flying = stars.Require($"star_float{star}");
        var figure = flying.Find($"Star_Perspective{star}");
        if (figure != null && figure.Get<StateAnimator>() is { } animator)
            animator.SetBool(star == 2 ? "Infinity" : "shake", true);
        flying.ShowPart("try trail", false);
        flying.ShowPart($"Star_Perspective{star}/star_float trail update", true);
        var landing = stars.Find($"star_land{star}");
        if (landing == null)
            return;
        landing.SetActive(true);
        // Takes over the star's place on the screen. Z must be replaced after this, or the copy
        // would undo it.
        landing.Position = flying.Position;
        landing.LocalPosition = landing.LocalPosition with { Z = -11000 };
    }

    private static void PlayIntroClip(Func<IntroductionSounds, string> clip)
    {
        // The player of sounds is created on first use. That is why callers pass a function
        // instead of a clip: there may be no instance to read it from until this point.
        if (IntroductionSounds.Instance == null)
            new SceneObject("introAudio").Add<IntroductionSounds>();
        IntroductionSounds.Instance!.PlaySound(clip(IntroductionSounds.Instance));
    }

    // ---- The result ----

    /// <summary>Always three stars. The level controller has no part in it: this level never raises its win.</summary>
    private void RecordIntroLevel(LevelScreen screen)
    {
        var profile = UserProfile.Instance;
        if (profile == null)
            return;
        var (level, theme) = (UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        profile.UnlockLevelAfter(level, theme);
        // Only a player whose furthest level is this one moves on: with 1 as the last unlocked,
        // level 1 leads to 2, while a replay with 8 unlocked leaves 8. The total caps it.
        if (UserProfile.LastUnlockedLevel == level)
            UserProfile.SetLastUnlockedLevel(Math.Min(level + 1, UserProfile.TotalLevels));

        var record = profile.GetLevelRecord(level, theme) ?? profile.NewRecord(level, theme);
        // Has to be built before the record changes below, because it takes the earlier stars and
        // score from it, and whether that score was still 0.
        var win = new WonLevel(
            record,
            theme,
            record.LevelScore == 0,
            record.LevelStar,
            record.LevelScore,
            screen.MovesLeft,
            0,
            0
        )
        {
            Stars = Score.MaxStars,
            Score = Board.Score.Points,
        };
        record.LevelStar = Score.MaxStars;
        // Score and moves keep the better value: an old 1200 against a new 900 stays 1200. The
        // stars need no comparison, as they are set to the maximum.
        record.LevelScore = Math.Max(record.LevelScore, Board.Score.Points);
        record.RemainingMoves = Math.Max(record.RemainingMoves, screen.MovesLeft);
        if (win.IsFirst)
            record.CompTime = DateText.Write(Clock.Utc);
        Moments.LevelWon(win);
        profile.UpdateLevelRecord(record, true, theme);
    }
}
