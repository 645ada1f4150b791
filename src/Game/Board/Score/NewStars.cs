using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A star that the player reaches grows over the board, and flies to its place at the bar.</summary>
public sealed class NewStars : BoardPart
{
    private NewStarFlight NewStarFlight => field ??= Create<NewStarFlight>();

    /// <param name="Name">Of <see cref="StarFigures"/>.</param>
    /// <param name="Large">Its scale over the board.</param>
    /// <param name="Small">Its scale at the bar.</param>
    private sealed record Figure(string Name, float Large, float Small);

    /// <summary>The two look equally large, but the picture of the plain star is tiny.</summary>
    private static readonly Figure Plain = new(StarFigures.Plain, Large: 130, Small: 70),
        ForTournament = new(StarFigures.Tournament, Large: 1, Small: 70 / 130f);

    private const float GrowTime = 1;

    /// <summary>Stars that the player had from this level before.</summary>
    private int earlierStars;

    /// <summary>How many stars of this level have been shown over the board.</summary>
    private int announcedStars;

    /// <summary>The player has more stars than ever before in this level.</summary>
    internal bool IsNewBest => earlierStars < Board.Score.StarsInLevel;

    /// <summary>The level opens.</summary>
    /// <param name="earlier">Stars that the player has from it already.</param>
    internal void SetEarlierStars(int earlier) => earlierStars = earlier;

    /// <summary>Shows the stars that the latest points have brought.</summary>
    internal void Announce()
    {
        var stars = Board.Score.StarsInLevel;
        if (stars <= announcedStars)
            return;
        var isSingle = stars == announcedStars + 1;
        announcedStars = stars;
        if (isSingle && !StaysLight)
            StartRoutine(Board.Dimming.DimForStar());
        if (!Board.ClosingSkip.IsSkipped)
            ShowLatest();
    }

    /// <summary>
    /// The board stays light for a star while everything is new to the player, and while a beaten boss falls.
    /// </summary>
    private bool StaysLight
    {
        get
        {
            var isBossBeaten = Board.BossFigure.IsVisible && !Board.Goals.IsOpen(Objective.BossHealth);
            return UserProfile.CurrentLevel < 2 || isBossBeaten;
        }
    }

    /// <summary>
    /// Grows the latest star over the board, and sends it to its place at the bar. Any before it are lit there at once.
    /// </summary>
    internal void ShowLatest()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || screen.StarPanel == null || screen.TopPanel == null)
            return;
        var latest = Board.Score.StarsInLevel;
        for (var earlier = 1; earlier < latest; earlier++)
            StarBar.Light(earlier);
        PlaySound(BoardClips.Rising(BoardClips.Instance.StarAppears, latest, Score.MaxStars));

        var countsForTournament = Board.EventCounts.CountsStars && IsNewBest;
        var figure = countsForTournament ? ForTournament : Plain;
        var star = StarFigures.Recreate(screen.TopPanel, figure.Name);
        var placeAtBar = StarBar.Place(latest);
        if (star == null || placeAtBar == null)
        {
            StarBar.Light(latest);
            return;
        }

        var overBoard = Board.BoardCentre + Vector3.UnitY;
        star.Position = overBoard;
        if (countsForTournament && Board.EventCounts.ShowsStarFlights)
            LeagueStars.CountNewest(screen.TopPanel, overBoard, latest);

        star.SetActive(true);
        NewStarFlight.ShowGlow(screen.TopPanel, overBoard);
        Grow(star, figure.Large).OnComplete(() => NewStarFlight.Send(star, latest, placeAtBar, figure.Small));
    }

    private static TweenHandle Grow(SceneObject star, float scale)
    {
        star.LocalScale = Vector3.Zero;
        return star.DoScale(new Vector3(scale, scale, 1), GrowTime)
            .SetEase(Ease.OutElastic)
            .SetIgnoreTimeScale(ignoreTimeScale: true);
    }

    // ---- Waiting for one ----

    /// <summary>Lets a new star land before something darkens the bar.</summary>
    internal IEnumerator<Wait> WaitUntilLanded()
    {
        const float longest = GrowTime + NewStarFlight.TimeOfAll + 0.3f;
        var last = Clock.GameTime + longest;
        while (IsAnyFlying && !Board.ClosingSkip.IsSkipped && Clock.GameTime < last)
            yield return Wait.Frame;
    }

    private static bool IsAnyFlying
    {
        get
        {
            var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance.TopPanel;
            if (panel == null)
                return false;
            return panel.Find(StarFigures.Plain) is { ActiveSelf: true }
                || panel.Find(StarFigures.Tournament) is { ActiveSelf: true };
        }
    }
}
