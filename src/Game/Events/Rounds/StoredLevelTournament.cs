using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What this device stores of the tournament over five or ten levels, so that it goes on after a new start of the game.
/// Once it is won, its levels may return in a harder form: what will return, and when, is stored beside it.
/// </summary>
internal static class StoredLevelTournament
{
    /// <summary>
    /// Settings keys: the running tournament as <see cref="LevelTournament.Write"/> writes it, and its rewards.
    /// </summary>
    private const string DetailsKey = "LevelTournamentDetails",
        RewardsKey = "LevelTournamentRewardsDetails";

    /// <summary>
    /// Settings keys: until when the tournament runs, by the device's clock and by the trusted one, which a player
    /// can't move. Kept as long as the levels may return.
    /// </summary>
    private const string EndKey = "LevelTournamentEndTime",
        TrustedEndKey = "LevelEventCompleteUnbiased";

    /// <summary>Settings key: the same time, kept only while the levels can be played.</summary>
    private const string PlayableUntilKey = "LevelTournamentStatus";

    /// <summary>Settings key: there from the moment when a window has told the player of the tournament.</summary>
    private const string ToldKey = "LevelTournamentPopup";

    /// <summary>Settings keys: the tournament whose levels will return, and its rewards.</summary>
    private const string ReturningDetailsKey = "LevelTournamentDetails_Repeat",
        ReturningRewardsKey = "LevelTournamentRewardsDetails_Repeat";

    /// <summary>Settings keys: when they will return, by the device's clock and by the trusted one.</summary>
    private const string ReturnKey = "LevelTournament_RepeatModeStartTime",
        TrustedReturnKey = "LevelTournament_RepeatModeStartTime_Unbiased";

    /// <summary>In UTC, as the cloud's tables write it.</summary>
    public static string EndTime => Settings.GetText(EndKey);

    /// <summary>The same time while the levels can be played; empty while they can't.</summary>
    public static string PlayableUntil => Settings.GetText(PlayableUntilKey);

    /// <summary>A window has told the player that the tournament runs.</summary>
    public static bool IsTold => Settings.Has(ToldKey);

    public static void NoteTold() => Settings.SetInt(ToldKey, 1);

    // ---- The running tournament ----

    public static LevelTournament Read() =>
        LevelTournament.Read(Settings.GetText(DetailsKey), Settings.GetText(RewardsKey));

    /// <summary>The levels can be played from now on.</summary>
    public static void Store(LevelTournament tournament, TimeSpan left)
    {
        Settings.SetText(DetailsKey, tournament.Write());
        Settings.SetText(RewardsKey, tournament.RewardText);
        Settings.SetText(PlayableUntilKey, tournament.EndTime);
        Settings.SetText(EndKey, tournament.EndTime);
        StoreTimeLeft(left);
    }

    public static void StoreTimeLeft(TimeSpan left) => EventEnd.Store(TrustedEndKey, left);

    /// <summary>If a clock stands wrong, this stores another end; so do the other two that find a time.</summary>
    public static TimeSpan FindTimeLeft() => EventEnd.FindTimeLeft(TrustedEndKey, EndTime);

    /// <summary>The levels can't be played any more. If they will return, that stays stored.</summary>
    public static void Delete() => Settings.Delete(DetailsKey, PlayableUntilKey, RewardsKey);

    // ---- Levels that will return ----

    public static bool WillReturn => Settings.Has(ReturningDetailsKey);

    /// <summary>The running tournament will return in its harder form.</summary>
    public static void KeepForReturn(TimeSpan wait)
    {
        Settings.SetText(ReturningDetailsKey, Settings.GetText(DetailsKey));
        Settings.SetText(ReturningRewardsKey, Settings.GetText(RewardsKey));
        StoreWait(wait);
    }

    public static LevelTournament ReadReturning() =>
        LevelTournament.Read(Settings.GetText(ReturningDetailsKey), Settings.GetText(ReturningRewardsKey));

    public static void StoreWait(TimeSpan wait)
    {
        Settings.SetText(ReturnKey, DateText.WriteForTables(CloudSession.GetUtcNow() + wait));
        EventEnd.Store(TrustedReturnKey, wait);
    }

    /// <param name="longest">If more is left, a clock stands wrong, and the wait starts over.</param>
    public static TimeSpan FindWaitLeft(TimeSpan longest) =>
        EventEnd.FindWaitLeft(TrustedReturnKey, Settings.GetText(ReturnKey), longest);

    /// <summary>How much time is left to play the levels that will return.</summary>
    public static TimeSpan FindTimeLeftForReturning() =>
        EventEnd.FindWaitLeft(TrustedEndKey, EndTime, EventEnd.Longest);

    /// <summary>The wait is over. The map announces the levels again.</summary>
    /// <returns>The tournament, which begins at the moment that was stored for its return.</returns>
    public static LevelTournament TakeReturning()
    {
        var returning = ReadReturning();
        Settings.Delete(ToldKey, ReturningDetailsKey, ReturningRewardsKey);
        return returning with { StartTime = Settings.GetText(ReturnKey, returning.StartTime) };
    }

    /// <summary>The tournament is over for good: no levels will return.</summary>
    public static void DeleteReturning() =>
        Settings.Delete(EndKey, ToldKey, ReturningDetailsKey, ReturningRewardsKey, ReturnKey, TrustedReturnKey);
}
