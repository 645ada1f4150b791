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
        claimStatusKey = prefix + "claimStatus",
        scoreKey = prefix + "TournamentTotalScore",
        earlyScoreKey = prefix + "TournamentUntoldScore";

    /// <summary>0 without a place.</summary>
    public int TournamentId
    {
        get => Settings.GetInt(idKey);
        set => Settings.SetInt(idKey, value);
    }

    /// <summary>The group of players that compete with each other.</summary>
    public int SlotNumber => Settings.GetInt(slotKey);

    /// <summary>In UTC, as the cloud's tables write it: 2026-05-01 18:30:00.</summary>
    public string StartTime => Settings.GetText(startKey);

    public DateTime End => DateText.Read(Settings.GetText(endKey));

    /// <summary>1 once the cloud knows that the player has taken the prize.</summary>
    public int ClaimStatus => Settings.GetInt(claimStatusKey);

    public int Score
    {
        get => Settings.GetInt(scoreKey);
        set => Settings.SetInt(scoreKey, value);
    }

    /// <summary>
    /// Points that the player has won since the game was started, before the cloud had answered. They are added to
    /// <see cref="Score"/> when it does.
    /// </summary>
    public int EarlyScore
    {
        get => Settings.GetInt(earlyScoreKey);
        set => Settings.SetInt(earlyScoreKey, value);
    }

    public void DeleteEarlyScore() => Settings.Delete(earlyScoreKey);

    public void Store(int tournamentId, int slotNumber, string startTime, string endTime, int score)
    {
        TournamentId = tournamentId;
        Settings.SetInt(slotKey, slotNumber);
        Settings.SetText(startKey, startTime);
        Settings.SetText(endKey, endTime);
        Score = score;
    }

    public void Clear()
    {
        foreach (var key in (string[])[idKey, slotKey, claimStatusKey, scoreKey])
            Settings.SetInt(key, 0);
        Settings.SetText(startKey, "");
        Settings.Delete(endKey, earlyScoreKey);
    }

    // ---- While the place is postponed, its points are stored under the same names with the tournament's id ----

    public void PutPointsAside(int tournamentId)
    {
        foreach (var key in (string[])[scoreKey, earlyScoreKey])
            Settings.SetInt(AsideKey(key, tournamentId), Settings.GetInt(key));
    }

    public void TakePointsBack(int tournamentId)
    {
        foreach (var key in (string[])[scoreKey, earlyScoreKey])
        {
            Settings.SetInt(key, Settings.GetInt(AsideKey(key, tournamentId)));
            Settings.Delete(AsideKey(key, tournamentId));
        }
    }

    private static string AsideKey(string key, int tournamentId) =>
        key + tournamentId.ToString(CultureInfo.InvariantCulture);
}
