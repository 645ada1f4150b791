using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament, as others see it and as the cloud's answers change it.
/// <see cref="OwnPlace"/> holds and stores it.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private OwnPlace Own => field ??= new OwnPlace(Prefix);

    public int TournamentId => Own.Place.TournamentId;

    public int SlotNumber => Own.Place.SlotNumber;

    public string TournamentStartTime => Own.Place.StartTime;

    public int OwnScore => Own.Score;

    /// <summary>
    /// The tournament in which the player has a place. It is known as soon as the game starts, before the cloud has
    /// answered; 0 without one.
    /// </summary>
    internal int StoredId => Own.StoredId;

    /// <summary>The player's stored place counts no more.</summary>
    internal void ForgetPlace() => Own.ForgetStoredId();

    // ---- The cloud's answers ----

    public void ExpectPlace(int tournamentId, int score) => Own.ExpectRow(tournamentId, score);

    public void SetPlace(SlotPlaceRow row, string endTime)
    {
        DropClaimIfPaidElsewhere(row);
        // The clock comes first: OnEndKnown asks how much time is left.
        EndClock.MoveEnd(DateText.Read(endTime) - Clock.Utc);
        OnEndKnown();
        Own.TakeRow(row, endTime);

        // OwnScore has the points now that were won before this answer, and that the cloud does not know.
        var isCloudBehind = OwnScore > row.Score;
        if (isCloudBehind && !row.IsPrizeTaken && hasAskedForPlace)
            ReportScore();
    }

    /// <summary>This device may have asked for the prize, too, but it must not be paid twice.</summary>
    private void DropClaimIfPaidElsewhere(SlotPlaceRow row)
    {
        var hasOtherDeviceClaimed =
            row.ClaimedBy is not null && row.ClaimedBy != CoinLedger.Current.CountChanges().Device;
        if (hasOtherDeviceClaimed)
            Claim.TryDelete(row.TournamentNumber);
    }

    /// <summary>
    /// The cloud has a place for the player, and says when its tournament ends. While that runs, each answer says so
    /// again.
    /// </summary>
    protected virtual void OnEndKnown() { }

    // ---- A tournament that has not begun yet ----

    /// <summary>
    /// The player has a place, but by the device's clock the tournament has not begun yet: the clock is wrong, or was
    /// when they joined. Puts the place aside until that time, so that the player can join another tournament
    /// meanwhile.
    /// </summary>
    private void Postpone()
    {
        Own.Postpone();
        ResetTournament();
    }

    /// <summary>Without a place, the player gets back one that was postponed, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    internal int TakeUpPlace() => Own.TakeUpPostponed();
}
