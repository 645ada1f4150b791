using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Coins for players who get a newer version of the game. They are promised in <see cref="GameUpdateScreen"/>, and
/// given on the map once the newer game runs.
/// </summary>
internal static class UpdateReward
{
    /// <summary>Settings key: the version from which the player went for a newer one.</summary>
    internal const string OldVersionKey = "Game_Version_Name";

    /// <summary>The player goes for a newer version.</summary>
    internal static void Promise() => Settings.SetText(OldVersionKey, BuildInfo.Version);

    /// <summary>Opens the box with the coins, before all else that waits for the map.</summary>
    internal static void QueueIfDue()
    {
        if (!Settings.Has(OldVersionKey))
            return;
        // The player may play on while the newer version is downloaded.
        var isStillOld = Settings.GetText(OldVersionKey) == BuildInfo.Version;
        if (isStillOld)
            return;

        MapQueue.Hold();
        MapQueue.Enqueue(Box, isNext: true);
    }

    /// <summary>The window with the coins, which fly to the map's count of them.</summary>
    internal static QueuedWindow Box => new(MapQueue.UpdateGift, PopupPriority.Urgent, PayCoins);

    private static void PayCoins(SceneObject window)
    {
        if (window.Get<RewardBoxWindow>() is { } box && MapScreen.Instance != null)
            box.StartRoutine(new MapRewardBox(box).ShowUpdateCoins(MapScreen.Instance.CoinsImage));
    }

    /// <summary>The coins are paid.</summary>
    internal static void Clear() => Settings.Delete(OldVersionKey);
}
