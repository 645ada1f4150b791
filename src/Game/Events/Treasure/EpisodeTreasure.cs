using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The treasure on the map beside the last level of an episode. It shines once that level is won, and stands open once
/// the player has taken what is in it.
/// </summary>
public sealed class EpisodeTreasure : Component
{
    /// <summary>Its distance from the level's button, which it hangs on.</summary>
    private const float Aside = 146,
        Above = 24;

    public int Episode;

    /// <summary>
    /// Puts the treasure of an episode beside its last level, on the side that the player's pin leaves free.
    /// </summary>
    /// <param name="level">
    /// The level's button. The treasure is made on it the first time, and later only moved and brought up to date.
    /// </param>
    /// <param name="episode">The episode's number.</param>
    public static void Place(SceneObject level, int episode)
    {
        var treasure = level.Find(nameof(EpisodeTreasure));
        if (treasure == null)
        {
            treasure = Templates.Load("Map/EpisodeTreasure")!.Spawn(level);
            treasure.Name = nameof(EpisodeTreasure);
        }

        var component = treasure.Require<EpisodeTreasure>();
        treasure.AnchoredPosition = new Vector2(level.AnchoredPosition.X > 0 ? Aside : -Aside, Above);
        component.Episode = episode;
        component.Refresh();
    }

    public static void RefreshAll()
    {
        if (MapRoad.Instance == null)
            return;
        foreach (var one in MapRoad.Instance.Object.GetAllInChildren<EpisodeTreasure>(withInactive: true))
            one.Refresh();
    }

    private void Refresh()
    {
        // The newest episode may still lack levels. Its treasure can't be seen until they have come.
        var lastLevel = UserProfile.LevelsPerEpisode * Episode;
        var hasAllLevels = lastLevel <= UserProfile.TotalLevels;
        Object.LocalScale = new Vector3(hasAllLevels ? 1 : 0);
        var isTaken = EpisodeRewards.IsTaken(Episode);
        Object.ShowPart("closed", !isTaken);
        Object.ShowPart("open", isTaken);
        foreach (var part in (string[])["shine", "mark"])
            Object.ShowPart(part, EpisodeRewards.IsClaimable(Episode));
    }

    public void OnTreasurePressed(Button button)
    {
        if (InputController.IsInputEnabled)
            TreasureTaps.OnTreasureTapped(button, Episode);
    }
}
