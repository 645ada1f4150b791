using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the shield of the player's league on the tournament's button on the map. Its template is Map/LeagueButton.
/// </summary>
public sealed class MapLeagueShield : Component
{
    private const string Shield = "img-bg/img-league";

    /// <summary>Where this component hangs on the button.</summary>
    private const string OwnPlace = "img-timer-bg/Container-LeagueStart";

    protected override void OnEnable() => Refresh();

    public void Refresh()
    {
        if (Object.Find(Shield) is { } shield)
            shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
    }

    /// <summary>The player's league has changed while the map is shown.</summary>
    internal static void RefreshOnMap()
    {
        var map = MapScreen.Instance;
        if (map == null)
            return;
        foreach (var button in (SceneObject?[])[map.LeagueButtons.BlastButton, map.LeagueButtons.StarButton])
            if (button != null && button.Find(OwnPlace) is { } place && place.Get<MapLeagueShield>() is { } shield)
                shield.Refresh();
    }
}

/// <summary>
/// Shows, beside the list of a tournament, the shield of the league above or below the player's. Hides itself if there
/// is no such league.
/// </summary>
public sealed class LeagueShield : Component
{
    public bool ShowsLeagueAbove;
    public ImageView? LeagueImage;

    protected override void OnEnable()
    {
        if (LeagueImage == null)
            return;
        var league = LeagueBadges.Mine + (ShowsLeagueAbove ? 1 : -1);
        if (Enum.IsDefined(league))
            LeagueImage.Sprite = LeagueBadges.PictureOf(league);
        else
            Object.SetActive(false);
    }
}

/// <summary>Shows all leagues in a row: those below the player's with a tick, those above locked.</summary>
public sealed class LeagueIcons : Component
{
    private const float OwnSize = 1.15f;

    /// <summary>Has a place for each league: "Container-Bronze" and so on.</summary>
    public SceneObject? LeagueContainer;

    protected override void OnEnable() => ShowLeagues();

    public void ShowLeagues()
    {
        if (LeagueContainer == null)
            return;
        foreach (var league in Enum.GetValues<LeagueType>())
            if (LeagueContainer.Find($"Container-{league}") is { } place)
                ShowLeague(place, league);
    }

    private static void ShowLeague(SceneObject place, LeagueType league)
    {
        var own = LeagueBadges.Mine;
        place.ShowPart("img-current", league == own);
        place.ShowPart("img-checkMark", league < own);
        place.LocalScale = new Vector3(league == own ? OwnSize : 1);
        place.Require("img-league").Require<ImageView>().Sprite =
            league > own ? LeagueBadges.Locked : LeagueBadges.PictureOf(league);
    }
}
