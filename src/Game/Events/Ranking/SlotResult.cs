using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whether the player has won a prize in a ranked tournament that is over. Their last rank decides: the first ten win
/// one, unless the cloud has none for that rank. The prize is stored, so that it is asked for only once.
/// <see cref="Decide"/> comes first; for a winner the cloud's answer then leads to <see cref="Win"/>, or to <see
/// cref="NoteNoPrize"/> and a second <see cref="Decide"/>.
/// </summary>
/// <param name="prizeKey">The setting that holds the prize.</param>
internal sealed class SlotResult(string prizeKey)
{
    private enum State
    {
        /// <summary>The tournament runs, or its last list has not come.</summary>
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

    /// <summary>The player's last rank wins a prize, though the cloud may still have to say which.</summary>
    public bool IsAmongWinners => state is State.PrizeAsked or State.Won;

    /// <summary>The cloud has to be asked for the prize, or has been and has not answered.</summary>
    public bool AwaitsPrize => state == State.PrizeAsked;

    /// <summary>The player's last rank is known.</summary>
    public void Decide(int rank)
    {
        var winsPrize = rank <= Standings.LastPrize && rank != rankWithoutPrize;
        var isPrizeOfRankStored = rank == prizeRank && IsPrizeStored;
        if (!winsPrize)
            state = State.Lost;
        else if (isPrizeOfRankStored)
            state = State.Won;
        else
        {
            state = State.PrizeAsked;
            prizeRank = rank;
            DeleteStoredPrize();
        }
    }

    public void Win() => state = State.Won;

    /// <summary>The cloud has no prize for the rank for which it was asked.</summary>
    public void NoteNoPrize() => rankWithoutPrize = prizeRank;

    /// <summary>The player is told nothing of the result until <see cref="Decide"/> is called again.</summary>
    public void Hold() => state = State.Unknown;

    /// <summary>The tournament runs. The stored prize stays, for it may be looked at.</summary>
    public void Forget() => (state, prizeRank, rankWithoutPrize) = (State.Unknown, 0, 0);

    // ---- The stored prize: that of the player's last rank or, while the tournament runs, of their present one ----

    public bool IsPrizeStored => Settings.Has(prizeKey);

    /// <summary>As the cloud writes it, such as "Coin_50,HammerPower_1"; empty until it has answered.</summary>
    public string StoredPrize => Settings.GetText(prizeKey);

    public void StorePrize(string prize) => Settings.SetText(prizeKey, prize);

    public void DeleteStoredPrize() => Settings.Delete(prizeKey);
}
