using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The treasure that stands beside the last level of an episode: it shines once that has been won, and is open once it has been claimed.</summary>
public sealed class EpisodeTreasure : Component
{
    private const float Aside = 146;

    public int Episode;

    /// <summary>Its episode lies behind the player, and it has not been taken.</summary>
    public static bool IsReady(int episode) => episode > 0 && Settings.GetInt(EpisodeRewards.TakenKey(episode)) <= 0 && IsWon(episode);

    public static bool IsWon(int episode) => episode < Newest || UserProfile.HasWonAll;

    /// <summary>The episode that the player has reached.</summary>
    public static int Newest => UserProfile.Instance.GetEpisodeNumber(UserProfile.LastUnlockedLevel, "");

    /// <summary>Stands on the button of a level, on the side that the player's pin leaves free.</summary>
    public static void Place(SceneObject level, int episode)
    {
        var treasure = level.Find(nameof(EpisodeTreasure));
        if (treasure == null)
        {
            treasure = Templates.Load("Map/EpisodeTreasure")!.Spawn(level);
            treasure.Name = nameof(EpisodeTreasure);
        }

        var component = treasure.Require<EpisodeTreasure>();
        treasure.AnchoredPosition = new Vector2(level.AnchoredPosition.X > 0 ? Aside : -Aside, 24);
        component.Episode = episode;
        component.Refresh();
    }

    public static void RefreshAll()
    {
        if (MapRoad.Instance == null) return;
        foreach (var one in MapRoad.Instance!.Object.GetAllBelow<EpisodeTreasure>(true)) one.Refresh();
    }

    private void Refresh()
    {
        var exists = UserProfile.LevelsPerEpisode * Episode <= UserProfile.TotalLevels;
        Object.LocalScale = new Vector3(exists ? 1 : 0);
        var isTaken = Settings.GetInt(EpisodeRewards.TakenKey(Episode)) > 0;
        Object.ShowPart("closed", !isTaken);
        Object.ShowPart("open", isTaken);
        foreach (var part in (string[])["shine", "mark"]) Object.ShowPart(part, IsReady(Episode));
    }

    public void OnTreasurePressed(Button button)
    {
        if (InputController.IsInputEnabled) LevelButtons.OpenTreasure(button, Episode);
    }
}
