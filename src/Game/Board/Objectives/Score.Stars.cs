using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A star that the player reaches grows over the board, and flies to its place at the bar.</summary>
public sealed partial class Score
{
    /// <summary>
    /// The figures that fly, and what shines around them. They are parts of the screen's head, each with a template of
    /// its name.
    /// </summary>
    internal const string PlainStar = "star-active",
        TournamentStar = "star-active-2",
        StarGlow = "star_levelComplete",
        StarSparkle = "star_spacks";

    /// <summary>What may still be on its way when the level is left.</summary>
    internal static readonly string[] StarParts = [TournamentStar, PlainStar, StarSparkle, StarGlow];

    /// <summary>
    /// The size of a plain star over the board and at the bar. That of the tournament has the large size at scale 1.
    /// </summary>
    private const float LargeStar = 130,
        SmallStar = 70;

    /// <summary>Seconds in which a star grows over the board, before it flies to the bar.</summary>
    private const float GrowthTime = 1;

    /// <summary>Stars that the player had from this level before.</summary>
    private int earlierStars;

    internal bool HasNewStars => earlierStars < starsInLevel;

    /// <summary>Shows the stars that the latest points have brought.</summary>
    private void AnnounceStars()
    {
        if (starsInLevel <= announcedStars)
            return;
        var isSingle = starsInLevel == announcedStars + 1;
        announcedStars = starsInLevel;
        if (isSingle && UserProfile.CurrentLevel >= 2 && !IsBossBeaten)
            StartRoutine(Board.Spotlight.DimForStar());
        if (!Board.ClosingSequence.IsSkipped)
            ShowNewStar();
    }

    private bool IsBossBeaten
    {
        get
        {
            var boss = LevelScreen.Instance == null ? null : LevelScreen.Instance.BossCharacter;
            return boss != null && boss.ActiveInTree && !Board.Goals.IsOpen(Objective.BossHealth);
        }
    }

    /// <summary>Lets a new star land before something darkens the bar.</summary>
    internal IEnumerator<Wait> WaitForStar()
    {
        const float longest = 2;
        var last = Clock.Now + longest;
        while (IsStarFlying && !Board.ClosingSequence.IsSkipped && Clock.Now < last)
            yield return Wait.Frame;
    }

    private static bool IsStarFlying
    {
        get
        {
            var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance!.TopPanel;
            if (panel == null)
                return false;
            return panel.Find(PlainStar) is { ActiveSelf: true } || panel.Find(TournamentStar) is { ActiveSelf: true };
        }
    }

    /// <summary>Grows the latest star over the board. Any before it are lit at the bar at once.</summary>
    internal void ShowNewStar()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || screen.StarPanel == null || screen.TopPanel == null)
            return;
        for (var earlier = 1; earlier < starsInLevel; earlier++)
            LightStar(earlier);

        var isForTournament = Board.EventCounts.IsStarCounted();
        StartClip(BoardClips.Rising(BoardClips.Instance.StarAppears, starsInLevel, MaxStars));
        var star = NewStarFigure(screen.TopPanel, isForTournament ? TournamentStar : PlainStar);
        var place = StarPlace(starsInLevel);
        if (star == null || place == null)
        {
            LightStar(starsInLevel);
            return;
        }

        var middle = Board.BoardCentre + Vector3.UnitY;
        star.Position = middle;
        if (isForTournament && Board.EventCounts.ShowsTournamentParticles)
            Board.EventCounts.CountStar(screen.TopPanel, middle);
        var isSeen = !Board.ClosingSequence.IsSkipped;
        star.SetActive(isSeen);
        if (!isSeen)
            return;

        var (largeScale, smallScale) = isForTournament ? (1, SmallStar / LargeStar) : (LargeStar, SmallStar);
        star.LocalScale = Vector3.Zero;
        star.DoScale(new Vector3(largeScale, largeScale, 1), GrowthTime)
            .SetEase(Ease.OutElastic)
            .SetUpdate(ignoreTimeScale: true)
            .OnComplete(() => SendStar(star, place, smallScale));
        ShowGlow(screen.TopPanel, middle);
    }

    /// <summary>Always a new figure: the last one has changed its colour and faded.</summary>
    private static SceneObject? NewStarFigure(SceneObject panel, string name)
    {
        panel.RemovePart(name);
        return StarFigure(panel, name);
    }

    // ---- The places at the bar ----

    private static SceneObject? StarPlace(int star)
    {
        var panel = LevelScreen.Instance!.StarPanel;
        return panel == null ? null : panel.Find($"star-panel-{star}/star-enable");
    }

    private static void LightStar(int star)
    {
        var place = StarPlace(star);
        if (place == null)
            return;
        if (place.Get<Visual>() is { } picture)
            picture.Enabled = true;
        place.SetActive(true);
    }

    /// <summary>One of the figures above. A screen has it from the first star on.</summary>
    internal static SceneObject? StarFigure(SceneObject panel, string name)
    {
        var figure = panel.Find(name);
        if (figure != null)
            return figure;
        figure = Templates.Load("GamePlay/" + name)?.Spawn(panel, active: false);
        if (figure != null)
            figure.Name = name;
        return figure;
    }
}
