using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how many of each power the player has, in the game and in their file. Powers help in a level, such as the
/// hammer.
/// </summary>
public sealed partial class UserProfile
{
    public const string PowerElement = "Power";

    public List<PowerStock> Powers { get; } = [];

    public int GetPowerCount(int powerId) => FindPower(powerId)?.Count ?? 0;

    public PowerStock? FindPower(int powerId) => Powers.Find(p => p.Id == powerId);

    /// <summary>Sets the stock of a power, if the player's file has that power.</summary>
    public void SetPowerCount(int powerId, int count, bool isPowerUsed = false)
    {
        if (FindPower(powerId) is not { } power)
            return;
        // As with lives: whoever makes levels tries them again and again.
        if (isPowerUsed && GameEditor.IsMakingLevels)
            return;
        power.Count = count;
        foreach (var element in UserDocument?.Root?.Descendants(PowerElement) ?? [])
            if (Number(element, "id") == powerId)
                element.SetAttributeValue("value", count);
        if (isPowerUsed)
            Settings.CountUp($"TotalPower{powerId}Used");
        SaveUserFile();
    }

    /// <summary>Notes in the record of the newest level how many powers the player got for nothing.</summary>
    /// <param name="alsoDuringEvents">Also while the player is in the levels of an event; otherwise such powers are not
    /// noted.</param>
    public void CountFreePowers(int count, bool alsoDuringEvents)
    {
        if (!alsoDuringEvents && PlayedEventName.Length > 0)
            return;
        if (NewestRecord is not { } record)
            return;
        record.FreePowers += count;
        UpdateLevelRecord(record);
    }
}
