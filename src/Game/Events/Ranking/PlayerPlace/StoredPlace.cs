using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament, as this device stores it in its settings. After a start of the game the
/// place is known from here until the cloud has answered.
/// </summary>
/// <param name="prefix">Stands before the name of each setting: every kind of tournament has its own.</param>
internal sealed class StoredPlace(string prefix)
{
    private readonly string idKey = prefix + "TournamentId",
        slotKey = prefix + "TournamentSlotId",
        startKey = prefix + "TournamentStartTime",
        endKey = prefix + "TournamentEndTime",
        claimStatusKey = prefix + "TournamentRewardClaimStatus",
        scoreKey = prefix + "TournamentTotalScore",
        pendingScoreKey = prefix + "TournamentUntoldScore";

    /// <summary>0 without a place.</summary>
    public int TournamentId
    {
        get => Settings.GetInt(idKey);
        set => Settings.SetInt(idKey, value);
    }

    public DateTime End => DateText.Read(Settings.GetText(endKey));

    public int Score
    {
        get => Settings.GetInt(scoreKey);
        set => Settings.SetInt(scoreKey, value);
    }

    /// <summary>
    /// Points that the player has won since the game was started, before the cloud had answered. They are added to
    /// <see cref="Score"/> when it does.
    /// </summary>
    public int PendingScore
    {
        get => Settings.GetInt(pendingScoreKey);
        set => Settings.SetInt(pendingScoreKey, value);
    }

    public void DeletePendingScore() => Settings.Delete(pendingScoreKey);

    public SlotPlace Read()
    {
        var isPrizeTaken = Settings.GetInt(claimStatusKey) != 0;
        return new SlotPlace(TournamentId, Settings.GetInt(slotKey), Settings.GetText(startKey), isPrizeTaken);
    }

    /// <summary>Whether the prize is taken is left to the cloud, which says so at each start of the game.</summary>
    public void Store(SlotPlace place, string endTime, int score)
    {
        TournamentId = place.TournamentId;
        Settings.SetInt(slotKey, place.SlotNumber);
        Settings.SetText(startKey, place.StartTime);
        Settings.SetText(endKey, endTime);
        Score = score;
    }

    /// <summary>There is no place any more. Here a setting that is 0 or empty says the same as a deleted one.</summary>
    public void Clear()
    {
        foreach (var key in (string[])[idKey, slotKey, claimStatusKey, scoreKey])
            Settings.SetInt(key, 0);
        Settings.SetText(startKey, "");
        Settings.Delete(endKey, pendingScoreKey);
    }

    // ---- Points of a place whose tournament has not begun: stored under the same names with the tournament's id ----

    private string[] PointKeys => [scoreKey, pendingScoreKey];

    public void BackUpPoints(int tournamentId)
    {
        foreach (var key in PointKeys)
            Settings.SetInt(BackupKey(key, tournamentId), Settings.GetInt(key));
    }

    public void RestorePoints(int tournamentId)
    {
        foreach (var key in PointKeys)
        {
            var backupKey = BackupKey(key, tournamentId);
            Settings.SetInt(key, Settings.GetInt(backupKey));
            Settings.Delete(backupKey);
        }
    }

    private static string BackupKey(string key, int tournamentId) =>
        key + tournamentId.ToString(CultureInfo.InvariantCulture);
}
