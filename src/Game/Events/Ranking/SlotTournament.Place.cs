using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where the player takes part in a ranked tournament, and with how many points. <see cref="PlayerPlace"/> stores both
/// on this device, and the cloud's answers bring them up to date.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private PlayerPlace PlayerPlace => field ??= new PlayerPlace(Names.SettingsPrefix);

    public int TournamentId => PlayerPlace.Place.TournamentId;

    public int SlotNumber => PlayerPlace.Place.SlotNumber;

    public int PlayerScore => PlayerPlace.Score;

    /// <summary>
    /// The tournament in which the player has a place, as soon as the game starts. <see cref="TournamentId"/> is still
    /// 0 then: it follows when the cloud is asked.
    /// </summary>
    internal int StoredId => PlayerPlace.StoredId;

    /// <summary>The player's stored place counts no more.</summary>
    internal void ClearStoredId() => PlayerPlace.ClearStoredId();

    // ---- The cloud's answers ----

    /// <summary>
    /// The player has a place, or may have one. <see cref="SetPlace"/> follows when their row has been read.
    /// </summary>
    public void ExpectPlace(int tournamentId, int score) => PlayerPlace.ExpectRow(tournamentId, score);

    public void SetPlace(SlotPlaceRow row, string endTime)
    {
        DropClaimIfPaidElsewhere(row);
        EndClock.MoveEnd(DateText.Read(endTime) - Clock.UtcNow);
        PlayerPlace.ApplyRow(row, endTime);

        // The player may have won points of which the cloud has not heard.
        var isCloudBehind = PlayerScore > row.Score;
        if (isCloudBehind && !row.IsPrizeTaken)
            SendScore();
    }

    /// <summary>This device may have asked for the prize, too, but it must not be paid twice.</summary>
    private void DropClaimIfPaidElsewhere(SlotPlaceRow row)
    {
        var hasOtherDeviceClaimed = row.ClaimedBy is not null && row.ClaimedBy != PrizeClaim.EnsureDeviceName();
        if (hasOtherDeviceClaimed)
            UnpaidClaim.Remove(row.TournamentNumber);
    }

    // ---- A tournament that has not begun yet ----

    /// <summary>
    /// Puts the place aside until its tournament begins. Say, the device's clock was a week ahead when the player
    /// joined, and has been put right since. Meanwhile they can join another tournament.
    /// </summary>
    private void Postpone()
    {
        PlayerPlace.Postpone();
        ResetTournament();
    }

    /// <summary>Without a place, the player gets back one that was put aside, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    internal int RestorePostponedPlace() => PlayerPlace.RestorePostponed();
}
