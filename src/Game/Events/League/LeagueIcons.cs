using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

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
        var own = LeagueManager.Instance.League;
        place.ShowPart("img-current", league == own);
        place.ShowPart("img-checkMark", league < own);
        place.LocalScale = new Vector3(league == own ? OwnSize : 1);
        place.Require("img-league").Require<ImageView>().Sprite =
            league > own ? LeagueBadges.Locked : LeagueBadges.PictureOf(league);
    }
}
