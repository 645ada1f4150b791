namespace Pelloria.Game;

/// <summary>
/// A tournament in which some dozens of players compete in a group, called a slot, and are ranked by their points.
/// Windows and the map use this, whether the tournament counts blasts, stars or ghosts. A window keeps the tournament
/// that it was opened for: another one may run before an answer comes.
/// </summary>
public interface ISlotTournament : ITournamentUpdates
{
    // ---- The player's part in the tournament ----

    /// <summary>0 for a player who takes no part.</summary>
    int TournamentId { get; }

    int OwnScore { get; }

    /// <summary>1 for the best of the slot.</summary>
    int OwnRank { get; }

    /// <summary>The player takes part, and the tournament has time left.</summary>
    bool IsRunning { get; }

    /// <summary>The player takes part, and the time is over. The prize may still wait.</summary>
    bool IsOver { get; }

    ISlotClock EndClock { get; }

    /// <summary>Asks the cloud to let the player take part, or goes on with the tournament that is stored.</summary>
    void JoinOrResume();

    /// <summary>Adds points that the player has won.</summary>
    void AddScore(int score);

    /// <summary>Forgets the tournament and the player's part in it.</summary>
    void ResetTournament();

    /// <summary>The player has another rank or other points.</summary>
    event Action? RankChanged;

    /// <summary>Tells how many points the level that is being played has brought by now.</summary>
    event Action<int>? LevelScoreChanged;

    // ---- The list ----

    /// <summary>Those who share the slot. Sorted, once the whole list has come.</summary>
    List<TournamentPlayer> Players { get; }

    /// <summary>The whole list has come. Until then nobody knows the player's rank.</summary>
    bool HasList { get; }

    /// <summary>Asks the cloud for the list.</summary>
    void FetchPlayers();

    event Action? ListFetched;

    // ---- The prize ----

    /// <summary>What the player's rank has won; empty until the cloud has answered.</summary>
    IReadOnlyList<RewardItem> Prizes { get; }

    /// <summary>Asks the cloud what a rank wins.</summary>
    void AskForPrize(int rank);

    /// <summary>
    /// Asks the cloud for the prize. By the time of the answer "Success" it is paid, the league has changed and the
    /// tournament is forgotten, whether or not anybody still listens.
    /// </summary>
    void ClaimPrize(Action<RequestStatus>? callback);

    /// <summary>Ends a tournament that has brought no prize, at once, and tells the cloud.</summary>
    void EndWithoutPrize();

    // ---- What the map still has to show ----

    TournamentWindows Windows { get; }

    /// <summary>
    /// The player takes part, and has not been greeted. The window that greets them sets this to false.
    /// </summary>
    bool ShouldShowStartScreen { get; set; }

    bool ShouldShowRewardScreen { get; }

    bool ShouldShowCloseScreen { get; }
}
