using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes what is in the player's files into the game: levels, coins, powers and running events. The files themselves
/// have been opened by then.
/// </summary>
internal static class ProfileLoading
{
    /// <summary>Seconds from the reading of the files until events go on.</summary>
    private const float PauseBeforeEvents = 0.5f;

    /// <summary>Spreads the work over some frames after the start, so that the first screen moves meanwhile.</summary>
    internal static IEnumerator<Wait> Run(UserProfile profile)
    {
        yield return Wait.Frame;

        // The levels come first: all else goes by how far the player is.
        LoadLevels(profile.Files);
        LocalGameList.Load();
        LaterAdditions.AddPowers(profile.Files.User);
        LaterAdditions.SkipTreasuresOfLeftEpisodes();
        yield return Wait.Frame;

        LoadPowersAndCoins();
        LevelRecordIds.Update();
        PlayingDays.Load();
        DescribeDevice();
        yield return Wait.Seconds(PauseBeforeEvents);

        InstalledGames.DetectPartnerGames(reportsInstalls: false);
        ResumeEvents();
        profile.HaveEventsResumed = true;
    }

    private static void DescribeDevice()
    {
        ScreenShape.Initialize();
        // Reports only know telephones and tablets.
        BuildInfo.DeviceKind = "Phone";
    }

    private static void ResumeEvents()
    {
        StoredEvents.Resume();
        StoredEvents.ResetOldTournaments();
    }

    private static void LoadLevels(ProfileFiles files)
    {
        LevelRecords.Load();
        LaterAdditions.UnlockFirstNewLevel();
        LevelGaps.Fill(LevelRecords.Road, UserProfile.TotalLevels, files.RoadLevels);
        if (!GameEditor.IsMakingLevels)
            LevelGaps.Fill(EventLevels.Records, EventLevels.Count, files.EventLevels);
    }

    /// <summary>
    /// Takes powers and coins from the file into the game. Only from then on may they be compared with the cloud.
    /// </summary>
    internal static void LoadPowersAndCoins()
    {
        var profile = UserProfile.Instance;
        if (profile.Files.User.Root is not { } root)
            return;
        OwnedPowers.Load(root);
        Wallet.Load(root);
        CoinSync.Current.Open();
        profile.IsLoaded = true;
    }
}
