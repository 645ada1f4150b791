using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>How a level record stands in the file: one attribute for each value.</summary>
internal static class LevelRecordFormat
{
    public const string Element = "level";
    public const string Number = "LevelNo";

    /// <summary>Names the event in rows of events. Rows of the road are written without it.</summary>
    public const string Theme = "Theme";

    private const string Status = "Status";

    /// <param name="Missing">What an older or damaged row without the attribute means.</param>
    private sealed record Field(
        string Name,
        string Missing,
        Func<LevelRecord, string> Get,
        Action<LevelRecord, string> Set
    );

    /// <summary>
    /// Each value with the name of its attribute, which stays as it is in players' files, also where it is misspelt.
    /// </summary>
    private static readonly Field[] Fields =
    [
        Count(Number, r => r.LevelNo, (r, value) => r.LevelNo = value),
        Text("Unique_Id", "", r => r.PlayerId, (r, value) => r.PlayerId = value),
        Text("FB_Id", "", r => r.SocialId, (r, value) => r.SocialId = value),
        Count("LevelScore", r => r.LevelScore, (r, value) => r.LevelScore = value),
        Count("LevelRetry", r => r.LevelRetry, (r, value) => r.LevelRetry = value),
        Count("LevelStar", r => r.LevelStar, (r, value) => r.LevelStar = value),
        Text("LevelType", "M", r => r.LevelType, (r, value) => r.LevelType = value),
        Count("RemainingMoves", r => r.RemainingMoves, (r, value) => r.RemainingMoves = value),
        // A level with a row can be played, also if an old row does not say so.
        Count(Status, r => r.Status, (r, value) => r.Status = value) with { Missing = "1" },
        Text("CompTime", "0", r => r.FirstWinTime, (r, value) => r.FirstWinTime = value),
        Text("StartTime", "0", r => r.StartTime, (r, value) => r.StartTime = value),
        Count("LikeStatus", r => r.LikeStatus, (r, value) => r.LikeStatus = value),
        Text("RemainingObjectives", "0", r => r.RemainingObjectives, (r, value) => r.RemainingObjectives = value),
        Count("StartSession", r => r.StartSession, (r, value) => r.StartSession = value),
        Count("EndSession", r => r.EndSession, (r, value) => r.EndSession = value),
        Text(Theme, "", r => r.Theme, (r, value) => r.Theme = value),
        Count("MultipalRescue", r => r.GamesWithRescues, (r, value) => r.GamesWithRescues = value),
        Count("TotalCoinsSpend", r => r.CoinsSpent, (r, value) => r.CoinsSpent = value),
        Count("TotalSuccessRescue", r => r.Rescues, (r, value) => r.Rescues = value),
        Count("TotalUsedBoostPower", r => r.BoostsUsed, (r, value) => r.BoostsUsed = value),
        Count("TotalUsedInGamePower", r => r.BarPowersUsed, (r, value) => r.BarPowersUsed = value),
        Count("MaxRescueCount", r => r.MostRescues, (r, value) => r.MostRescues = value),
        Count("CoinBalance", r => r.CoinBalance, (r, value) => r.CoinBalance = value),
        // Powers: a missing column reads "0_0" or "0", which both mean none.
        Text("RocketPop", LevelRecord.UnusedPower, r => r.RocketPop, (r, value) => r.RocketPop = value),
        Text("HammerPower", "0", r => r.HammerPower, (r, value) => r.HammerPower = value),
        Text("BombPower", "0", r => r.BombPower, (r, value) => r.BombPower = value),
        Text("PlusThreeMoves", "0", r => r.PlusThreeMoves, (r, value) => r.PlusThreeMoves = value),
        Text("FillTray", "0", r => r.FillTray, (r, value) => r.FillTray = value),
        Text("RainbowPower", LevelRecord.UnusedPower, r => r.RainbowPower, (r, value) => r.RainbowPower = value),
        Text("RocketBoxPower", "0", r => r.RocketBoxPower, (r, value) => r.RocketBoxPower = value),
        Text("BombPlusStripe", "0", r => r.BombPlusStripe, (r, value) => r.BombPlusStripe = value),
        Count("LifeCoinSpent", r => r.CoinsSpentOnLives, (r, value) => r.CoinsSpentOnLives = value),
        Count("FreeCoins", r => r.FreeCoins, (r, value) => r.FreeCoins = value),
        Count("FreePowers", r => r.FreePowers, (r, value) => r.FreePowers = value),
        Count("FreeRescue", r => r.RescuesForClips, (r, value) => r.RescuesForClips = value),
        Count("TotalAdSeen", r => r.ClipsSeen, (r, value) => r.ClipsSeen = value),
        Count("TrophyEnabled", r => r.StreakEventOn, (r, value) => r.StreakEventOn = value),
        Count("TrophyStatus", r => r.WinsInRow, (r, value) => r.WinsInRow = value),
    ];

    /// <summary>The row's number; 0 if it has none that can be used.</summary>
    public static int NumberOf(XElement row) => row.Attribute(Number)?.Value.ToIntOrDefault(0) ?? 0;

    public static string EventOf(XElement row) => row.Attribute(Theme)?.Value ?? "";

    public static LevelRecord Read(XElement row)
    {
        var record = new LevelRecord();
        foreach (var field in Fields)
            field.Set(record, row.Attribute(field.Name)?.Value ?? field.Missing);
        return record;
    }

    public static XElement Create(LevelRecord record, bool withTheme) =>
        new(
            Element,
            Fields.Where(f => withTheme || f.Name != Theme).Select(f => new XAttribute(f.Name, f.Get(record)))
        );

    /// <summary>Brings a row up to date. Its number and its status never change.</summary>
    public static void Update(XElement row, LevelRecord record, bool withTheme)
    {
        foreach (var field in Fields)
        {
            if (field.Name is Number or Status || (field.Name == Theme && !withTheme))
                continue;
            // Even an equal value would count as a change, and cost the row its known text (DocumentText).
            var value = field.Get(record);
            if (row.Attribute(field.Name)?.Value != value)
                row.SetAttributeValue(field.Name, value);
        }
    }

    private static Field Count(string name, Func<LevelRecord, int> get, Action<LevelRecord, int> set) =>
        new(
            name,
            "0",
            r => get(r).ToString(CultureInfo.InvariantCulture),
            (r, value) => set(r, value.ToIntOrDefault(0))
        );

    private static Field Text(
        string name,
        string missing,
        Func<LevelRecord, string> get,
        Action<LevelRecord, string> set
    ) => new(name, missing, get, set);
}
