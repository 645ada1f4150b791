using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What this device stores of the tournament over five or ten levels, so that it goes on after a new start of the game.
/// The tournament itself is stored while its levels can be played. Its end stays until they can't return any more.
/// </summary>
internal static class StoredLevelTournament
{
    /// <summary>
    /// Settings keys: the tournament as <see cref="LevelTournament.Write"/> writes it, and its rewards.
    /// </summary>
    private const string DetailsKey = "LevelTournamentDetails",
        RewardsKey = "LevelTournamentRewardsDetails";

    /// <summary>Settings key: the end, kept only while the levels can be played.</summary>
    private const string PlayableUntilKey = "LevelTournamentStatus";

    /// <summary>
    /// Settings keys: the end by the device's clock, and by the trusted one, which a player can't move. Both stay while
    /// the levels may return.
    /// </summary>
    private const string EndKey = "LevelTournamentEndTime",
        TrustedEndKey = "LevelEventCompleteUnbiased";

    /// <summary>Settings key: there from the moment when a window has told the player of the tournament.</summary>
    private const string ToldKey = "LevelTournamentPopup";

    // ---- The tournament ----

    public static LevelTournament Read() =>
        LevelTournament.Read(Settings.GetText(DetailsKey), Settings.GetText(RewardsKey));

    /// <summary>The end while the levels can be played; empty while they can't.</summary>
    public static string PlayableUntil => Settings.GetText(PlayableUntilKey);

    /// <summary>The levels can be played from now on.</summary>
    public static void Store(LevelTournament tournament, TimeSpan left)
    {
        Settings.SetText(DetailsKey, tournament.Write());
        Settings.SetText(RewardsKey, tournament.RewardText);
        Settings.SetText(PlayableUntilKey, tournament.EndTime);
        Settings.SetText(EndKey, tournament.EndTime);
        StoreTimeLeft(left);
    }

    /// <summary>Stores the same texts under other settings keys.</summary>
    public static void CopyTo(string detailsKey, string rewardsKey)
    {
        Settings.SetText(detailsKey, Settings.GetText(DetailsKey));
        Settings.SetText(rewardsKey, Settings.GetText(RewardsKey));
    }

    /// <summary>The levels can't be played any more. The end stays stored.</summary>
    public static void Delete() => Settings.Delete(DetailsKey, PlayableUntilKey, RewardsKey);

    // ---- Its end ----

    /// <summary>In UTC, as the cloud's tables write it.</summary>
    public static string EndTime => Settings.GetText(EndKey);

    public static void StoreTimeLeft(TimeSpan left) => EventEnd.Store(TrustedEndKey, left);

    /// <summary>How much time is left to play the levels. If a clock is wrong, this stores another end.</summary>
    public static TimeSpan FindTimeLeft() => EventEnd.FindTimeLeft(TrustedEndKey);

    /// <summary>The same for levels that the player waits for.</summary>
    public static TimeSpan FindTimeLeftForRepeat() => EventEnd.FindWaitLeft(TrustedEndKey, EventEnd.Longest);

    /// <summary>The tournament is over for good.</summary>
    public static void DeleteEnd()
    {
        Settings.Delete(EndKey);
        ForgetTold();
    }

    // ---- Whether the player knows of it ----

    /// <summary>A window has told the player that the tournament runs.</summary>
    public static bool IsTold => Settings.Has(ToldKey);

    public static void NoteTold() => Settings.SetInt(ToldKey, 1);

    /// <summary>The map announces the tournament again.</summary>
    public static void ForgetTold() => Settings.Delete(ToldKey);
}
