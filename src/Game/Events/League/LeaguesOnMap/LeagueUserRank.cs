using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's place in the leagues' tournament, on its button on the map.</summary>
public sealed class LeagueUserRank : TournamentRank
{
    /// <summary>
    /// The points of the last win count already, but still have to fly to the button. Until the first ones land, it
    /// keeps the place that the player had before.
    /// </summary>
    [PerPlayer]
    private static bool keepsOldPlace;

    internal static void KeepOldPlace() => keepsOldPlace = true;

    /// <summary>Points have landed, or none will come any more.</summary>
    /// <param name="map">The map's screen, which has the buttons.</param>
    internal static void ShowNewPlace(SceneObject map)
    {
        if (!keepsOldPlace)
            return;
        keepsOldPlace = false;
        foreach (var place in map.GetAllInChildren<LeagueUserRank>())
            place.Refresh();
    }

    protected override ISlotTournament? Tournament => LeagueTournaments.Current;

    protected override string Format(ISlotTournament tournament)
    {
        var shown = Text!.Text;
        return keepsOldPlace && shown.Length > 0 ? shown : base.Format(tournament);
    }
}
