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
