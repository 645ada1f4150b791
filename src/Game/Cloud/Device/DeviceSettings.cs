namespace Pelloria.Game;

/// <summary>
/// Names the settings that stay with the device when another player takes it over. All others go with the player:
/// whoever adds a setting that is the device's adds it here, too.
/// </summary>
internal static class DeviceSettings
{
    /// <summary>
    /// How the keys of the device's settings begin: "FaultyLevel_" stands for "FaultyLevel_12" and all others like it.
    /// Their spelling, wrong or not, is that of the files which players have.
    /// </summary>
    private static readonly string[] Beginnings =
    [
        // Sound, screen, language.
        "isMusicEnabled", "isSoundEnabled", "MusicVolume", "isFullScreen", "notificationsEnabled", "isTapOnPowerEnable",
        "CurrentLanguage", "DefaultLanguage", "systemLanguageOnLaunch", "LastSelectedLanguage",
        // The program, and who may test it.
        "launchCount", "TrustedTime", "CurrentAppVersion", "Game_Version_Name", GameUpdateOffer.OfferedKey,
        "isLocalTestDevice", "Password", "isWithCreator", "isVideoRecordEnabled",
        // Advertisements.
        "removeAds", "UserAvailableForAds", "AdsEnabledForUser",
        // Consent.
        "isUserConsentTaken", "ConsentReceived", "ConsentTimeStamp", "GDPR_user", "ads_personalized",
        "PersionalizeEnabled", "HasUserConsent", "userage",
        // Logins.
        "UserUniqueId", "Facebook", "isFacebookLoginSucessfully", "AcceptedFriendRequests", "IsFirstTimeLoggedIn",
        "IsDefaultLogin", "UserEmailId", "PreviousEmailId",
        // Values and files that the makers change for all players.
        .. ConstantRow.All, .. TelephoneConstants.All.Select(constant => constant.Row), "LeaderBoard_",
        MakersConstants.SocialSwitch, RetriesWriteBack.WrittenBackAt, "spl_",
        "LastXmlVersion", "UserLevelVersion", "RuntimeEpisode_", "LevelUpdateForVersion_",
        "FaultyLevel_", "SpotAd", "currentVersion", "sessionWise", "DateAndTimePatch", "KidsIconDownloade",
        "ads_frequency_attempt",
        // Repairs that run once: the next start would "repair" whoever is new.
        "DataUpdate", "DataFilesUpdate", "NewVersionWith", "TotalLevelBeforeUpdate", "EpisodeRewardPrefsSet",
        "ResetAllTournamentData", "LeaguePrefsResetManually", "Slot_set", "SlotTimeSetManually",
        // Only earlier versions of the game wrote this.
        "newPowersAddedInXml",
    ];

    /// <summary>Whether a setting goes with the player.</summary>
    internal static bool IsOfPlayer(string key) =>
        !Array.Exists(Beginnings, beginning => key.StartsWith(beginning, StringComparison.Ordinal));
}
