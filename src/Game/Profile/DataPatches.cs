using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the player's files from older versions of the game up to date. Each patch runs once on a device, new players'
/// files included, and is marked as done when the files are on disk. It may run again, if the game stops in between or
/// if a player comes back to a shared device: so one that gives something looks first whether the file has it, as
/// <see cref="AddPower"/> does.
/// </summary>
internal sealed class DataPatches(XDocument levels, XDocument themeLevels, XDocument user)
{
    /// <summary>Settings keys: 1 once the patch is done.</summary>
    private const string FirstVersionFlag = "DataFilesUpdate",
        ObjectivesFlag = "DataUpdate_RemainingObjective",
        SessionsFlag = "DataUpdate_SessionPatch",
        WateringCanFlag = "DataUpdate_CookieCutiePowerPatch";

    /// <summary>So many free coins, or fewer, are those of the first start, which were once counted as gifts.</summary>
    private const int MostStartGifts = 19;

    // Attributes that rows of levels have got over time, with the values for rows that lack them. Each list has all of
    // the one before it.
    private static readonly (string, string)[] Sessions = [("StartSession", "0"), ("EndSession", "0")];

    private static readonly (string, string)[] Objectives = [("RemainingObjectives", "0"), .. Sessions];

    private static readonly (string, string)[] FirstRun = [("LikeStatus", "0"), ("Unique_Id", "12345"), .. Objectives];

    /// <summary>
    /// Later additions to the rows of both level files: the flag, the value that means done, the attributes.
    /// </summary>
    private static readonly (string Flag, int Done, (string, string)[] Attributes)[] RowPatches =
    [
        ("DataUpdate_GamePowerdataInLevel", 1,
        [
            ("TotalCoinsSpend", "0"), ("TotalUsedBoostPower", "0"), ("MultipalRescue", "0"), ("TotalSuccessRescue", "0"),
            ("TotalUsedInGamePower", "0"),
        ]),
        ("DataUpdate_MaxRescueInLevel", 1, [("MaxRescueCount", "0")]),
        ("DataUpdate_RemainingPowersInLevel", 1,
        [
            ("CoinBalance", "0"), ("RocketPop", "0_0"), ("HammerPower", "0_0"), ("BombPower", "0_0"), ("PlusThreeMoves", "0_0"),
            ("FillTray", "0_0"), ("RainbowPower", "0_0"), ("RocketBoxPower", "0_0"), ("BombPlusStripe", "0_0"), ("LifeCoinSpent", "0"),
        ]),
        ("DataUpdate_FreeCoinsInLevel", 2, [("FreeCoins", "0"), ("FreePowers", "0"), ("FreeRescue", "0"), ("TotalAdSeen", "0")]),
        ("DataUpdate_TophyStatusInLevel", 1, [("TrophyEnabled", "0"), ("TrophyStatus", "0")]),
    ];

    /// <summary>Flags of patches that have run now, with the values that say so.</summary>
    private readonly List<(string Flag, int Done)> finished = [];

    /// <summary>Runs every patch, whatever the flags of this device say.</summary>
    private bool areAllDue;

    /// <summary>Runs the patches that this device has not had, and saves the files.</summary>
    public void Apply()
    {
        Patch();
        // One save for all: a slow disk would keep a new player waiting otherwise.
        if (finished.Count > 0)
            Save();
    }

    /// <summary>
    /// Runs all patches on the files of a player who returns to this device: its flags say nothing of them. The caller
    /// saves these files together with all others. A save in between could leave one player with another's purchases.
    /// </summary>
    public void ApplyAll()
    {
        areAllDue = true;
        Patch();
    }

    private void Patch()
    {
        // Each of these three brings all that the ones after it would.
        if (IsDue(FirstVersionFlag))
        {
            AddToRows(levels, FirstRun);
            AddFirstUserData();
            finished.AddRange([(FirstVersionFlag, 1), (ObjectivesFlag, 1), (SessionsFlag, 1)]);
        }
        else if (IsDue(ObjectivesFlag))
        {
            AddToRows(levels, Objectives);
            finished.AddRange([(ObjectivesFlag, 1), (SessionsFlag, 1)]);
        }
        else if (IsDue(SessionsFlag))
        {
            AddToRows(levels, Sessions);
            finished.Add((SessionsFlag, 1));
        }

        if (IsDue(WateringCanFlag))
        {
            AddPower(user, PowerIds.WateringCan);
            finished.Add((WateringCanFlag, 1));
        }

        foreach (var (flag, done, attributes) in RowPatches)
        {
            if (!IsDue(flag, done))
                continue;
            AddToRows(levels, attributes);
            AddToRows(themeLevels, attributes);
            finished.Add((flag, done));
        }
    }

    /// <summary>Adds a power with the gift of two.</summary>
    /// <returns>False if the player has that power already.</returns>
    public static bool AddPower(XDocument user, int id)
    {
        if (Powers(user).Any(power => IdOf(power) == id))
            return false;
        user.Root!.Add(
            new XElement(
                UserProfile.PowerElement,
                new XAttribute("id", id),
                new XAttribute("Desc", Power.Of(id)!.Label),
                new XAttribute("value", 2)
            )
        );
        return true;
    }

    private bool IsDue(string flag, int done = 1) => areAllDue || Settings.GetInt(flag) < done;

    private void Save()
    {
        DocumentStorage.Save(user, UserProfile.UserFileName, isEncrypted: true, notesTime: true);
        DocumentStorage.Save(levels, UserProfile.LevelFileName, isEncrypted: true, notesTime: true);
        DocumentStorage.Save(themeLevels, UserProfile.EventLevelFileName, isEncrypted: true, notesTime: true);
        if (!PlayerFiles.Current.Flush())
            return;
        foreach (var (flag, done) in finished)
            Settings.SetInt(flag, done);
    }

    private static void AddToRows(XDocument document, (string Name, string Value)[] attributes)
    {
        foreach (var row in document.Root!.Elements(LevelRecordFormat.Element))
        {
            var missing = attributes.Where(attribute => row.Attribute(attribute.Name) is null);
            foreach (var (name, value) in missing.ToList())
                row.Add(new XAttribute(name, value));
        }
    }

    /// <summary>
    /// Adds what the file of the very first version lacks: the first day of play, right totals of coins, and three more
    /// powers.
    /// </summary>
    private void AddFirstUserData()
    {
        var root = user.Root!;
        // A file with a first day, or with coins that the cloud knows, has had this patch: only the flag was lost, with
        // the settings.
        var isFromFirstVersion =
            root.Element(UserProfile.PlayingDayElement) is null && root.Element(CoinCount.Element) is null;
        if (isFromFirstVersion)
        {
            root.Add(new XElement(UserProfile.PlayingDayElement, new XAttribute("value", DateText.Write(Clock.Utc))));
            root.Element(UserProfile.SpentCoinsElement)?.SetAttributeValue("value", 0);
            if (root.Element(UserProfile.FreeCoinsElement) is { } free && ValueOf(free) <= MostStartGifts)
                free.SetAttributeValue("value", 0);
            root.Element(UserProfile.PurchasedCoinsElement)?.SetAttributeValue("value", 0);
        }

        var hasOnlyFirstPowers = Powers(user).Count() <= 3;
        if (!hasOnlyFirstPowers)
            return;
        CorrectFirstPowers();
        AddPower(user, PowerIds.FillTray);
        AddPower(user, PowerIds.Rocket);
        AddPower(user, PowerIds.RocketBox);
    }

    /// <summary>
    /// Bomb, hammer and swap once had each other's ids. What old files hold under the id of one belongs to the next:
    /// the stock of id 1 moves to 2, that of 2 to 3, and that of 3 to 1.
    /// </summary>
    private void CorrectFirstPowers()
    {
        var powers = Powers(user).Where(power => IdOf(power) is >= PowerIds.Bomb and <= PowerIds.Swap).ToList();
        Dictionary<int, int> movedStocks = [];
        foreach (var power in powers)
        {
            var id = IdOf(power);
            var label = Power.Of(id)!.Label;
            var isCorrect = power.Attribute("Desc")?.Value == label;
            if (isCorrect)
                continue;
            power.SetAttributeValue("Desc", label);
            var owner = id == PowerIds.Swap ? PowerIds.Bomb : id + 1;
            movedStocks[owner] = ValueOf(power);
        }

        foreach (var power in powers)
            if (movedStocks.TryGetValue(IdOf(power), out var stock))
                power.SetAttributeValue("value", stock);
    }

    private static IEnumerable<XElement> Powers(XDocument user) => user.Root!.Descendants(UserProfile.PowerElement);

    private static int IdOf(XElement power) => power.Attribute("id")?.Value.ToIntOrDefault(0) ?? 0;

    private static int ValueOf(XElement element) => element.Attribute("value")?.Value.ToIntOrDefault(0) ?? 0;
}
