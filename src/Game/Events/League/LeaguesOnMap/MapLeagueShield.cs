using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the shield of the player's league on the tournament's button on the map. Its template is Map/LeagueButton.
/// </summary>
public sealed class MapLeagueShield : Component
{
    private const string Shield = "img-bg/img-league";

    protected override void OnEnable() => Refresh();

    public void Refresh()
    {
        if (Object.Find(Shield) is { } shield)
            shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(LeagueManager.Instance.League);
    }

    /// <summary>The player's league has changed while the map is shown.</summary>
    internal static void RefreshOnMap()
    {
        if (MapScreen.Instance == null)
            return;
        foreach (var shield in MapScreen.Instance.Object.GetAllInChildren<MapLeagueShield>())
            shield.Refresh();
    }
}
