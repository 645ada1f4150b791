using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The box above or beside the board that shows the player's points for the leagues' tournament, and their place in it.
/// </summary>
public sealed class LeagueTournamentBox : TournamentBox
{
    /// <summary>One of these is shown: what the tournament counts.</summary>
    public SceneObject? BlastImage,
        StarImage;

    protected override ISlotTournament? Tournament => LeagueTournaments.Current;

    protected override int PointsKeptAside => LeagueBank.Points;

    protected override int NumberFor(ISlotTournament tournament, int levelScore)
    {
        var hasPlace = tournament.TournamentId != 0;
        return hasPlace ? base.NumberFor(tournament, levelScore) : CountForEntry(levelScore);
    }

    /// <summary>
    /// A player who is still getting into the tournament sees blasts or stars, not points, as on the map's button.
    /// </summary>
    private static int CountForEntry(int levelScore)
    {
        var points = LeagueManager.Instance.Entry.Points.Total + levelScore;
        return points / LeagueEntryProgress.PointsPerUnit(LeagueTournaments.CurrentKind);
    }

    protected override void OnEnable()
    {
        var isBlast = LeagueTournaments.CurrentKind == LeagueTournamentType.Blast;
        BlastImage.SetShown(isBlast);
        StarImage.SetShown(!isBlast);
        base.OnEnable();
    }
}
