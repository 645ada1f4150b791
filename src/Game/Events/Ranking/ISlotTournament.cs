namespace Pelloria.Game;

/// <summary>
/// A tournament whose players are ranked in slots of some dozens, as its windows see it: they are the same for all kinds. A window
/// keeps the tournament that it was opened for; which one runs may have changed before an answer comes.
/// </summary>
public interface ISlotTournament
{
    /// <summary>The list has come anew.</summary>
    event Action? ListFetched;

    /// <summary>The player has another place or score.</summary>
    event Action? RankChanged;

    /// <summary>The points of the level that is being played.</summary>
    event Action<int>? LevelScoreChanged;

    /// <summary>The windows of its turns.</summary>
    TournamentWindows Windows { get; }

    int TournamentId { get; }

    int OwnScore { get; }

    int OwnRank { get; }

    /// <summary>Sorted, once the list has come.</summary>
    List<TournamentPlayer> Players { get; }

    /// <summary>It has come: until then nobody knows the player's place.</summary>
    bool HasList { get; }

    bool IsRunning { get; }

    bool IsOver { get; }

    /// <summary>It has ended more than a day ago.</summary>
    bool IsLongOver { get; }

    /// <summary>What the map still has to show: the beginning, the prize, or the end without one.</summary>
    bool ShouldShowStartScreen { get; }

    bool ShouldShowRewardScreen { get; }

    bool ShouldShowCloseScreen { get; }

    /// <summary>The player has got in: the map greets them.</summary>
    void AnnounceStart();

    /// <summary>The player has been greeted.</summary>
    void NoteStartTold();

    /// <summary>How it has ended can't be said yet: the map keeps quiet about it.</summary>
    void HoldResult();

    /// <summary>What the player's place has won; nothing until the answer on it has come.</summary>
    IReadOnlyList<RewardItem> Prizes { get; }

    /// <summary>Asks what a place wins.</summary>
    void AskForPrize(int rank);

    /// <summary>What the place wins. Without a prize the tournament ends as for those behind the winners.</summary>
    void SetPrize(string? rewards);

    ISlotClock EndClock { get; }

    /// <summary>Joins, or goes on with the stored place.</summary>
    void JoinOrResume();

    void FetchPlayers();

    /// <summary>Tells that the list is there; it opens by itself if that was asked for.</summary>
    void ReportListFetched();

    /// <summary>The player has a place already. Its row may know fewer points than were counted here.</summary>
    void NotePlace(int id, int score);

    /// <summary>Adds points that the player has won.</summary>
    void AddScore(int score);

    /// <summary>Takes over the player's row.</summary>
    void SetPlace(int id, int slot, string start, string end, int score, int claimed, string? claimedBy);

    /// <summary>A row of the list has come.</summary>
    void AddRow(TournamentPlayer row);

    /// <summary>All rows have come.</summary>
    void FinishList();

    /// <summary>
    /// Asks for the prize. By the time of the answer "Success" it is paid, the league has changed and the tournament is forgotten,
    /// whether or not anybody still listens.
    /// </summary>
    void ClaimPrize(Action<CloudGateway.RequestStatus>? callback);

    /// <summary>Ends a tournament that has brought no prize, at once; the answer only tells whether the cloud knows.</summary>
    void EndWithoutPrize(Action<CloudGateway.RequestStatus>? callback);

    void ResetTournament();
}

/// <summary>The names of its windows: it begins, its list, it has ended without a prize, the prize.</summary>
public sealed record TournamentWindows(string Start, string List, string End, string Prize);

/// <summary>The time until the end of such a tournament.</summary>
public interface ISlotClock
{
    /// <summary>What is left, in writing; once a second.</summary>
    event Action<string>? Ticked;

    /// <summary>In seconds; 0 once it is over.</summary>
    double RemainingTime { get; }

    /// <summary>Sets the end alone: a countdown that runs goes on with it, and none begins.</summary>
    void MoveEnd(TimeSpan left);

    void StartTimer();

    void StopTimer();
}
