using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The box beside the board that shows the player's points for the leagues' tournament, and their place in it.
/// </summary>
public sealed class LeagueTournamentBox : TournamentBox
{
    /// <summary>One of these is shown: what the tournament counts.</summary>
    public SceneObject? BlastImage,
        StarImage;

    protected override ISlotTournament? Tournament => LeagueTournaments.Current;

    protected override int? EntryScore => LeagueManager.Instance.Entry.Score;

    /// <summary>Until the player is in, the box counts stars, not points, as the button on the map does.</summary>
    protected override int EntryPointsPerUnit => LeagueEntryProgress.PointsPerUnit(LeagueTournaments.CurrentKind);

    protected override int BankedScore => LeagueBank.Points;

    protected override void OnEnable()
    {
        var isBlast = LeagueTournaments.CurrentKind == LeagueTournamentType.Blast;
        if (BlastImage != null)
            BlastImage.SetActive(isBlast);
        if (StarImage != null)
            StarImage.SetActive(!isBlast);
        base.OnEnable();
    }
}

/// <summary>
/// Lets a star that the player has just won fly from the board into the box of the leagues' tournament.
/// </summary>
public sealed class LeagueStarFlight : Component
{
    private const float FlightTime = 0.8f,
        SizeAtEnd = 0.45f;

    /// <summary>The star dips first, and rises above its start. From there it flies to the box.</summary>
    private static readonly Vector3 Dip = new(0.2f, -0.9f, 0),
        Rise = new(0.6f, 1.6f, 0);

    public void StartAnimation(SceneObject target, Action onLanded)
    {
        // The same object carries each star of a level. If the last one is still flying, this one counts it, too.
        Tween.Stop(Object);
        var start = Object.Position;
        var end = target.Position with { Z = start.Z };
        Vector3[] path = [start + Dip, start + Rise, end];
        Object.DoScale(SizeAtEnd, FlightTime).SetEase(Ease.InQuad).SetUpdate(ignoreTimeScale: true);
        Object
            .DoPath(path, FlightTime)
            .SetUpdate(ignoreTimeScale: true)
            .OnComplete(() =>
            {
                ParticleSpawner.ParticlePool.Spawn("star_level_map", position: end);
                Object.SetActive(false);
                onLanded();
            });
    }
}

/// <summary>
/// Puts a box beside the board where there is room for it: each way to hold the device has its own place.
/// </summary>
public sealed class LeagueBoxPlace : Component
{
    /// <summary>The place while the device is held upright.</summary>
    public Vector2 Upright = new(-20, -204);

    /// <summary>The place while the device lies on its side.</summary>
    public Vector2 Wide = new(-10, -8);

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        Apply(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    private void Apply(int orientation) =>
        Object.AnchoredPosition = orientation == OrientationDetector.LandscapeLeft ? Wide : Upright;
}
