namespace Pelloria.Game;

/// <summary>
/// Opens the treasure of an episode by itself, as soon as the player returns to the map from its last level. Later it
/// waits on the road.
/// </summary>
public partial class MapController
{
    /// <summary>
    /// The episode that the player has won last; 0 for none yet. Until its treasure is taken, each return to the map
    /// opens it.
    /// </summary>
    private int wonEpisode;

    /// <summary>Without a connection a treasure can't be claimed, so it does not open by itself.</summary>
    private bool OpensWonTreasure => EpisodeTreasure.IsReady(wonEpisode) && Internet.IsReachable;

    private static News EpisodeWon =>
        new(
            map => map.OpensWonTreasure,
            _ =>
                Enqueue(
                    new MapQueueEntry(
                        nameof(OpenWonTreasure),
                        false,
                        PopupPriority.RuntimeCondition,
                        typeof(MapController)
                    )
                )
        );

    private void NoteWonEpisode(MapReturn back)
    {
        if (back.Win is not { IsFirst: true, EventName: "" } win)
            return;
        var isLastOfEpisode = win.Level % UserProfile.LevelsPerEpisode == 0;
        if (isLastOfEpisode)
            wonEpisode = win.Level / UserProfile.LevelsPerEpisode;
    }

    public void OpenWonTreasure()
    {
        // The player may have opened it on the road meanwhile.
        if (EpisodeTreasure.IsReady(wonEpisode))
            LevelButtons.GiveTreasure(wonEpisode);
    }

    /// <summary>A player who starts the next level before the map has told its news gets the treasure first.</summary>
    /// <returns>Whether the treasure opens now. The window of the next level follows it.</returns>
    internal static bool TryOpenWonTreasure()
    {
        var map = Instance;
        if (map == null || !map.OpensWonTreasure || IsPlayerInTournament || !IsMapOnTop)
            return false;
        map.OpenWonTreasure();
        QueueBoostScreen();
        return true;
    }
}
