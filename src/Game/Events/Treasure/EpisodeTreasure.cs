using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The treasure that stands beside the last level of an episode; open once it has been claimed.</summary>
public sealed class EpisodeTreasure : Component
{
    private const float Aside = 104;

    public int Episode;

    /// <summary>Stands on the button of the last level, on the side that the player's marker leaves free.</summary>
    public static void Place(SceneObject lastLevel, int episode)
    {
        var treasure = lastLevel.Find(nameof(EpisodeTreasure));
        if (treasure == null) treasure = Templates.Load("Map/EpisodeTreasure")!.Spawn(lastLevel);
        var component = treasure.Require<EpisodeTreasure>();
        treasure.AnchoredPosition = new Vector2(lastLevel.AnchoredPosition.X > 0 ? Aside : -Aside, 24);
        component.Episode = episode;
        component.Refresh();
    }

    public static void RefreshAll()
    {
        if (EpisodeScrollManager.Instance == null) return;
        foreach (var one in EpisodeScrollManager.Instance!.Object.GetAllBelow<EpisodeTreasure>(true)) one.Refresh();
    }

    private void Refresh()
    {
        var exists = UserProfile.EpisodeTotalLevels * Episode <= UserProfile.TotalLevels;
        Object.LocalScale = new Vector3(exists ? 1 : 0);
        var isTaken = Settings.GetInt(EpisodeCompleteRewards.TakenKey(Episode)) > 0;
        Object.ShowPart("closed", !isTaken);
        Object.ShowPart("open", isTaken);
    }

    public void OnTreasurePressed(Button button)
    {
        if (InputController.canInput) EpisodeStarAnim.OpenTreasure(button, Episode);
    }
}
