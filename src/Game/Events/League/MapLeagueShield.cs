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
