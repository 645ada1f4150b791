namespace Pelloria.Game;

/// <summary>The treasure of a land opens by itself as soon as its last level has been won. Later it waits on the road.</summary>
public partial class EpisodeScreenManager
{
    /// <summary>The land that was won last; 0: none. Whatever keeps its treasure from being claimed, the next return looks again.</summary>
    private int wonLand;

    /// <summary>It is claimed with a connection only: until then it would open to say that.</summary>
    private bool OpensWonTreasure => EpisodeTreasure.IsReady(wonLand) && Internet.IsReachable;

    private static News LandWon => new(map => map.OpensWonTreasure, _ =>
        AddDetailsInPopupList(new PopupQueue(nameof(OpenWonTreasure), false, PopupPriority.RuntimeCondition, typeof(EpisodeScreenManager))));

    private void NoteWonLand(MapReturn back)
    {
        if (back.Win is { IsFirst: true, EventName: "" } win && win.Level % UserProfile.EpisodeTotalLevels == 0) wonLand = win.Level / UserProfile.EpisodeTotalLevels;
    }

    public void OpenWonTreasure()
    {
        // It may have been opened on the road meanwhile.
        if (EpisodeTreasure.IsReady(wonLand)) EpisodeStarAnim.GiveTreasure(wonLand);
    }

    /// <summary>Whoever hurries on from the map hears of the land before the next one begins.</summary>
    /// <returns>Whether its treasure opens now; the level's window follows.</returns>
    internal static bool OpensWonTreasureFirst()
    {
        var map = instance;
        if (map == null || !map.OpensWonTreasure || IsEvent || !IsMapOnTop) return false;
        map.OpenWonTreasure();
        QueueBoostScreen();
        return true;
    }
}
