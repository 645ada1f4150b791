using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>The files that keep what the player has reached, owns and has bought.</summary>
public sealed class ProfileFiles
{
    public const string LevelFileName = "LevelData.xml";
    public const string EventLevelFileName = "Theme_LevelData.xml";
    public const string UserFileName = "UserData.xml";
    public const string PurchaseFileName = "PurchaseDetails.xml";
    public const string OtherGamesFileName = "SpotAdData.xml";

    /// <summary>Coins, powers and the first day of play.</summary>
    public ProfileFile User { get; } = new(UserFileName, "DataFiles/UserData");

    /// <summary>The records of the road's levels.</summary>
    internal LevelFile RoadLevels { get; } =
        new(new ProfileFile(LevelFileName, "DataFiles/LevelData"), ofEvents: false);

    /// <summary>The records of the levels of all events.</summary>
    internal LevelFile EventLevels { get; } =
        new(new ProfileFile(EventLevelFileName, "DataFiles/Theme_LevelData"), ofEvents: true);

    internal ProfileFile Purchases { get; } = new(PurchaseFileName, "DataFiles/PurchaseDetails");

    /// <summary>Other games of the makers, which this one advertises.</summary>
    internal ProfileFile OtherGames { get; } = new(OtherGamesFileName, "DataFiles/SpotAdData");

    /// <summary>Opens all files, and brings those of older versions up to date.</summary>
    internal void Open()
    {
        RoadLevels.File.Open();
        EventLevels.File.Open();
        User.Open();
        Purchases.Open();
        new DataPatches(this).Apply();
        LocalGameList.OpenFile(OtherGames);
    }

    /// <summary>
    /// A player who was here before returns with the files that they had. These may come from an older version. They
    /// are not saved yet.
    /// </summary>
    internal void Replace(IReadOnlyDictionary<string, XDocument> files)
    {
        User.Replace(files[UserFileName]);
        RoadLevels.File.Replace(files[LevelFileName]);
        EventLevels.File.Replace(files.GetValueOrDefault(EventLevelFileName));
        Purchases.Replace(files.GetValueOrDefault(PurchaseFileName));
        new DataPatches(this).ApplyAll();
    }

    /// <summary>Saves all but the list of other games, which is the same for everybody.</summary>
    internal void Save()
    {
        User.Save();
        RoadLevels.Save();
        EventLevels.Save();
        Purchases.Save();
    }
}
