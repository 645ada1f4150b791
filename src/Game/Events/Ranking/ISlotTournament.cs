namespace Pelloria.Game;

/// <summary>
/// A tournament in which some dozens of players compete in a group, called a slot, and are ranked by their points.
/// Windows and the map use this, whether the tournament counts blasts, stars or ghosts. A window keeps the tournament
/// that it was opened for: another one may run before an answer comes. The player's own points and rank are in
/// <see cref="IPlayerStanding"/>, their prize in <see cref="ISlotPrize"/>, and what the cloud's answers bring in
/// <see cref="ITournamentUpdates"/>.
/// </summary>
public interface ISlotTournament : IPlayerStanding, ISlotPrize, ITournamentUpdates
{
    /// <summary>Asks the cloud to let the player take part, or goes on with the tournament that is stored.</summary>
    void JoinOrResume();

    /// <summary>The player takes part, and the tournament has time left.</summary>
    bool IsRunning { get; }

    /// <summary>The player takes part, and the time is over. The prize may still wait.</summary>
    bool IsOver { get; }

    ISlotClock EndClock { get; }

    /// <summary>
    /// What the player wins now brings points: the tournament runs, or it will turn out to once the cloud can be asked.
    /// </summary>
    bool CountsPoints { get; }

    /// <summary>Adds points that the player has won, if they count.</summary>
    void AddScore(int score);

    /// <summary>Forgets the tournament and the player's part in it.</summary>
    void ResetTournament();

    // ---- The list of those who share the slot ----

    /// <summary>Sorted, once the whole list has come.</summary>
    List<TournamentPlayer> Players { get; }

    /// <summary>Asks the cloud for the list.</summary>
    void FetchPlayers();

    event Action? ListFetched;

    // ---- The windows that the map opens ----

    TournamentWindows Windows { get; }

    /// <summary>
    /// The player takes part, and has not been greeted. The window that greets them sets this to false.
    /// </summary>
    bool ShouldShowStartScreen { get; set; }

    /// <summary>
    /// The player's last rank is among the first. The cloud may still have to say what it wins, or that it wins
    /// nothing.
    /// </summary>
    bool HasWonPrize { get; }

    /// <summary>The tournament is over, and the player has won nothing.</summary>
    bool HasEndedWithoutPrize { get; }
}
