using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the tournaments in which some dozens of players share a slot, and are ranked by their points. This device
/// stores the player's place; each time the game takes it up again, the cloud's row of it decides whether the
/// tournament runs, has ended, or is settled. Here is what the kinds of tournament do differently: all of them
/// override the abstract members, and of the others what they need.
/// </summary>
public abstract partial class SlotTournament<T> : Singleton<T>, ISlotTournament
    where T : Component, new()
{
    // ---- What listeners hear ----

    /// <summary>
    /// True: the player has a place, and its time runs. False: the time is over, or the tournament is forgotten.
    /// </summary>
    public static event Action<bool>? OnRunningChanged;

    public event Action? ListFetched;

    public event Action? RankChanged;

    public event Action<int>? LevelScoreChanged;

    // ---- What each kind says of itself ----

    public abstract TournamentWindows Windows { get; }

    public abstract ISlotClock EndClock { get; }

    /// <summary>Stands before the names of this kind's settings: all kinds store the same ones.</summary>
    protected abstract string Prefix { get; }

    /// <summary>The cloud's table with the tournaments of this kind.</summary>
    protected abstract string EventTable { get; }

    /// <summary>The setting that holds the prize of the player's place.</summary>
    protected abstract string PrizeKey { get; }

    /// <summary>What <see cref="OwnRank"/> is for a player who takes no part.</summary>
    protected virtual int RankWithoutPlace => 1;

    /// <summary>Points that the player wins change their place at once. If not, the next list does.</summary>
    protected virtual bool RanksAtOnce => true;

    /// <summary>The player has settled this tournament here, and its row may still be on the way.</summary>
    protected virtual bool IsSettled => false;

    // ---- How each kind asks the cloud ----

    /// <summary>
    /// Asks for a new place if the tournament's id is 0, otherwise for the row of the old one. <see cref="SetPlace"/>
    /// gets the row before the answer.
    /// </summary>
    protected abstract void AskForPlace(Action<CloudGateway.RequestStatus> answer);

    protected abstract void AskForList();

    protected abstract void SendScore();

    /// <summary>The player's row lacks what <see cref="SendScore"/> tells.</summary>
    protected virtual bool IsOutdated(TournamentPlayer row) => row.Score < OwnScore;

    /// <summary>Asks what a place wins. <see cref="SetPrize"/> gets the answer.</summary>
    public abstract void AskForPrize(int rank);

    protected abstract void SendClaim(Action<CloudGateway.RequestStatus> answer);

    // ---- What each kind may do besides, in the order in which it happens ----

    protected virtual void OnAskingForPlace() { }

    protected virtual void OnPlaceRefused() { }

    /// <summary>The player has a place, new or old. Its time may be over.</summary>
    protected virtual void OnPlaceTaken() { }

    /// <param name="isNew">The player has just joined. If not, they go on after a start of the game.</param>
    protected virtual void OnBegun(bool isNew) { }

    /// <summary>The time is over. The last places are still to come.</summary>
    protected virtual void OnTimeOver() { }

    /// <summary>The last places are known.</summary>
    protected virtual void OnRanked(int rank, int score) { }

    /// <summary>It is known whether the player has won a prize: the map tells it.</summary>
    protected abstract void TellResult(bool hasWon);

    /// <summary>The player has taken the prize, or seen that there is none.</summary>
    protected virtual void OnSettled() { }

    /// <summary>Another device has paid the prize, and told the news.</summary>
    protected virtual void OnTakenElsewhere() { }

    /// <summary>
    /// The last session had asked for the prize, and this one pays it. The window that would have told the news is
    /// gone.
    /// </summary>
    protected virtual void OnPaidLate() { }

    protected virtual void OnReset() { }
}
