namespace Pelloria.Game;

/// <summary>
/// Names the settings that stay with the device when another player takes it over. All others go with the player:
/// whoever adds a setting that is the device's adds its key here, too.
/// </summary>
internal static class DeviceSettings
{
    /// <summary>
    /// Keys without a constant are texts here, as they stand in players' files, rightly spelt or not.
    /// </summary>
    private static readonly HashSet<string> Keys =
    [
        // Sound, screen, language.
        AudioManager.MusicKey,
        AudioManager.SoundKey,
        MusicVolumeSlider.VolumeKey,
        DeviceScreen.FullScreenKey,
        SettingsScreen.NotificationKey,
        PieceTaps.TapToFireKey,
        LanguageList.LanguageKey,
        LanguageList.HasChosenKey,
        SceneLocaleManager.ChosenKey,
        SceneLocaleManager.LaunchKey,
        "DefaultLanguage",
        // The program, and who may test it.
        UpdateReward.OldVersionKey,
        GameUpdateOffer.OfferedKey,
        TestDevice.Key,
        VersionGate.PasswordKey,
        "CurrentAppVersion",
        "TrustedTime",
        "isVideoRecordEnabled",
        // Advertisements.
        AdRemoval.OwnedKey,
        ClipCounts.CountedWithClipsKey,
        ClipCounts.CountedWithAdsEnabledKey,
        ClipFrequency.LevelsPerClipKey,
        StoredPictureDates.MissingNotedKey,
        ReadyGames.KidsIconsKey,
        // Videos about the makers' other games.
        HouseVideoList.VersionKey,
        HouseVideoList.CountKey,
        HouseVideoDownloads.LimitKey,
        HouseVideoLibrary.MaxSeenKey,
        // What the makers have configured for all players.
        RescueOffer.NoClipKey,
        BoostChoices.CarryKey,
        // Consent.
        ConsentController.AnsweredKey,
        ConsentController.AgreedToAllKey,
        ConsentData.TermsKey,
        ConsentData.TermsTimeKey,
        ConsentData.EuropeKey,
        "HasUserConsent",
        "userage",
        // Logins.
        UserProfile.IdKey,
        SocialAccount.HasLoggedInKey,
        FirstLoginGift.IsOverKey,
        MailAccount.AddressKey,
        MailAccount.LastAddressKey,
        // Values and files that the makers change for all players.
        ConstantRow.OfferPauseDays,
        .. PhoneConstants.All.Select(constant => constant.Setting),
        ServerConstants.SocialSwitch,
        RetriesWriteBack.WrittenBackAt,
        RetriesWriteBack.LevelRetries,
        RetriesWriteBack.DefaultRetries,
        // Repairs that run once: the next start would "repair" whoever is new.
        LevelRowPatches.FirstVersionFlag,
        OldUsedLevelSets.DoneKey,
        SlotTimeRepair.RepairedKey,
        "TotalLevelBeforeUpdate",
        "EpisodeRewardPrefsSet",
        "ResetAllTournamentData",
        "LeaguePrefsResetManually",
        // Only earlier versions of the game wrote this.
        "newPowersAddedInXml",
    ];

    /// <summary>How the keys of whole groups begin: "FaultyLevel_" stands for "FaultyLevel_12" and the like.</summary>
    private static readonly string[] Groups =
    [
        // The account of the friends' network, and which messages each account has accepted.
        "Facebook",
        FriendInbox.AcceptedKey,
        // Consent to adverts by the player's data.
        "ads_personalized",
        // Pictures of the makers' other games.
        "SpotAd",
        // Levels that were downloaded or mended.
        "RuntimeEpisode_",
        "LevelUpdateForVersion_",
        DownloadHistory.DeviceKeyStart,
        // Repairs that run once.
        "DataUpdate",
        "NewVersionWith",
    ];

    /// <summary>Whether a setting goes with the player.</summary>
    internal static bool BelongsToPlayer(string key) =>
        !Keys.Contains(key) && !Array.Exists(Groups, start => key.StartsWith(start, StringComparison.Ordinal));
}
