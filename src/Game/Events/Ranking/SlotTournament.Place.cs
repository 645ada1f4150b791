using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where the player takes part in a ranked tournament, and with how many points. <see cref="OwnPlace"/> stores both on
/// this device, and the cloud's answers bring them up to date.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private OwnPlace OwnPlace => field ??= new OwnPlace(Names.SettingsPrefix);

    public int TournamentId => OwnPlace.Place.TournamentId;

    public int SlotNumber => OwnPlace.Place.SlotNumber;

    public int OwnScore => OwnPlace.Score;

    /// <summary>
    /// The tournament in which the player has a place, as soon as the game starts. <see cref="TournamentId"/> is still
    /// 0 then: it follows when the cloud is asked.
    /// </summary>
    internal int StoredId => OwnPlace.StoredId;

    /// <summary>The player's stored place counts no more.</summary>
    internal void ForgetPlace() => OwnPlace.ForgetStoredId();

    // ---- The cloud's answers ----

    public void ExpectPlace(int tournamentId, int score) => OwnPlace.ExpectRow(tournamentId, score);

    public void SetPlace(SlotPlaceRow row, string endTime)
    {
        DropClaimIfPaidElsewhere(row);
        EndClock.MoveEnd(DateText.Read(endTime) - Clock.Utc);
        OwnPlace.TakeRow(row, endTime);

        // The player may have won points of which the cloud has not heard.
        var isCloudBehind = OwnScore > row.Score;
        if (isCloudBehind && !row.IsPrizeTaken)
            SendScore();
    }

    /// <summary>This device may have asked for the prize, too, but it must not be paid twice.</summary>
    private void DropClaimIfPaidElsewhere(SlotPlaceRow row)
    {
        var hasOtherDeviceClaimed = row.ClaimedBy is not null && row.ClaimedBy != PrizeClaim.NameThisDevice();
        if (hasOtherDeviceClaimed)
            UnpaidClaim.TakeOut(row.TournamentNumber);
    }

    // ---- A tournament that has not begun yet ----

    /// <summary>
    /// Puts the place aside until its tournament begins. Say, the device's clock was a week ahead when the player
    /// joined, and has been put right since. Meanwhile they can join another tournament.
    /// </summary>
    private void Postpone()
    {
        OwnPlace.Postpone();
        ResetTournament();
    }

    /// <summary>Without a place, the player gets back one that was put aside, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    internal int TakeUpPlace() => OwnPlace.TakeUpPostponed();
}
