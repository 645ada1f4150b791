using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how many of each power the player has, in the game and in their file. Powers help in a level, such as the
/// hammer.
/// </summary>
public sealed partial class UserProfile
{
    public List<PowerStock> Powers { get; } = [];

    public int GetPowerCount(int powerId) => FindPower(powerId)?.Count ?? 0;

    public PowerStock? FindPower(int powerId) => Powers.Find(p => p.Id == powerId);

    internal void AddPowers(int powerId, int count) => SetPowerCount(powerId, GetPowerCount(powerId) + count);

    /// <summary>Sets the stock of a power, if the player's file has that power.</summary>
    /// <param name="isPowerUsed">The player has used one, which counts in the settings, too.</param>
    public void SetPowerCount(int powerId, int count, bool isPowerUsed = false)
    {
        if (FindPower(powerId) is not { } power)
            return;
        // As with lives: whoever makes levels tries them again and again.
        if (isPowerUsed && GameEditor.IsMakingLevels)
            return;
        power.Count = count;
        WritePower(powerId, count);
        if (isPowerUsed)
            Settings.CountUp($"TotalPower{powerId}Used");
        UserFile.Save();
    }

    private void WritePower(int powerId, int count)
    {
        if (UserFile.Root is not { } root)
            return;
        foreach (var element in PowerElements.In(root))
            if (PowerElements.IdOf(element) == powerId)
                element.SetAttributeValue("value", count);
    }

    private void LoadPowers(XElement root)
    {
        Powers.Clear();
        Powers.AddRange(PowerElements.In(root).Select(PowerElements.Read));
    }
}
