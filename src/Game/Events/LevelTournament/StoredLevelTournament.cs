using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What this device stores of the tournament over five or ten levels while its levels can be played, so that it goes on
/// after a new start of the game. <see cref="LevelTournamentEnd"/> stays stored for longer.
/// </summary>
internal static class StoredLevelTournament
{
    /// <summary>
    /// Settings keys: the tournament as <see cref="LevelTournament.Write"/> writes it, and its rewards.
    /// </summary>
    private const string DetailsKey = "LevelTournamentDetails",
        RewardsKey = "LevelTournamentRewardsDetails";

    /// <summary>Settings key: the end of the tournament. It is missing while the player waits for its levels.</summary>
    private const string PlayableUntilKey = "LevelTournamentStatus";

    /// <summary>Settings key: there from the moment when a window has told the player of the tournament.</summary>
    private const string AnnouncedKey = "LevelTournamentPopup";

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
        LevelTournamentEnd.Store(tournament.EndTime, left);
    }

    /// <summary>Stores the same texts under other settings keys.</summary>
    public static void CopyTo(string detailsKey, string rewardsKey)
    {
        Settings.SetText(detailsKey, Settings.GetText(DetailsKey));
        Settings.SetText(rewardsKey, Settings.GetText(RewardsKey));
    }

    /// <summary>The levels can't be played any more. That the player knows of the tournament stays stored.</summary>
    public static void Delete() => Settings.Delete(DetailsKey, PlayableUntilKey, RewardsKey);

    // ---- Whether the player knows of it ----

    /// <summary>A window has told the player that the tournament runs.</summary>
    public static bool IsAnnounced => Settings.Has(AnnouncedKey);

    public static void MarkAnnounced() => Settings.SetInt(AnnouncedKey, 1);

    /// <summary>The map announces the tournament again.</summary>
    public static void ClearAnnounced() => Settings.Delete(AnnouncedKey);
}
