namespace Pelloria.Game;

/// <summary>Shows the player's place in the leagues' tournament, on its button on the map.</summary>
public sealed class LeagueUserRank : TournamentRank
{
    protected override ISlotTournament? Tournament => LeagueTournaments.Current;

    /// <summary>
    /// The points of the last win may already count, but still fly to the button. Until they have landed, it keeps the
    /// old place.
    /// </summary>
    protected override string Write(ISlotTournament tournament)
    {
        var shown = Text!.Text;
        return LeagueFlights.ShowsOldPlace && shown.Length > 0 ? shown : base.Write(tournament);
    }
}
