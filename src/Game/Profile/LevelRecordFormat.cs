/*
 * Translates level records to and from XML rows by way of one table, whose entries pair an
 * attribute name with a getter, a setter and the text to assume when the attribute is absent.
 * Reading, creating and updating a row all walk that table, so a further value needs one entry
 * there and no change to the methods. The number and the event of a row can also be looked up
 * directly, without building a record. Elements are only made or changed in memory; saving the
 * document is left to the caller.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>How a level record stands in the file: one attribute for each value.</summary>
internal static class LevelRecordFormat
{
    public const string Element = "level";
    public const string Number = "LevelNo";
    public const string Theme = "Theme";

    /// <summary>
    /// Spelt with a capital in the file, unlike the cloud's column in LevelRecord; XML names are
    /// case-sensitive, so the two can't be swapped. It must stay a constant, as Update matches it
    /// in a pattern.
    /// </summary>
    private const string Status = "Status";

    /// <param name="Missing">What an older or damaged row without the attribute means.</param>
    private sealed record Field(
        string Name,
        string Missing,
        Func<LevelRecord, string> Get,
        Action<LevelRecord, string> Set
    );

    /// <summary>
    /// Names must match the players' files, misspelt ones such as "MultipalRescue" included: after
    /// a renaming, the old attribute would go unread and its value fall back to Missing. A name may
    /// stand here only once, because Create would throw on a duplicate attribute. New rows get
    /// their attributes in this order.
    /// </summary>
    private static readonly Field[] Fields =
    [
        Count(Number, d => d.LevelNo, (d, v) => d.LevelNo = v),
        Text("Unique_Id", "", d => d.Unique_Id, (d, v) => d.Unique_Id = v),
        Text("FB_Id", "", d => d.FB_Id, (d, v) => d.FB_Id = v),
        Count("LevelScore", d => d.LevelScore, (d, v) => d.LevelScore = v),
        Count("LevelRetry", d => d.LevelRetry, (d, v) => d.LevelRetry = v),
        Count("LevelStar", d => d.LevelStar, (d, v) => d.LevelStar = v),
        Text("LevelType", "M", d => d.LevelType, (d, v) => d.LevelType = v),
        Count("RemainingMoves", d => d.RemainingMoves, (d, v) => d.RemainingMoves = v),
        Count(Status, d => d.status, (d, v) => d.status = v) with { Missing = "1" },
        Text("CompTime", "0", d => d.CompTime, (d, v) => d.CompTime = v),
        Text("StartTime", "0", d => d.StartTime, (d, v) => d.StartTime = v),
        Count("LikeStatus", d => d.LikeStatus, (d, v) => d.LikeStatus = v),
        Text("RemainingObjectives", "0", d => d.RemainingObjectives, (d, v) => d.RemainingObjectives = v),
        Count("StartSession", d => d.StartSession, (d, v) => d.StartSession = v),
        Count("EndSession", d => d.EndSession, (d, v) => d.EndSession = v),
        Text(Theme, "", d => d.Theme, (d, v) => d.Theme = v),
        Count("MultipalRescue", d => d.MultipalRescue, (d, v) => d.MultipalRescue = v),
        Count("TotalCoinsSpend", d => d.TotalCoinsSpend, (d, v) => d.TotalCoinsSpend = v),
        Count("TotalSuccessRescue", d => d.TotalSuccessRescue, (d, v) => d.TotalSuccessRescue = v),
        Count("TotalUsedBoostPower", d => d.TotalUsedBoostPower, (d, v) => d.TotalUsedBoostPower = v),
        Count("TotalUsedInGamePower", d => d.TotalUsedInGamePower, (d, v) => d.TotalUsedInGamePower = v),
        Count("MaxRescueCount", d => d.MaxRescueCount, (d, v) => d.MaxRescueCount = v),
        Count("CoinBalance", d => d.CoinBalance, (d, v) => d.CoinBalance = v),
        // Powers: a missing column reads "0_0" or "0", which both mean none.
        Text("RocketPop", LevelRecord.UnusedPower, d => d.RocketPop, (d, v) => d.RocketPop = v),
        Text("HammerPower", "0", d => d.HammerPower, (d, v) => d.HammerPower = v),
        Text("BombPower", "0", d => d.BombPower, (d, v) => d.BombPower = v),
        Text("PlusThreeMoves", "0", d => d.PlusThreeMoves, (d, v) => d.PlusThreeMoves = v),
        Text("FillTray", "0", d => d.FillTray, (d, v) => d.FillTray = v),
        Text("RainbowPower", LevelRecord.UnusedPower, d => d.RainbowPower, (d, v) => d.RainbowPower = v),
        Text("RocketBoxPower", "0", d => d.RocketBoxPower, (d, v) => d.RocketBoxPower = v),
        Text("BombPlusStripe", "0", d => d.BombPlusStripe, (d, v) => d.BombPlusStripe = v),
        Count("LifeCoinSpent", d => d.LifeCoinSpent, (d, v) => d.LifeCoinSpent = v),
        Count("FreeCoins", d => d.FreeCoins, (d, v) => d.FreeCoins = v),
        Count("FreePowers", d => d.FreePowers, (d, v) => d.FreePowers = v),
        Count("FreeRescue", d => d.FreeRescue, (d, v) => d.FreeRescue = v),
        Count("TotalAdSeen", d => d.TotalAdSeen, (d, v) => d.TotalAdSeen = v),
        Count("TrophyEnabled", d => d.TrophyEnabled, (d, v) => d.TrophyEnabled = v),
        Count("TrophyStatus", d => d.TrophyStatus, (d, v) => d.TrophyStatus = v),
    ];

    /// <summary>The row's number; 0 if it has none that can be used.</summary>
    public static int NumberOf(XElement row) => row.Attribute(Number)?.Value.ToIntOrDefault(0) ?? 0;

    /// <summary>
    /// Empty for a row without the attribute, which is how rows made without a theme look; Read
    /// gives such rows the same empty Theme.
    /// </summary>
    public static string EventOf(XElement row) => row.Attribute(Theme)?.Value ?? "";

    /// <summary>
    /// Sets each field of the table, so the initial values in LevelRecord don't survive for them: a
    /// row without "HammerPower" gives "0", not the "0_0" that a new record starts with.
    /// </summary>
    public static LevelRecord Read(XElement row)
    {
        var record = new LevelRecord();
        foreach (var field in Fields)
            field.Set(record, row.Attribute(field.Name)?.Value ?? field.Missing);
        return record;
    }

    /// <summary>
    /// The row is not yet part of a document; the caller has to add it. Without the theme the
    /// attribute is left out altogether, not written empty.
    /// </summary>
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
            // A status changed in the record therefore doesn't reach an existing row through here.
            // Without withTheme, a Theme that the row already has is left as it is, not removed.
            if (field.Name is Number or Status || (field.Name == Theme && !withTheme))
                continue;
            // Even an equal value would count as a change, and cost the row its known text (DocumentText).
            var value = field.Get(record);
            // Compares text, not numbers: "05" in the file is replaced by "5". A missing attribute
            // is null and differs from any text, so an old row gains it here, even if the value is
            // just the default "0".
            if (row.Attribute(field.Name)?.Value != value)
                row.SetAttributeValue(field.Name, value);
        }
    }

    /// <summary>
    /// Text that is no number reads as 0, whatever Missing says. For Status the two differ: a row
    /// without it gives 1, a level that can be played, but Status="x" gives 0, one that can't.
    /// </summary>
    private static Field Count(string name, Func<LevelRecord, int> get, Action<LevelRecord, int> set) =>
        new(name, "0", d => get(d).ToString(CultureInfo.InvariantCulture), (d, v) => set(d, v.ToIntOrDefault(0)));

    private static Field Text(
        string name,
        string missing,
        Func<LevelRecord, string> get,
        Action<LevelRecord, string> set
    ) => new(name, missing, get, set);
}
