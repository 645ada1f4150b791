namespace Pelloria.Game;

/// <summary>
/// Remembers which offer this player has, since when, and whether it is over. All this is stored in the player's row in
/// the cloud. <see cref="OfferController"/> knows what the offer sells.
/// </summary>
internal sealed class PlayerOffer
{
    /// <summary>
    /// The row stores offer 13 as 13, and as 113 once it is closed. So offers have numbers below 100.
    /// </summary>
    private const int ClosedMark = 100;

    /// <summary>Values of <see cref="Date"/> that are no dates. The player's row may store the second one.</summary>
    private const string Unknown = "",
        NoOfferYet = CloudRow.MissingText;

    /// <summary>An offer goes through these in their order.</summary>
    private enum Status
    {
        /// <summary>The player has never had an offer, or the makers have none for them.</summary>
        None,

        /// <summary>The offer is announced or sold, or will be when the cloud has answered.</summary>
        Running,

        /// <summary>Its time is over, or the makers have withdrawn it. The player's row does not say so yet.</summary>
        Over,

        /// <summary>The player's row says that the offer is over.</summary>
        Closed,
    }

    private Status status;

    /// <summary>The offer's number in the makers' table; below 1 without an offer.</summary>
    internal int Id { get; private set; }

    /// <summary>What the player's row stores: the number, and whether the offer is closed.</summary>
    internal int StoredId => status == Status.Closed ? Id + ClosedMark : Id;

    /// <summary>
    /// The offer's first day, a part of the key of its row. Empty until the player's row has been read, and "NA" before
    /// the first offer.
    /// </summary>
    internal string Date { get; private set; } = Unknown;

    internal bool HasDate => Date is not (Unknown or NoOfferYet);

    internal bool IsRunning => status == Status.Running;

    /// <summary>
    /// Whether an answer of the cloud still matters: the offer was neither replaced nor closed since.
    /// </summary>
    internal bool IsStillOpen(int id)
    {
        var isOpen = status is Status.Running or Status.Over;
        return Id == id && isOpen;
    }

    // ---- An offer, from its beginning to its end ----

    /// <summary>Takes over what the player's row says.</summary>
    internal void Restore(int storedId, string date)
    {
        var isClosed = storedId >= ClosedMark;
        Id = isClosed ? storedId - ClosedMark : storedId;
        Date = date;
        status =
            isClosed ? Status.Closed
            : storedId > 0 ? Status.Running
            : Status.None;
    }

    /// <param name="id">Below 1 the player gets no offer.</param>
    internal void Grant(int id, string today)
    {
        Id = id;
        status = id > 0 ? Status.Running : Status.None;
        if (id > 0)
            Date = today;
    }

    internal void MarkAsOver()
    {
        if (IsRunning)
            status = Status.Over;
    }

    /// <summary>Called before the player's row is written, while no offer is announced or sold.</summary>
    internal void CloseIfOver()
    {
        if (status == Status.Over)
            status = Status.Closed;
    }

    /// <summary>The player who had this offer has left. That of the next one is read with their row.</summary>
    internal void Clear()
    {
        Id = 0;
        status = Status.None;
        Date = Unknown;
    }

    // ---- Its first day ----

    /// <summary>Called when the row of a new player is made.</summary>
    internal void MarkNoOfferYet() => Date = NoOfferYet;

    /// <summary>An offer without a first day begins today.</summary>
    internal void SetDateIfMissing(string today)
    {
        if (!HasDate)
            Date = today;
    }
}
