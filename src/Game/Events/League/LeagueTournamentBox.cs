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

    protected override int NumberFor(ISlotTournament tournament, int levelScore)
    {
        var isGettingIn = tournament.TournamentId == 0;
        if (!isGettingIn)
            return levelScore + (IsOneOfFiveLevels ? LeagueBank.Points : tournament.OwnScore);
        // Until then the box counts stars, not points, as the button on the map does.
        var points = LeagueManager.Instance.Entry.Points.Total + levelScore;
        return points / LeagueEntryProgress.PointsPerUnit(LeagueTournaments.CurrentKind);
    }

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
