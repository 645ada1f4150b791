namespace Pelloria.Game;

/// <summary>The offer that is made to this player alone, as their row in the cloud names it. What it sells is with <see cref="OfferController"/>.</summary>
internal sealed class OwnOffer
{
    private const int Ended = 100;

    private bool isChoiceDue;

    /// <summary>1 to 99 while it runs, 100 more when it has ended, and 0 without one.</summary>
    internal int Id { get; private set; }

    /// <summary>Its first day, which is part of its row's key. Empty until the player's row has been read, and "NA" before the first offer.</summary>
    internal string Date { get; private set; } = "";

    internal bool IsRunning => Id is > 0 and < Ended;

    /// <summary>The offer has been given or found in the player's row, and its end is still to come.</summary>
    internal bool IsAwaited { get; private set; }

    internal bool HasDate => Date is not ("" or CloudGateway.None);

    /// <summary>The player's row has just been read.</summary>
    internal void Take(int id, string date)
    {
        (Id, Date) = (id, date);
        if (IsRunning) IsAwaited = true;
    }

    /// <summary>The player gets an offer. Below 1 is none.</summary>
    internal void Give(int id, string today)
    {
        Id = id;
        if (id < 1) return;
        (IsAwaited, Date) = (true, today);
    }

    internal void DateFrom(string today)
    {
        if (!HasDate) Date = today;
    }

    /// <summary>It is over, or the makers have withdrawn it.</summary>
    internal void StopAwaiting() => IsAwaited = false;

    /// <summary>Neither announced nor sold: unless that is still to come, the row learns that it has ended.</summary>
    internal void EndUnlessAwaited()
    {
        if (IsRunning && !IsAwaited) Id += Ended;
    }

    /// <summary>The player's row is being made.</summary>
    internal void BeginWithout() => Date = CloudGateway.None;

    /// <summary>Somebody else plays, whose row has not been read yet.</summary>
    internal void ForgetDate() => Date = "";

    internal void ForgetId() => Id = 0;

    // ---- The next one ----

    /// <summary>An offer is chosen by what the player has bought, so the choice waits for their purchases.</summary>
    internal void ChooseNext(bool isDue) => isChoiceDue = isDue;

    /// <returns>Whether the choice was due. From now on it is not.</returns>
    internal bool TakeChoice()
    {
        var wasDue = isChoiceDue;
        isChoiceDue = false;
        return wasDue;
    }
}
