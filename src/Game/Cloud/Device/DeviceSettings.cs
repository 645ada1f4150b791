namespace Pelloria.Game;

/// <summary>
/// Names the settings that stay with the device when another player takes it over. All others go with the player:
/// whoever adds a setting that is the device's adds its key here, too. The keys are spelt, rightly or not, as in the
/// files that players have.
/// </summary>
internal static class DeviceSettings
{
    private static readonly HashSet<string> Keys =
    [
        // Sound, screen, language.
        "isMusicEnabled", "isSoundEnabled", "MusicVolume", "isFullScreen", "notificationsEnabled", "isTapOnPowerEnable",
        "CurrentLanguage", "DefaultLanguage", "systemLanguageOnLaunch", "LastSelectedLanguage",
        // The program, and who may test it.
        "launchCount", "TrustedTime", "CurrentAppVersion", "Game_Version_Name", GameUpdateOffer.OfferedKey,
        "isLocalTestDevice", "Password", "isWithCreator", "isVideoRecordEnabled",
        // Advertisements.
        "removeAds", "UserAvailableForAds", "AdsEnabledForUser", "ads_frequency_attempt", "DateAndTimePatch",
        "KidsIconDownloade",
        // Consent.
        "isUserConsentTaken", "ConsentReceived", "ConsentTimeStamp", "GDPR_user", "PersionalizeEnabled",
        "HasUserConsent", "userage",
        // Logins.
        "UserUniqueId", "isFacebookLoginSucessfully", "IsFirstTimeLoggedIn", "IsDefaultLogin", "UserEmailId",
        "PreviousEmailId",
        // Values and files that the makers change for all players.
        .. ConstantRow.All, .. TelephoneConstants.All.Select(constant => constant.Setting), MakersConstants.SocialSwitch,
        RetriesWriteBack.WrittenBackAt, RetriesWriteBack.LevelRetries, RetriesWriteBack.DefaultRetries,
        "LastXmlVersion", "UserLevelVersion",
        // Repairs that run once: the next start would "repair" whoever is new.
        "DataFilesUpdate", "TotalLevelBeforeUpdate", "EpisodeRewardPrefsSet", "ResetAllTournamentData",
        "LeaguePrefsResetManually", "Slot_set", "SlotTimeSetManually",
        // Only earlier versions of the game wrote this.
        "newPowersAddedInXml",
    ];

    /// <summary>How the keys of whole groups begin: "FaultyLevel_" stands for "FaultyLevel_12" and the like.</summary>
    private static readonly string[] Groups =
    [
        // The account of the friends' network, and which messages each account has accepted.
        "Facebook", "AcceptedFriendRequests",
        "ads_personalized",
        // The makers' other games: pictures, and clips that advertise them.
        "SpotAd", "currentVersion", "sessionWise",
        // Levels that were downloaded or mended.
        "RuntimeEpisode_", "LevelUpdateForVersion_", "FaultyLevel_",
        // Repairs that run once.
        "DataUpdate", "NewVersionWith",
    ];

    /// <summary>Whether a setting goes with the player.</summary>
    internal static bool IsOfPlayer(string key) =>
        !Keys.Contains(key) && !Array.Exists(Groups, start => key.StartsWith(start, StringComparison.Ordinal));
}
