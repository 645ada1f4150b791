using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how many of each power the player has, in the game and in their file. Powers help in a level, such as the
/// hammer.
/// </summary>
public static class OwnedPowers
{
    public static List<PowerStock> All { get; } = [];

    public static int CountOf(int powerId) => Find(powerId)?.Count ?? 0;

    public static PowerStock? Find(int powerId) => All.Find(power => power.Id == powerId);

    /// <summary>
    /// The powers that the player has left of those won and bought. Whatever they have used counts as taken from the
    /// gift of a new player first.
    /// </summary>
    internal static List<(int Id, int Count)> FindWonOrBought()
    {
        var gifts = PowerElements.ReadGifts(UserProfile.Instance.Files.User);
        return
        [
            .. All.Select(power => (power.Id, Count: power.Count - GiftLeft(power.Id)))
                .Where(power => power.Count > 0),
        ];

        int GiftLeft(int id) =>
            Math.Max(0, gifts.GetValueOrDefault(id, PowerElements.GiftOfLaterPower) - Settings.GetInt(UsesKey(id)));
    }

    /// <summary>Settings key: how many of a power the player has used.</summary>
    private static string UsesKey(int powerId) => $"TotalPower{powerId}Used";

    public static void Add(int powerId, int count) => SetCount(powerId, CountOf(powerId) + count);

    /// <summary>Takes one that the player has used.</summary>
    public static void Use(int powerId)
    {
        // Whoever makes levels tries them again and again, and needs no stock.
        if (Find(powerId) is null || GameEditor.IsMakingLevels)
            return;
        Settings.Increment(UsesKey(powerId));
        Add(powerId, -1);
    }

    /// <summary>Sets the stock of a power, if the player's file has that power.</summary>
    public static void SetCount(int powerId, int count)
    {
        if (Find(powerId) is not { } power)
            return;
        power.Count = count;
        Write(powerId, count);
        UserProfile.Instance.Files.User.Save();
    }

    private static void Write(int powerId, int count)
    {
        if (UserProfile.Instance.Files.User.Root is not { } root)
            return;
        foreach (var element in PowerElements.In(root))
            if (PowerElements.IdOf(element) == powerId)
                element.SetAttributeValue("value", count);
    }

    /// <param name="root">Of the player's file.</param>
    internal static void Load(XElement root)
    {
        All.Clear();
        All.AddRange(PowerElements.In(root).Select(PowerElements.Read));
    }
}
