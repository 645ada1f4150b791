namespace Pelloria.Game;

/// <summary>Shows on the map what the player has reached on another device.</summary>
internal static class MapAfterSync
{
    /// <summary>Draws the map's level buttons anew.</summary>
    /// <param name="showsPlayer">Also goes to where the player's newest level is.</param>
    internal static void DrawRoad(bool showsPlayer)
    {
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
            road.RedrawButtons(showsPlayer);
    }

    /// <summary>
    /// Takes the map to the player's newest level, as if they had just come back to it. Not while a level is played.
    /// </summary>
    internal static void ShowNewestLevel()
    {
        var map = MapController.Instance;
        var isLevelRunning = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
        if (map == null || !map.Object.ActiveInTree || isLevelRunning)
            return;

        map.State.ShowNewestEpisode();
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
        {
            // The map scrolls to the player. On the way to another episode there would be nothing but bare sky.
            var isFarAway = !road.Object.Require<NearLands>().IsInMiddle(UserProfile.LastUnlockedLevel);
            if (MapController.IsMapOnTop && isFarAway)
                GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
            road.ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: true);
        }

        map.RestartReturn();
        map.SaleButtons.UpdateOneTimeOffer();
    }
}
