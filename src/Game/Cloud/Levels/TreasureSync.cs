using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Each episode, a land of the map, pays a treasure when its last level is won. Episodes that were won on another
/// device pay there: this marks their treasures as taken here, so that they don't pay a second time.
/// </summary>
internal static class TreasureSync
{
    /// <summary>
    /// The number of the first episode that has not been won, by the records of this device. It is worked out from the
    /// level's number, as a new device may not know the last episodes yet. With 40 levels in an episode, 39 won levels
    /// make it 1, and 40 make it 2.
    /// </summary>
    internal static int FirstOpenEpisode
    {
        get
        {
            if (LevelRecords.Road is not [.., var last])
                return 1;
            var isLastWon = last.LevelScore > 0;
            var wonLevels = isLastWon ? last.LevelNo : last.LevelNo - 1;
            return wonLevels / UserProfile.LevelsPerEpisode + 1;
        }
    }

    /// <summary>To be called when this device has learned of results from elsewhere.</summary>
    /// <param name="firstOpenBefore">What <see cref="FirstOpenEpisode"/> was before that.</param>
    internal static void MarkPaidElsewhere(int firstOpenBefore)
    {
        var firstOpen = FirstOpenEpisode;
        for (var episode = firstOpenBefore; episode < firstOpen; episode++)
            Settings.SetInt(EpisodeRewards.TakenKey(episode), 1);
    }
}
