using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the levels of a season in place of the road, and dresses the map for it. Older names call a season a theme.
/// Opened by the developer panel.
/// </summary>
public sealed class SeasonOnMap : Component
{
    /// <summary>Raised with whether the levels of a season are shown in place of the road.</summary>
    public static event Action<bool>? OnSeasonChanged;

    private static MapController Map => MapController.Instance!;

    public static void Show()
    {
        Map.State.ShowSeason();
        Seasons.Start();
        // This brings the ground of the season, and the pin to its newest level.
        Map.RestartReturn();
    }

    /// <summary>Lets pictures and music change for a season, or back for the road.</summary>
    internal void ApplyTheme(bool isSeason)
    {
        Listeners.Call(OnSeasonChanged, isSeason);
        if (isSeason && Map.State.IsAfterWonLevel)
            PointAtExitOnce();
    }

    /// <summary>
    /// An arrow shows the way back to the road, the first time that the player comes from a won level to the season's
    /// map.
    /// </summary>
    private void PointAtExitOnce()
    {
        const string shownKey = "eventExitHighlighted";
        if (Settings.GetInt(shownKey) != 0)
            return;
        Settings.SetInt(shownKey, 1);
        Object.ShowPart("SafeArea/btn-eventExit/arrow-img", true);
    }

    /// <summary>The treasure behind the last level is open once it has been taken.</summary>
    internal void ShowTreasure()
    {
        if (Map.Ground == null || Map.LevelButtonRoot!.Find("Treasure_Box_Animation") is not { } treasure)
            return;
        var isTaken = Settings.GetInt(EpisodeRewards.SeasonTakenKey) > 0;
        if (isTaken && treasure.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("box_opened");
        // The template of the season's ground spells it so.
        treasure.ShowPart("tresurebox", !isTaken);
    }
}
