using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the tournaments in which some dozens of players share a slot, and are ranked by their points. This device
/// stores the player's place; each time the game takes it up again, the cloud's row of it decides whether the
/// tournament runs, has ended, or is settled. The steps are in files of their own: Join, List, End, and Prize. Here is
/// what each kind of tournament has to say of itself.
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

    /// <summary>The setting that is 1 once the player wants no more warnings before a level is given up.</summary>
    internal string SilentKey => Prefix + "TournamentShowRescue";

    /// <summary>The cloud's table with the tournaments of this kind.</summary>
    protected abstract string EventTable { get; }

    /// <summary>The setting that holds the prize of the player's place.</summary>
    protected abstract string PrizeKey { get; }

    /// <summary>What <see cref="OwnRank"/> is for a player who takes no part.</summary>
    protected virtual int RankWithoutPlace => 1;

    // ---- How each kind asks the cloud ----

    /// <summary>
    /// Asks for a new place if the tournament's id is 0, otherwise for the row of the old one. <see cref="SetPlace"/>
    /// gets the row before the answer.
    /// </summary>
    protected abstract void AskForPlace(Action<RequestStatus> answer);

    protected abstract void AskForList();

    protected abstract void SendScore();

    /// <summary>Asks what a place wins. <see cref="SetPrize"/> gets the answer.</summary>
    public abstract void AskForPrize(int rank);

    protected abstract void SendClaim(Action<RequestStatus> answer);
}
