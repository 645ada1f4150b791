namespace Pelloria.Game;

/// <summary>
/// What a ranked tournament asks the cloud, and tells it. The leagues and the ghosts have different tables, so each has
/// a class of its own for this. The player's place, the list and the prize come back by
/// <see cref="ITournamentUpdates"/>.
/// </summary>
internal interface ISlotCloud
{
    /// <summary>Asks for the player's place, and gets a new one for a player who has none.</summary>
    /// <param name="tournamentId">The tournament in which they have a place; 0 without one.</param>
    /// <param name="answer">"Success": the player has a place, and <see cref="ITournamentUpdates.SetPlace"/> has been
    /// called with it. For any other answer they have none, or nobody knows.</param>
    void RequestPlace(int tournamentId, Action<RequestStatus> answer);

    /// <summary>Asks for the list of those who compete with the player.</summary>
    void RequestPlayers(SlotPlace place);

    /// <summary>Asks what a rank wins.</summary>
    void RequestPrize(int rank);

    /// <summary>Asks for the prize of the player's place. Only one device gets it.</summary>
    void ClaimPrize(int tournamentId, Action<RequestStatus> answer);

    void SendScore(int tournamentId, int score);

    /// <summary>Whether the player's row in a list lacks what <see cref="SendScore"/> has to tell.</summary>
    bool IsOutdated(TournamentPlayer row, int score);
}
