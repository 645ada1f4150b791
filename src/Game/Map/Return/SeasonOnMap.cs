using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the levels of a season in place of the road. Older names call a season a theme. Seasons are switched off in
/// this edition, and only the developer panel opens them.
/// </summary>
public sealed class SeasonOnMap : Component
{
    /// <summary>Raised with whether the levels of a season are shown in place of the road.</summary>
    public static event Action<bool>? OnSeasonChanged;

    private static MapController Map => MapController.Instance!;

    /// <summary>The player has taken an invitation to the season of these weeks.</summary>
    public static void ShowCurrent()
    {
        if (Seasons.AreOn && !Seasons.Current.Contains("Easter"))
            Show();
    }

    public static void Show()
    {
        Map.State.ShowSeason();
        Seasons.Begin();
        Map.RestartReturn();
    }

    /// <summary>
    /// Dresses the map for a season or for the road: others change their pictures and music, and the button appears
    /// that leads back from a season.
    /// </summary>
    internal void DressMap(bool isSeason)
    {
        Listeners.Call(OnSeasonChanged, isSeason);
        Object.ShowPart("SafeArea/btn-eventExit", UserProfile.PlayedEventName.Length > 0);
        if (isSeason)
            PointAtExit();
    }

    /// <summary>
    /// Once, after the first level that was won in a season, an arrow shows the way back to the road.
    /// </summary>
    private void PointAtExit()
    {
        const string shownKey = "eventExitHighlighted";
        if (!Map.State.IsAfterWonLevel || Settings.GetInt(shownKey) != 0)
            return;
        Settings.SetInt(shownKey, 1);
        Object.ShowPart("SafeArea/btn-eventExit/arrow-img", true);
    }

    /// <summary>The treasure behind the last level is open once it has been taken.</summary>
    internal void ShowTreasure()
    {
        if (Map.LevelButtonRoot!.Find("Treasure_Box_Animation") is not { } treasure)
            return;
        var isTaken = Settings.GetInt(EpisodeRewards.SeasonTakenKey, -1) > 0;
        if (isTaken && treasure.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("box_opened");
        // The template of the season's ground spells it so.
        treasure.ShowPart("tresurebox", !isTaken);
    }
}
