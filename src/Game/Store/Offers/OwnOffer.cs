namespace Pelloria.Game;

/// <summary>
/// Remembers which offer this player has, by its number and first day. Both are stored in the player's row in the
/// cloud. <see cref="OfferController"/> knows what the offer sells.
/// </summary>
internal sealed class OwnOffer
{
    /// <summary>Is added to the number of an offer that is over.</summary>
    private const int ClosedMark = 100;

    /// <summary>
    /// 0 without an offer, 1 to 99 while there is one, and 101 to 199 when it has been closed: offer 13 becomes 113.
    /// </summary>
    internal int Id { get; private set; }

    /// <summary>
    /// The offer's first day, a part of the key of its row. Empty until the player's row has been read, and "NA" before
    /// the first offer.
    /// </summary>
    internal string Date { get; private set; } = "";

    internal bool HasDate => Date is not ("" or CloudGateway.None);

    /// <summary>The offer has not been closed yet, though its time may be over.</summary>
    internal bool IsOpen => Id is > 0 and < ClosedMark;

    /// <summary>
    /// The open offer's time is over, or the makers have withdrawn it. <see cref="CloseIfOver"/> closes it then.
    /// </summary>
    internal bool IsOver { get; private set; }

    /// <summary>
    /// The player may get another offer, which is chosen by what they have bought. So the choice is made when the cloud
    /// has sent their purchases.
    /// </summary>
    internal bool IsChoiceDue { get; set; }

    /// <summary>The choice is being made: when the purchases are read again, there is no other one.</summary>
    internal void NoteChoice() => IsChoiceDue = false;

    /// <summary>Takes over what the player's row says.</summary>
    internal void Restore(int id, string date)
    {
        Id = id;
        Date = date;
        if (IsOpen)
            IsOver = false;
    }

    /// <param name="id">Below 1 the player gets no offer.</param>
    internal void Give(int id, string today)
    {
        Id = id;
        if (id < 1)
            return;
        Date = today;
        IsOver = false;
    }

    /// <summary>An offer without a first day begins today.</summary>
    internal void SetMissingDate(string today)
    {
        if (!HasDate)
            Date = today;
    }

    internal void MarkAsOver() => IsOver = true;

    /// <summary>Called before the player's row is written, while no offer is announced or sold.</summary>
    internal void CloseIfOver()
    {
        if (IsOpen && IsOver)
            Id += ClosedMark;
    }

    /// <summary>Called when the row of a new player is made.</summary>
    internal void SetNoDate() => Date = CloudGateway.None;

    /// <summary>Called when another player logs in. Until their row has been read, the date is unknown.</summary>
    internal void ForgetDate() => Date = "";

    internal void ForgetId() => Id = 0;
}
