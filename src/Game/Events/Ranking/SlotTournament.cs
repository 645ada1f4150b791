using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the tournaments in which the players of a slot, some dozens, are ranked by their points. First the player
/// gets a place in a slot (see the file Join). While the time runs, what they win brings points, and the list shows
/// their rank (List). The last list decides whether they have won a prize (End), which they then claim (Prize). This
/// file has what each kind of tournament says of itself.
/// </summary>
public abstract partial class SlotTournament<T> : Singleton<T>, ISlotTournament
    where T : Component, new()
{
    /// <summary>
    /// True: the player has a place, and its time runs. False: the time is over, or the tournament is forgotten.
    /// </summary>
    public static event Action<bool>? OnRunningChanged;

    public abstract TournamentWindows Windows { get; }

    public abstract ISlotClock EndClock { get; }

    private protected abstract ISlotCloud Cloud { get; }

    private protected abstract TournamentNames Names { get; }

    /// <summary>Forgets the tournament, and all that the player has in it.</summary>
    public void ResetTournament()
    {
        ClearState();
        // Comes second: listeners ask the tournament whether it runs, and for the player's points and rank.
        Listeners.Call(OnRunningChanged, false);
        OnReset();
    }

    /// <summary>The order makes no difference: nobody is told before all of it is done.</summary>
    private void ClearState()
    {
        PlayerPlace.Clear();
        players = new SlotPlayers();
        Result.DeletePrize();
        Result.Reset();
        ShouldShowStartScreen = false;
        // An answer that is still on its way does not keep the player from asking for a place in the next tournament.
        placeRequest.MarkAnswered();
        EndClock.MoveEnd(TimeSpan.Zero);
        phase = Phase.None;
    }

    /// <summary>Forgets what only this kind of tournament has.</summary>
    protected virtual void OnReset() { }
}
