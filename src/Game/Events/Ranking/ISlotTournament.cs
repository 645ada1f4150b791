namespace Pelloria.Game;

/// <summary>
/// A tournament in which some dozens of players compete in a group, called a slot, and are ranked by their points.
/// Windows and the map use this, whether the tournament counts blasts, stars or ghosts. A window keeps the tournament
/// that it was opened for: another one may run before an answer comes.
/// </summary>
public interface ISlotTournament
{
    // ---- What listeners hear ----

    event Action? ListFetched;

    /// <summary>The player has another rank or other points.</summary>
    event Action? RankChanged;

    /// <summary>The level that is being played has brought so many points by now.</summary>
    event Action<int>? LevelScoreChanged;

    // ---- The player's place in the tournament ----

    /// <summary>0 without a place.</summary>
    int TournamentId { get; }

    int OwnScore { get; }

    /// <summary>1 for the best of the slot.</summary>
    int OwnRank { get; }

    /// <summary>The player has a place, and the tournament has time left.</summary>
    bool IsRunning { get; }

    /// <summary>The player has a place, and the time is over. The prize may still wait.</summary>
    bool IsOver { get; }

    /// <summary>The tournament has ended more than a day ago.</summary>
    bool IsLongOver { get; }

    ISlotClock EndClock { get; }

    /// <summary>Asks the cloud for a place, or goes on with the one that is stored.</summary>
    void JoinOrResume();

    /// <summary>
    /// Stores that the player has a place, before its row comes. The row may know fewer points than were counted here.
    /// </summary>
    void NotePlace(int id, int score);

    /// <summary>Takes over the player's row.</summary>
    /// <param name="id">The tournament.</param>
    /// <param name="slot">The group of players that compete with each other.</param>
    /// <param name="start">When the tournament has begun.</param>
    /// <param name="end">When it ends.</param>
    /// <param name="score">The player's points, as far as the cloud knows them.</param>
    /// <param name="claimed">1 if the prize is taken.</param>
    /// <param name="claimedBy">The device that has taken it; null if none has.</param>
    void SetPlace(int id, int slot, string start, string end, int score, int claimed, string? claimedBy);

    /// <summary>Adds points that the player has won.</summary>
    void AddScore(int score);

    /// <summary>Forgets the tournament and the player's place in it.</summary>
    void ResetTournament();

    // ---- The list ----

    /// <summary>Those who share the slot. Sorted, once the whole list has come.</summary>
    List<TournamentPlayer> Players { get; }

    /// <summary>The whole list has come. Until then nobody knows the player's rank.</summary>
    bool HasList { get; }

    /// <summary>
    /// Asks the cloud for the list. Its rows come by <see cref="AddRow"/>, and <see cref="FinishList"/> ends them.
    /// </summary>
    void FetchPlayers();

    void AddRow(TournamentPlayer row);

    void FinishList();

    /// <summary>Tells all listeners that the list is there. If it was to open by itself, it does so now.</summary>
    void ReportListFetched();

    // ---- The prize ----

    /// <summary>What the player's rank has won; empty until the cloud has answered.</summary>
    IReadOnlyList<RewardItem> Prizes { get; }

    /// <summary>Asks the cloud what a rank wins. The answer comes by <see cref="SetPrize"/>.</summary>
    void AskForPrize(int rank);

    /// <param name="rewards">What the rank wins; null if there is no prize for it.</param>
    void SetPrize(string? rewards);

    /// <summary>
    /// Asks the cloud for the prize. By the time of the answer "Success" it is paid, the league has changed and the
    /// tournament is forgotten, whether or not anybody still listens.
    /// </summary>
    void ClaimPrize(Action<CloudGateway.RequestStatus>? callback);

    /// <summary>
    /// Ends a tournament that has brought no prize, at once. The answer only tells whether the cloud knows.
    /// </summary>
    void EndWithoutPrize(Action<CloudGateway.RequestStatus>? callback);

    // ---- What the map still has to show ----

    TournamentWindows Windows { get; }

    bool ShouldShowStartScreen { get; }

    bool ShouldShowRewardScreen { get; }

    bool ShouldShowCloseScreen { get; }

    /// <summary>The player has got in, and the map is to greet them.</summary>
    void AnnounceStart();

    /// <summary>The player has been greeted.</summary>
    void NoteStartTold();

    /// <summary>Nobody can say yet how the tournament has ended: the map keeps quiet about it.</summary>
    void HoldResult();
}

/// <summary>The names of a tournament's windows, as their templates are called.</summary>
/// <param name="Start">Greets a player who has got in.</param>
/// <param name="List">Shows the list of players.</param>
/// <param name="End">Tells that it is over, and has brought no prize.</param>
/// <param name="Prize">Shows the prize.</param>
public sealed record TournamentWindows(string Start, string List, string End, string Prize);

/// <summary>Counts down to the end of such a tournament.</summary>
public interface ISlotClock
{
    /// <summary>Once a second: the time that is left, in writing.</summary>
    event Action<string>? Ticked;

    /// <summary>Seconds until the end; 0 once it is over.</summary>
    double RemainingTime { get; }

    /// <summary>Sets the end alone: a countdown that runs goes on with it, and none begins.</summary>
    void MoveEnd(TimeSpan left);

    void StartTimer();

    void StopTimer();
}
