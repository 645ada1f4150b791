using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows extra moves: a badge such as "+5" grows over the darkened board and flies to the number of moves. In a level
/// against the clock they are seconds.
/// </summary>
internal sealed class ExtraMovesBadge(LevelScreen screen)
{
    /// <summary>Seconds in which the badge grows, until it leaves, and until it has arrived.</summary>
    private const float GrowTime = 0.5f,
        ShownTime = 1,
        FlightTime = 0.5f;

    private const float BrighteningTime = 0.2f;

    /// <summary>Depths in front of the darkness.</summary>
    private const float SparkleDepth = -8,
        BadgeDepth = -7,
        RaysDepth = -6.9f;

    private const float GrownScale = 1.2f,
        ScaleOnArrival = 0.5f;

    /// <summary>The badge and the rays behind it, while they are on the screen.</summary>
    private readonly List<SceneObject> parts = [];

    /// <summary>The badge is on the screen. The clock of the level stands still meanwhile.</summary>
    public bool IsShown => parts.Count > 0;

    /// <summary>Such as "+5"; in a level against the clock, the seconds that these moves are worth.</summary>
    public static string TextOf(int moves)
    {
        if (!LevelScreen.IsTimed)
            return string.Create(CultureInfo.InvariantCulture, $"+{moves}");
        var seconds = (moves * MoveCredit.SecondsPerMove).ToString(CultureInfo.InvariantCulture);
        return LocaleManager.Instance.GetFormattedText("txt_addedSeconds", new TextPlaceholder("###", seconds));
    }

    /// <summary>Shows the moves first, and gives them to the player when they have arrived.</summary>
    public IEnumerator<Wait> ShowAndCredit(int moves)
    {
        yield return screen.StartRoutine(Show(moves));
        var board = Board.Instance;
        if (board != null && board.IsUndecided)
            board.MoveCredit.GiveMoves(moves);
    }

    /// <param name="delay">Seconds until the badge begins to grow, less than <see cref="GrowTime"/>. It then grows
    /// faster, so that all of it takes as long as ever.</param>
    public IEnumerator<Wait> Show(int moves, float delay = 0)
    {
        using var hold = Board.Instance!.Busy.For("extra moves");
        Remove();
        screen.Shade.Darken();
        var badge = SpawnBadge(moves);
        screen.Object.PlaySound(BoardClips.Instance.BoostAddsMoves);
        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (badge != null)
            Grow(badge, GrowTime - delay);

        yield return Wait.Seconds(ShownTime - delay);
        screen.Object.PlaySound(BoardClips.Instance.MovesGoUp);
        var counter = screen.MovesText;
        if (badge != null && counter != null)
            FlyTo(counter.Object, badge);

        yield return Wait.Seconds(FlightTime);
        Remove();
        screen.Object.PlaySound(BoardClips.Instance.MovesAdded);
        if (counter != null)
            SparkleOn(counter.Object);
    }

    /// <summary>
    /// Removes the badge and makes the board bright again. Also called when the player leaves the level.
    /// </summary>
    public void Remove()
    {
        if (!IsShown)
            return;
        foreach (var part in parts)
            ParticleSpawner.ParticlePool.Despawn(part);
        parts.Clear();
        if (screen.DarkLayer != null)
            screen.DarkLayer.HideDarkness(BrighteningTime);
    }

    /// <summary>Makes the badge, still invisibly small.</summary>
    private SceneObject? SpawnBadge(int moves)
    {
        var place = Board.PlayCentre with { Z = BadgeDepth };
        var badge = ParticleSpawner.ParticlePool.Spawn("MovesAddAnimation", position: place);
        if (badge == null)
            return null;
        parts.Add(badge);
        badge.Require("Text").Require<TextView>().Text = TextOf(moves);
        badge.LocalScale = Vector3.Zero;
        return badge;
    }

    private void Grow(SceneObject badge, float time)
    {
        SpawnRaysBehind(badge);
        badge.DoScale(GrownScale, time).SetEase(Ease.OutBack);
    }

    private void SpawnRaysBehind(SceneObject badge)
    {
        var place = Board.PlayCentre with { Z = RaysDepth };
        if (ParticleSpawner.ParticlePool.Spawn("plus rays", position: place) is not { } rays)
            return;
        // The rays, too, have to be in front of the darkness.
        rays.SetLayer(badge.Layer, withChildren: true);
        parts.Add(rays);
    }

    /// <summary>The badge flies and shrinks; its rays stay behind and go.</summary>
    private void FlyTo(SceneObject target, SceneObject badge)
    {
        foreach (var rays in parts.FindAll(part => part != badge))
        {
            ParticleSpawner.ParticlePool.Despawn(rays);
            parts.Remove(rays);
        }

        badge.DoMove(target.Position with { Z = BadgeDepth }, FlightTime).SetEase(Ease.InSine);
        badge.DoScale(ScaleOnArrival, FlightTime).SetEase(Ease.InSine);
    }

    private static void SparkleOn(SceneObject counter)
    {
        var place = counter.Position with { Z = SparkleDepth };
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: place);
    }
}
