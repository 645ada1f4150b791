using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whether the player has won a prize in a ranked tournament that is over. Their last rank decides, and then the cloud,
/// which may have no prize for it. The prize is stored, so that it is asked for only once.
/// </summary>
/// <param name="prizeKey">The setting that holds the prize.</param>
internal sealed class SlotResult(string prizeKey)
{
    private enum State
    {
        Unknown,

        /// <summary>The player's rank is among the first. The cloud has been asked what it wins.</summary>
        PrizeAsked,

        /// <summary>The prize is known, and waits for the player.</summary>
        Won,

        /// <summary>There is no prize for the player.</summary>
        Lost,
    }

    private State state;

    /// <summary>The rank that the stored prize belongs to, or for which it was asked; 0 for none.</summary>
    private int prizeRank;

    /// <summary>A rank for which the cloud has no prize, though it is among those that win one; 0 for none.</summary>
    private int rankWithoutPrize;

    public bool IsLost => state == State.Lost;

    public bool IsKnown => state is State.Won or State.Lost;

    /// <summary>The player has won a prize, or will have once the cloud has answered.</summary>
    public bool LeadsToPrize => state is State.PrizeAsked or State.Won;

    /// <summary>The cloud has to be asked for the prize, or has been and has not answered.</summary>
    public bool AwaitsPrize => state == State.PrizeAsked;

    public bool HasPrize => Settings.Has(prizeKey);

    /// <summary>What the player's rank has won, as the cloud writes it; empty until it has answered.</summary>
    public string Prize => Settings.GetText(prizeKey);

    /// <summary>The player's last rank is known.</summary>
    public void Decide(int rank)
    {
        var isAmongWinners = rank <= Standings.LastPrize && rank != rankWithoutPrize;
        if (!isAmongWinners)
            state = State.Lost;
        else if (prizeRank == rank && HasPrize)
            state = State.Won;
        else
        {
            state = State.PrizeAsked;
            prizeRank = rank;
            Settings.Delete(prizeKey);
        }
    }

    /// <summary>The prize is also shown to players who look at it while the tournament runs.</summary>
    public void StorePrize(string prize) => Settings.SetText(prizeKey, prize);

    public void Win() => state = State.Won;

    /// <summary>The cloud has no prize for the rank for which it was asked.</summary>
    public void NoteNoPrize() => rankWithoutPrize = prizeRank;

    /// <summary>Nothing is to be told of the result until it is decided anew.</summary>
    public void Hold() => state = State.Unknown;

    /// <summary>The tournament runs. The stored prize stays, for it may be looked at.</summary>
    public void Forget() => (state, prizeRank, rankWithoutPrize) = (State.Unknown, 0, 0);

    public void DeletePrize() => Settings.Delete(prizeKey);
}
