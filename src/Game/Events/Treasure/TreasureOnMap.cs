using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the treasure of an episode by itself when the player returns to the map after its last level, until they have
/// taken it. After a new start of the game it waits on the road.
/// </summary>
public sealed class TreasureOnMap : Component
{
    /// <summary>
    /// The episode that the player has won last; 0 for none since the game was started. Until its treasure is taken,
    /// each return to the map opens it.
    /// </summary>
    [PerPlayer]
    private static int wonEpisode;

    /// <summary>The map is there whenever its news are looked at, and while its queue runs.</summary>
    private static TreasureOnMap Current => MapController.Instance!.Object.Require<TreasureOnMap>();

    // ---- After a return to the map ----

    internal static News Won => new(() => OpensByItself, () => MapQueue.Enqueue(OpeningTreasure));

    internal static QueuedAction OpeningTreasure =>
        new("OpenWonTreasure", PopupPriority.Urgent, () => Current.Open()) { OpensWindow = true };

    /// <summary>Without a connection a treasure can't be claimed, so it does not open by itself.</summary>
    private static bool OpensByItself => EpisodeRewards.IsClaimable(wonEpisode) && Internet.IsReachable;

    /// <param name="win">Null if the last level was not won.</param>
    internal void RecordWin(WonLevel? win)
    {
        if (win is not { IsFirst: true, EventName: "" })
            return;
        var isLastOfEpisode = win.Level % UserProfile.LevelsPerEpisode == 0;
        if (isLastOfEpisode)
            wonEpisode = win.Level / UserProfile.LevelsPerEpisode;
    }

    private void Open()
    {
        // The player may have opened it on the road meanwhile.
        if (EpisodeRewards.IsClaimable(wonEpisode))
            TreasureTaps.OpenUnlessTaken(wonEpisode);
    }

    // ---- Before the next level ----

    /// <summary>A player who starts the next level before the map has told its news gets the treasure first.</summary>
    /// <returns>Whether the treasure opens now. The window of the next level follows it.</returns>
    internal static bool TryOpenBeforeLevel()
    {
        var isRoadShown = MapController.Instance != null && LevelScreen.IsOrdinaryLevel && MapController.IsMapOnTop;
        if (!isRoadShown || !OpensByItself)
            return false;
        Current.Open();
        MapQueue.Enqueue(MapNews.LevelWindow);
        return true;
    }
}
