namespace Pelloria.Game;

/// <summary>Asks the cloud what a tournament of the leagues has to know, and tells it the player's points.</summary>
/// <param name="kind">What brings points there.</param>
internal sealed class LeagueCloud(LeagueTournamentType kind) : ISlotCloud
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    public void RequestPlace(int tournamentId, Action<RequestStatus> answer)
    {
        // The player is in, or has won enough to get in. More points are only needed if that fails.
        Leagues.Entry.Close();
        LeagueJoining.JoinOrResume(tournamentId, kind, status =>
        {
            var hasPlace = LeagueTournaments.Require(kind).TournamentId != 0;
            if (hasPlace)
                // LeagueSearch may have opened it again meanwhile.
                Leagues.Entry.Close();
            else if (status != RequestStatus.Success)
                Leagues.Entry.Reopen(kind);
            answer(status);
        });
    }

    public void RequestPlayers(SlotPlace place) =>
        LeaguePlayers.Fetch(place.StartTime, place.SlotNumber, Leagues.League);

    public void RequestPrize(int rank) => LeaguePrizes.Fetch(kind, rank, Leagues.League);

    public void ClaimPrize(int tournamentId, Action<RequestStatus> answer) =>
        PrizeClaim.Claim(TournamentTables.LeaguePlaces, tournamentId, answer);

    public void SendScore(int tournamentId, int score) =>
        LeaguePlayers.SendScore(score, tournamentId, PlayerName.ForOthers);

    /// <summary>The row has the player's name, too, and they may have chosen another since.</summary>
    public bool IsOutdated(TournamentPlayer row, int score) =>
        row.Score < score || row.Name != Standings.Readable(PlayerName.ForOthers);
}
