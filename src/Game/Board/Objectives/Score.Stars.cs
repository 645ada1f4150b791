using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A star that was reached grows over the board and flies into its place at the bar.</summary>
public sealed partial class Score
{
    internal const string PlainStar = "star-active", TournamentStar = "star-active-2", StarGlow = "star_levelComplete", StarSparkle = "star_spacks";

    /// <summary>What may still be on its way when the level is left.</summary>
    internal static readonly string[] StarParts = [TournamentStar, PlainStar, StarSparkle, StarGlow];

    /// <summary>Sizes of the star over the board and at the bar. That of the tournament is large by itself.</summary>
    private const float LargeStar = 130, SmallStar = 70;

    private int earlierStars;

    internal bool HasNewStars => earlierStars < starsInLevel;

    /// <summary>Lets a new star land first: what comes next would darken the bar.</summary>
    internal IEnumerator<Wait> WaitForStar()
    {
        const float longest = 2;
        var last = Clock.Now + longest;
        while (IsStarFlying && !Board.ClosingSequence.IsSkipped && Clock.Now < last) yield return Wait.Frame;
    }

    private static bool IsStarFlying
    {
        get
        {
            var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance!.TopPanel;
            return panel != null && (panel.Find(PlainStar) is { ActiveSelf: true } || panel.Find(TournamentStar) is { ActiveSelf: true });
        }
    }

    internal void ShowNewStar()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || screen.StarPanel == null || screen.TopPanel == null) return;
        for (var earlier = 1; earlier < starsInLevel; earlier++) LightStar(earlier);

        var isCounted = Board.EventCounts.IsStarCounted();
        StartClip(BoardClips.Rising(BoardClips.Instance.StarAppears, starsInLevel, 3));
        var name = isCounted ? TournamentStar : PlainStar;
        // Always a new one: the last has changed its colour and faded.
        screen.TopPanel.RemovePart(name);
        var star = StarFigure(screen.TopPanel, name);
        var place = StarPlace(starsInLevel);
        if (star == null || place == null)
        {
            LightStar(starsInLevel);
            return;
        }

        var middle = Board.BoardCentre + Vector3.UnitY;
        if (isCounted && Board.EventCounts.ShowsTournamentParticles) Board.EventCounts.CountStar(screen.TopPanel, middle);
        star.Position = middle;
        star.SetActive(!Board.ClosingSequence.IsSkipped);
        if (Board.ClosingSequence.IsSkipped) return;
        var (large, small) = isCounted ? (1, SmallStar / LargeStar) : (LargeStar, SmallStar);
        star.LocalScale = Vector3.Zero;
        star.DoScale(new Vector3(large, large, 1), 1).SetEase(Ease.OutElastic).SetUpdate(ignoreTimeScale: true)
            .OnComplete(() => SendStar(star, place, small));
        var glow = StarFigure(screen.TopPanel, StarGlow);
        if (glow == null) return;
        glow.Position = middle with { Z = middle.Z - 0.1f };
        glow.SetActive(true);
    }

    private void SendStar(SceneObject star, SceneObject place, float size)
    {
        var starNumber = starsInLevel;
        if (Board.ClosingSequence.IsSkipped)
        {
            star.SetActive(false);
            return;
        }

        var (from, to) = (star.Position, place.Position);
        star.DoPath([new Vector3(from.X - 0.5f, from.Y - 0.3f, -2), to with { Z = -2 }], 0.4f)
            .SetEase(Ease.InQuart).SetUpdate(ignoreTimeScale: true)
            .OnComplete(() =>
            {
                if (Board.ClosingSequence.IsSkipped) star.SetActive(false);
                else ParticleSpawner.ParticlePool.Spawn("star_level_map", position: star.Position with { Z = star.Position.Z - 0.1f });
                LightStar(starNumber);
            });
        star.DoScale(new Vector3(size, size, 1), 0.2f).SetDelay(0.5f).OnComplete(() => EndStarFlight(star));
        // It lands as golden as its place, and fades into it.
        foreach (var part in star.SelfAndBelow())
            if (part.Get<SpriteView>() is { } picture) picture.DoColor(Color.White, 0.4f).SetUpdate(ignoreTimeScale: true);
        star.GetOrAdd<GroupAlpha>().DoFade(0, 0.08f).SetDelay(0.62f);
    }

    private static SceneObject? StarPlace(int star)
    {
        var panel = LevelScreen.Instance!.StarPanel;
        return panel == null ? null : panel.Find($"star-panel-{star}/star-enable");
    }

    private static void LightStar(int star)
    {
        var place = StarPlace(star);
        if (place == null) return;
        if (place.Get<Visual>() is { } picture) picture.Enabled = true;
        place.SetActive(true);
    }

    /// <summary>Made with the first star of a screen.</summary>
    internal static SceneObject? StarFigure(SceneObject panel, string name)
    {
        var figure = panel.Find(name);
        if (figure != null) return figure;
        figure = Templates.Load("GamePlay/" + name)?.Spawn(panel, active: false);
        if (figure != null) figure.Name = name;
        return figure;
    }
}
