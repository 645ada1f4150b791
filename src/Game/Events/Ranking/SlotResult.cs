using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whether the player has won a prize in a ranked tournament.</summary>
internal enum SlotResultState
{
    /// <summary>The tournament runs, or its last list has not come.</summary>
    Unknown,

    /// <summary>The player's rank is among the first. The cloud has still to say what it wins.</summary>
    AwaitsPrize,

    /// <summary>The prize is known, and waits for the player.</summary>
    Won,

    /// <summary>There is no prize for the player.</summary>
    Lost,
}

/// <summary>
/// How a ranked tournament has ended for the player: their last rank decides, and then the cloud's answer what it wins.
/// Once the cloud has answered, the same rank is not asked for again until the game is started anew.
/// </summary>
/// <param name="prizeKey">The setting that holds the prize.</param>
internal sealed class SlotResult(string prizeKey)
{
    /// <summary>The rank for which the cloud has been asked last what it wins; 0 for none.</summary>
    private int askedRank;

    /// <summary>The cloud has answered. Without a stored prize, that rank wins nothing.</summary>
    private bool isAnswered;

    public SlotResultState State { get; private set; }

    /// <summary>The player's last rank is known.</summary>
    /// <returns>If this is <see cref="SlotResultState.AwaitsPrize"/>, the cloud has to be asked for the prize
    /// now.</returns>
    public SlotResultState Decide(int rank)
    {
        var isPrizeKnown = rank == askedRank && isAnswered;
        if (rank > Standings.LastPrizeRank)
            State = SlotResultState.Lost;
        else if (isPrizeKnown)
            State = IsPrizeStored ? SlotResultState.Won : SlotResultState.Lost;
        else
        {
            State = SlotResultState.AwaitsPrize;
            (askedRank, isAnswered) = (rank, false);
            DeletePrize();
        }

        return State;
    }

    /// <summary>The cloud has said whether the last rank wins a prize, and <see cref="StorePrize"/> has it.</summary>
    public void SetOutcome(bool hasWon)
    {
        isAnswered = true;
        State = hasWon ? SlotResultState.Won : SlotResultState.Lost;
    }

    /// <summary>
    /// The prize can't be read yet. The player is told nothing until the next list. As that finds no answer here, the
    /// prize is asked for again.
    /// </summary>
    public void Hold() => State = SlotResultState.Unknown;

    /// <summary>The tournament runs, or there is none. The stored prize stays: a window may show it.</summary>
    public void Reset() => (State, askedRank, isAnswered) = (SlotResultState.Unknown, 0, false);

    // ---- The stored prize: that of the player's last rank or, while the tournament runs, of their present one ----

    public bool IsPrizeStored => Settings.Has(prizeKey);

    /// <summary>As the cloud writes it, such as "Coin_50,HammerPower_1"; empty until it has answered.</summary>
    public string StoredPrize => Settings.GetText(prizeKey);

    public void StorePrize(string prize) => Settings.SetText(prizeKey, prize);

    public void DeletePrize() => Settings.Delete(prizeKey);
}
