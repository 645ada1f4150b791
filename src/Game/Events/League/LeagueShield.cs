using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Over the list of a tournament: shows the shield of the league above or below, behind that of the player's own. Hides
/// itself if there is no such league.
/// </summary>
public sealed class LeagueShield : Component
{
    public bool ShowsLeagueAbove;
    public ImageView? LeagueImage;

    protected override void OnEnable()
    {
        if (LeagueImage == null)
            return;
        var league = LeagueManager.Instance.League + (ShowsLeagueAbove ? 1 : -1);
        if (Enum.IsDefined(league))
            LeagueImage.Sprite = LeagueBadges.PictureOf(league);
        else
            Object.SetActive(false);
    }
}
