namespace Pelloria.Game;

/// <summary>
/// Which offer this player has, by its number and first day: the player's row in the cloud keeps both.
/// <see cref="OfferController"/> knows what the offer sells.
/// </summary>
internal sealed class OwnOffer
{
    /// <summary>Is added to the number of an offer that has ended.</summary>
    private const int Ended = 100;

    /// <summary>
    /// 0 without an offer, 1 to 99 while there is one, and 101 to 199 when it has ended: offer 13 becomes 113.
    /// </summary>
    internal int Id { get; private set; }

    /// <summary>
    /// The offer's first day, a part of the key of its row. Empty until the player's row has been read, and "NA" before
    /// the first offer.
    /// </summary>
    internal string Date { get; private set; } = "";

    internal bool IsRunning => Id is > 0 and < Ended;

    /// <summary>The offer has been given or found in the player's row, and its end is still to come.</summary>
    internal bool IsAwaited { get; private set; }

    internal bool HasDate => Date is not ("" or CloudGateway.None);

    /// <summary>The player's row has just been read.</summary>
    internal void Take(int id, string date)
    {
        (Id, Date) = (id, date);
        if (IsRunning)
            IsAwaited = true;
    }

    /// <param name="id">Below 1 the player gets no offer.</param>
    internal void Give(int id, string today)
    {
        Id = id;
        if (id < 1)
            return;
        (IsAwaited, Date) = (true, today);
    }

    /// <summary>An offer without a first day begins today.</summary>
    internal void DateFrom(string today)
    {
        if (!HasDate)
            Date = today;
    }

    /// <summary>The offer is over, or the makers have withdrawn it.</summary>
    internal void StopAwaiting() => IsAwaited = false;

    /// <summary>
    /// Called while the offer is neither announced nor sold, before the player's row is written: unless that is still
    /// to come, it has ended.
    /// </summary>
    internal void EndUnlessAwaited()
    {
        if (IsRunning && !IsAwaited)
            Id += Ended;
    }

    /// <summary>A new player, whose row is being made, has no offer.</summary>
    internal void BeginWithout() => Date = CloudGateway.None;

    /// <summary>Somebody else plays, whose row has not been read yet.</summary>
    internal void ForgetDate() => Date = "";

    internal void ForgetId() => Id = 0;

    // ---- The next offer ----

    /// <summary>
    /// The next offer depends on what the player has bought, so it is chosen only when the cloud has sent their
    /// purchases.
    /// </summary>
    internal void ChooseNext(bool isDue) => IsChoiceDue = isDue;

    /// <summary>An offer is to be chosen as soon as the player's purchases have been read.</summary>
    internal bool IsChoiceDue { get; private set; }

    /// <summary>
    /// The purchases have been read, and the choice is being made: later readings of them make no other one.
    /// </summary>
    internal void NoteChoice() => IsChoiceDue = false;
}
