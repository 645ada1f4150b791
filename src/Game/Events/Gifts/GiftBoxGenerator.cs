using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the levels for the three gift boxes of an event.</summary>
internal static class GiftBoxGenerator
{
    /// <returns>The boxes of wood, silver and gold; none if the event can't be read, or the road is too
    /// short.</returns>
    internal static List<LevelGiftBox> CreateBoxes(LevelGiftEventRow announced)
    {
        string[] ranges = [announced.WoodLevels, announced.SilverLevels, announced.GoldLevels];
        var rewards = announced.Rewards.Split(';');
        var isReadable = rewards.Length == ranges.Length && Array.TrueForAll(ranges, range => range.Contains('_'));
        if (!isReadable)
        {
            Log.Warn(
                $"Gifts {announced.Id} need three ranges and three lists of rewards: "
                    + $"\"{string.Join("\", \"", ranges)}\" and \"{announced.Rewards}\""
            );
            return [];
        }

        List<LevelGiftBox> drawn = [];
        for (var i = 0; i < ranges.Length; i++)
        {
            var level = UserProfile.LastUnlockedLevel + DrawDistance(ranges[i]);
            // The makers' ranges may overlap, and a level has room for one box.
            if (drawn is [.., var last])
                level = Math.Max(level, last.Level + 1);
            drawn.Add(new LevelGiftBox(level, LevelGiftBox.Kinds[i], RewardTexts.Read(rewards[i])));
        }

        var isRoadLongEnough = drawn[^1].StandsOnLevel <= UserProfile.TotalLevels;
        return isRoadLongEnough ? drawn : [];
    }

    /// <summary>Draws 7, 8 or 9 from "7_10": in the makers' table a range ends before its second number.</summary>
    private static int DrawDistance(string range)
    {
        var parts = range.Split('_');
        var (from, to) = (parts[0].ToIntOrDefault(0), parts[1].ToIntOrDefault(0));
        return to > from ? Chance.Range(from, to) : from;
    }
}
