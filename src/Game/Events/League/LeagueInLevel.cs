using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The box beside the board that counts for the league.</summary>
public sealed class LeagueTournamentBox : TournamentBox
{
    /// <summary>The sign of the kind that runs.</summary>
    public SceneObject? BlastImage, StarImage;

    protected override ISlotTournament? Tournament => LeagueManager.Running;

    protected override int? EntryScore => LeagueManager.Instance.EntryScore;

    /// <summary>As on the map, stars are counted until the player is in.</summary>
    protected override int EntryUnit => LeagueEntryProgress.UnitOf(LeagueManager.CurrentTournament);

    protected override int BankedScore => LeagueManager.BankedScore;

    protected override void OnEnable()
    {
        var isBlast = LeagueManager.CurrentTournament == LeagueTournamentType.Blast;
        if (BlastImage != null) BlastImage.SetActive(isBlast);
        if (StarImage != null) StarImage.SetActive(!isBlast);
        base.OnEnable();
    }
}

/// <summary>A star of a won level flies from the board into that box.</summary>
public sealed class LeagueStarFlight : Component
{
    private const float FlightTime = 0.8f;

    public void StartAnimation(SceneObject target, Action onLanded)
    {
        // It may still carry the star before, which the next one counts with it.
        Tween.Stop(Object);
        var (from, to) = (Object.Position, target.Position);
        Object.DoScale(0.45f, FlightTime).SetEase(Ease.InQuad).SetUpdate(ignoreTimeScale: true);
        Object.DoPath([from + new Vector3(0.2f, -0.9f, 0), from + new Vector3(0.6f, 1.6f, 0), to with { Z = from.Z }], FlightTime).SetUpdate(ignoreTimeScale: true).OnComplete(() =>
        {
            ParticleSpawner.ParticlePool.Spawn("star_level_map", position: to with { Z = from.Z });
            Object.SetActive(false);
            onLanded();
        });
    }
}

/// <summary>Where such a box stands.</summary>
public sealed class LeagueBoxPlace : Component
{
    public Vector2 Upright = new(-20, -204), Wide = new(-10, -8);

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        Apply(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    private void Apply(int orientation) => Object.AnchoredPosition = orientation == OrientationDetector.LandscapeLeft ? Wide : Upright;
}
