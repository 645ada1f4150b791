using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>The files that keep what the player has reached, owns and has bought.</summary>
public sealed partial class UserProfile
{
    public const string LevelFileName = "LevelData.xml";
    public const string EventLevelFileName = "Theme_LevelData.xml";
    public const string UserFileName = "UserData.xml";
    public const string PurchaseFileName = "PurchaseDetails.xml";
    public const string OtherGamesFileName = "SpotAdData.xml";

    /// <summary>Coins, powers and the first day of play.</summary>
    public ProfileFile UserFile { get; } = new(UserFileName, "DataFiles/UserData");

    /// <summary>The records of the road's levels.</summary>
    internal LevelFile RoadLevelFile { get; } =
        new(new ProfileFile(LevelFileName, "DataFiles/LevelData"), ofEvents: false);

    /// <summary>The records of the levels of all events.</summary>
    internal LevelFile EventLevelFile { get; } =
        new(new ProfileFile(EventLevelFileName, "DataFiles/Theme_LevelData"), ofEvents: true);

    /// <summary>Other games of the makers, which this one advertises.</summary>
    internal ProfileFile OtherGamesFile { get; } = new(OtherGamesFileName, "DataFiles/SpotAdData");

    private void OpenFiles()
    {
        var levels = RoadLevelFile.File.Open();
        var eventLevels = EventLevelFile.File.Open();
        var user = UserFile.Open();
        Purchases.File.Open();
        new DataPatches(levels, eventLevels, user).Apply();
        OtherGameList.OpenFile();
    }

    // ---- Another player on this device ----

    /// <summary>
    /// Another account takes over this device: what is owned and was bought starts anew, with the balance that the game
    /// holds.
    /// </summary>
    public void DeleteUserData()
    {
        Purchases.File.StartAnew();
        UserFile.StartAnew();
        Wallet.Write(savesNow: true);
        LaterAdditions.AddPowers(UserFile);
        LoadPowersAndCoins();
    }

    /// <summary>An account that was here before returns, with the files it had.</summary>
    internal void RestoreFiles(IReadOnlyDictionary<string, XDocument> files)
    {
        UserFile.Replace(files[UserFileName]);
        RoadLevelFile.File.Replace(files[LevelFileName]);
        if (files.TryGetValue(EventLevelFileName, out var eventLevels))
            EventLevelFile.File.Replace(eventLevels);
        if (files.TryGetValue(PurchaseFileName, out var purchases))
            Purchases.File.Replace(purchases);

        new DataPatches(files[LevelFileName], EventLevelFile.File.Document!, files[UserFileName]).ApplyAll();
        LaterAdditions.AddPowers(UserFile);
        LoadPowersAndCoins();
        LevelRecords.Load();
        UserFile.Save();
        RoadLevelFile.Save();
        EventLevelFile.Save();
        Purchases.File.Save();
    }
}
