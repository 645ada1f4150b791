namespace Pelloria.Game;

/// <summary>The treasure of an episode opens by itself as soon as its last level has been won. Later it waits on the road.</summary>
public partial class MapController
{
    /// <summary>The episode that was won last; 0: none. Whatever keeps its treasure from being claimed, the next return looks again.</summary>
    private int wonEpisode;

    /// <summary>It is claimed with a connection only: until then it would open to say that.</summary>
    private bool OpensWonTreasure => EpisodeTreasure.IsReady(wonEpisode) && Internet.IsReachable;

    private static News EpisodeWon => new(map => map.OpensWonTreasure, _ =>
        Enqueue(new MapQueueEntry(nameof(OpenWonTreasure), false, PopupPriority.RuntimeCondition, typeof(MapController))));

    private void NoteWonEpisode(MapReturn back)
    {
        if (back.Win is { IsFirst: true, EventName: "" } win && win.Level % UserProfile.LevelsPerEpisode == 0) wonEpisode = win.Level / UserProfile.LevelsPerEpisode;
    }

    public void OpenWonTreasure()
    {
        // It may have been opened on the road meanwhile.
        if (EpisodeTreasure.IsReady(wonEpisode)) LevelButtons.GiveTreasure(wonEpisode);
    }

    /// <summary>Whoever hurries on from the map hears of the episode before the next one begins.</summary>
    /// <returns>Whether its treasure opens now; the level's window follows.</returns>
    internal static bool OpensWonTreasureFirst()
    {
        var map = Instance;
        if (map == null || !map.OpensWonTreasure || IsTournament || !IsMapOnTop) return false;
        map.OpenWonTreasure();
        QueueBoostScreen();
        return true;
    }
}
