using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows extra moves: a badge such as "+5" grows over the darkened board and flies to the number of moves. In a level
/// against the clock they are seconds.
/// </summary>
public partial class LevelScreen
{
    internal const float DarkeningTime = 0.2f;

    /// <summary>Seconds in which the badge grows, until it leaves, and until it has arrived.</summary>
    private const float GrowTime = 0.5f,
        ShownTime = 1,
        FlightTime = 0.5f;

    /// <summary>Depths in front of the darkness.</summary>
    private const float SparkleDepth = -8,
        BadgeDepth = -7,
        RaysDepth = -6.9f;

    /// <summary>The badge and the rays behind it, while they are on the screen.</summary>
    private readonly List<SceneObject> movesShow = [];

    /// <summary>The clock of the level stands still for so long.</summary>
    internal bool IsShowingMoves => movesShow.Count > 0;

    /// <summary>Such as "+5"; in a level against the clock, the seconds that these moves are worth.</summary>
    public static string TextOfMoves(int moves)
    {
        if (!IsTimed)
            return string.Create(CultureInfo.InvariantCulture, $"+{moves}");
        var seconds = (moves * TimesAndMoves.SecondsPerMove).ToString(CultureInfo.InvariantCulture);
        return LocaleManager.Instance.GetFormattedText("txt_addedSeconds", new TextPlaceholder("###", seconds));
    }

    /// <summary>Shows the moves first, and gives them to the player when they have arrived.</summary>
    public IEnumerator<Wait> CreditExtraMoves(int movesCount)
    {
        yield return StartRoutine(ShowExtraMoves(movesCount));
        var board = Board.Instance;
        if (board != null && !board.IsWon && !board.IsGameOver)
            board.TimesAndMoves.CreditMoves(movesCount);
    }

    /// <param name="delay">Seconds until the badge begins to grow. It then grows faster, so that all of it takes as
    /// long as ever.</param>
    private IEnumerator<Wait> ShowExtraMoves(int movesCount, float delay = 0)
    {
        using var hold = Board.Instance!.Busy.For("extra moves");
        EndMovesShow();
        Darken();
        var badge = SpawnBadge(movesCount);
        Object.PlaySound(BoardClips.Instance.BoostAddsMoves);
        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (badge != null)
        {
            SpawnRaysBehind(badge);
            badge.DoScale(1.2f, GrowTime - delay).SetEase(Ease.OutBack);
        }

        yield return Wait.Seconds(ShownTime - delay);
        Object.PlaySound(BoardClips.Instance.MovesGoUp);
        if (badge != null && MovesText != null)
            FlyTo(MovesText.Object, badge);

        yield return Wait.Seconds(FlightTime);
        EndMovesShow();
        Object.PlaySound(BoardClips.Instance.MovesAdded);
        if (MovesText != null)
        {
            var place = MovesText.Object.Position with { Z = SparkleDepth };
            ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: place);
        }
    }

    /// <summary>Makes the badge, still invisibly small.</summary>
    private SceneObject? SpawnBadge(int movesCount)
    {
        var place = Board.PlayCentre with { Z = BadgeDepth };
        var badge = ParticleSpawner.ParticlePool.Spawn("MovesAddAnimation", position: place);
        if (badge == null)
            return null;
        movesShow.Add(badge);
        badge.Require("Text").Require<TextView>().Text = TextOfMoves(movesCount);
        badge.LocalScale = Vector3.Zero;
        return badge;
    }

    private void SpawnRaysBehind(SceneObject badge)
    {
        var place = Board.PlayCentre with { Z = RaysDepth };
        if (ParticleSpawner.ParticlePool.Spawn("plus rays", position: place) is not { } rays)
            return;
        // The rays, too, have to be in front of the darkness.
        rays.SetLayer(badge.Layer, withChildren: true);
        movesShow.Add(rays);
    }

    /// <summary>The badge flies and shrinks; its rays stay behind and go.</summary>
    private void FlyTo(SceneObject target, SceneObject badge)
    {
        foreach (var rays in movesShow.Where(part => part != badge))
            ParticleSpawner.ParticlePool.Despawn(rays);
        badge.DoMove(target.Position with { Z = BadgeDepth }, FlightTime).SetEase(Ease.InSine);
        badge.DoScale(0.5f, FlightTime).SetEase(Ease.InSine);
    }

    /// <summary>Darkens the board. If it is dark already, it stays so.</summary>
    /// <param name="time">Seconds until it is dark.</param>
    /// <param name="hidesAll">True to cover also what flies above the usual darkness.</param>
    internal void Darken(float opacity = 0.75f, float time = DarkeningTime, bool hidesAll = false)
    {
        if (Board.Instance != null)
            Board.Instance.Specials.StandInTheDark();
        if (DarkLayer == null)
            return;
        DarkLayer.Layer = hidesAll ? SceneLayers.Lifted : SceneLayers.Board;
        DarkLayer.LocalPosition = new Vector3(0, 0, -5);
        DarkLayer.FadeInAlpha(time, opacity);
    }

    /// <summary>
    /// Removes the badge and makes the board bright again. Also called when the player leaves the level.
    /// </summary>
    private void EndMovesShow()
    {
        if (movesShow.Count == 0)
            return;
        foreach (var part in movesShow)
            ParticleSpawner.ParticlePool.Despawn(part);
        movesShow.Clear();
        if (DarkLayer != null)
            DarkLayer.FadeOutAlpha(0.2f);
    }
}
