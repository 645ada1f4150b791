using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Places the first three gift boxes that a player ever gets. All later ones are announced by the cloud.
/// </summary>
internal static class FirstGiftBoxes
{
    /// <summary>
    /// The boxes come with the first win of this level, also without a connection. If this is higher than
    /// <see cref="RemoteConfig.LastLevelBeforeGifts"/>, an event may have its boxes on the road by then, and these never
    /// come.
    /// </summary>
    internal const int Level = 10;

    /// <summary>Settings key: 1 once the boxes have come.</summary>
    internal const string PlacedKey = "GiftEventOffline";

    /// <summary>Of wood, silver and gold.</summary>
    private static readonly string[] Rewards =
    [
        "Rainbow_1,InfiniteLife_2",
        "Rainbow_1,PlusThreeMoves_1,InfiniteLife_4",
        "Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8",
    ];

    internal static void Place()
    {
        if (Settings.GetInt(PlacedKey) != 0)
            return;
        Settings.SetInt(PlacedKey, 1);
        LevelGiftEventController.Instance.PlaceBoxes(
            new LevelGiftEventRow
            {
                // Counted from the player's newest level.
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards = string.Join(';', Rewards),
                // No event may be longer.
                EndDate = WorldTime.Write(Clock.UtcNow.Add(EventEnd.MaxDuration)),
            }
        );
    }

    /// <summary>For the developer panel.</summary>
    internal static void PlaceAgain()
    {
        LevelGiftEventController.Instance.ClearEvent();
        Settings.Delete(PlacedKey);
        Place();
    }
}
