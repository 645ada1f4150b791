namespace Pelloria.Game;

/// <summary>A tournament on this device asks for the player's place.</summary>
/// <param name="Kind">What brings points in the tournament.</param>
/// <param name="Tournament">The row that announces it; null if the makers have taken it away.</param>
/// <param name="Answer">Is told whether the tournament has got the place.</param>
internal sealed record LeaguePlaceRequest(
    LeagueTournamentType Kind,
    LeagueTournamentRow? Tournament,
    Action<RequestStatus> Answer
)
{
    /// <summary>
    /// The cloud does not know the place or the tournament any more. That must not keep the player from the next one,
    /// so this device forgets them, too.
    /// </summary>
    internal void AnswerGone()
    {
        LeagueTournaments.Require(Kind).ResetTournament();
        Answer(RequestStatus.Failure);
        LeagueSearch.Search();
    }
}
