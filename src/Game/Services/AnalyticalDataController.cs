/*
 * Keeps a list of level attempts in memory and mirrors it in an XML file in the data folder.
 * OnCreate fills the list from that file through Read. Other code puts the running attempt in
 * CurrentLevelData, and SaveData then appends it and rewrites the whole file through Write. Read
 * and Write must agree on names and formats, since a value that cannot be read becomes 0 or false
 * without an error.
 */
using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One attempt at a level.</summary>
public sealed class AnalyticalLevelData
{
    public int levelNo = 1;

    /// <summary>The level was won.</summary>
    public bool Status;

    public int totalMove, remainingMove, retryCount, totalRescueCount, usedPowerCount, usedBoostPowerCount, CoinBalance;
}

/// <summary>The history of attempts at new levels. It never leaves this machine, and levels become easier by <see cref="LevelData.LevelRetry"/>, not by it.</summary>
public sealed class AnalyticalDataController : Singleton<AnalyticalDataController>
{
    public const string FileName = "AnalyticalData.xml";

    private List<AnalyticalLevelData> attempts = [];

    public AnalyticalLevelData? CurrentLevelData;

    /// <summary>
    /// Counts lost attempts in the list, so the running one is left out until SaveData has added
    /// it.
    /// </summary>
    public int GetLevelRetryCount(int level) => attempts.Count(attempt => attempt.levelNo == level && !attempt.Status);

    public void SaveData(bool isComplete)
    {
        if (CurrentLevelData is null) return;
        // Adds the object itself, not a copy: the next attempt needs a new object, or it would
        // overwrite this entry and be listed twice.
        attempts.Add(CurrentLevelData);
        PlayerFiles.Current.Save(FileName, () =>
        {
            // After a year it holds thousands: making their text here would be felt at every first win.
            AnalyticalLevelData[] taken = [.. attempts];
            // Works on the array, so attempts added to the list meanwhile cannot disturb the
            // enumeration.
            return file => DocumentText.Take(new XDocument(new XElement("AnalyticalLevelDetails", new XElement("LevelDetails", taken.Select(Write)))))(file);
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        var document = XMLParser.ParseXML(FileName, XMLParser.FileLocation.PersistantResource, isEncrypted: false, FromDirectory: false, "None");
        // Without a readable document the history stays empty.
        if (document is not null) attempts = [.. document.Descendants(nameof(AnalyticalLevelData)).Select(Read)];
    }

    /// <summary>
    /// Field names serve as attribute names, so renaming a field makes its values in existing files
    /// read as 0 or false.
    /// </summary>
    private static XElement Write(AnalyticalLevelData one) => new(nameof(AnalyticalLevelData),
        new XAttribute(nameof(one.levelNo), one.levelNo),
        new XAttribute(nameof(one.Status), one.Status),
        new XAttribute(nameof(one.totalMove), one.totalMove),
        new XAttribute(nameof(one.remainingMove), one.remainingMove),
        new XAttribute(nameof(one.retryCount), one.retryCount),
        new XAttribute(nameof(one.totalRescueCount), one.totalRescueCount),
        new XAttribute(nameof(one.usedPowerCount), one.usedPowerCount),
        new XAttribute(nameof(one.usedBoostPowerCount), one.usedBoostPowerCount),
        new XAttribute(nameof(one.CoinBalance), one.CoinBalance));

    private static AnalyticalLevelData Read(XElement row)
    {
        return new AnalyticalLevelData
        {
            levelNo = Number(nameof(AnalyticalLevelData.levelNo)),
            Status = (string?)row.Attribute(nameof(AnalyticalLevelData.Status)) == "true",
            totalMove = Number(nameof(AnalyticalLevelData.totalMove)),
            remainingMove = Number(nameof(AnalyticalLevelData.remainingMove)),
            retryCount = Number(nameof(AnalyticalLevelData.retryCount)),
            totalRescueCount = Number(nameof(AnalyticalLevelData.totalRescueCount)),
            usedPowerCount = Number(nameof(AnalyticalLevelData.usedPowerCount)),
            usedBoostPowerCount = Number(nameof(AnalyticalLevelData.usedBoostPowerCount)),
            CoinBalance = Number(nameof(AnalyticalLevelData.CoinBalance)),
        };

        // "12" gives 12; a missing attribute, "abc" or a number too large for an int gives 0.
        int Number(string name) => int.TryParse((string?)row.Attribute(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
