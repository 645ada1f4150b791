using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows how far the player is with getting into a tournament: "12/20" blasts or stars.</summary>
public sealed class LeagueEntryProgress : Component
{
    /// <summary>If none is set, the text beside this component.</summary>
    public TextView? ScoreText;

    /// <summary>Whether this text stands on the map's button for blasts or on the one for stars.</summary>
    public LeagueTournamentType Kind = LeagueTournamentType.Blast;

    protected override void OnEnable()
    {
        if (ScoreText == null)
            ScoreText = Object.Get<TextView>();
        if (ScoreText != null && LeagueTournaments.CurrentKind == Kind)
            ScoreText.Text = Write(Kind);
    }

    /// <summary>So many blasts or stars get a player in, whatever else counts.</summary>
    internal static int UnitsNeeded(LeagueTournamentType kind)
    {
        // Rounded up: if four stars are needed, three must not look like enough.
        var pointsPerUnit = PointsPerUnit(kind);
        return (LeagueManager.Instance.Rules.MinimumEntryScore + pointsPerUnit - 1) / pointsPerUnit;
    }

    /// <summary>Points that one blast or one star brings.</summary>
    internal static int PointsPerUnit(LeagueTournamentType kind) =>
        kind == LeagueTournamentType.Star ? StarCredits.PointsOfStar : 1;

    public static string Write(LeagueTournamentType kind)
    {
        var target = UnitsNeeded(kind);
        var reached = Math.Min(LeagueManager.Instance.Entry.Points.Total / PointsPerUnit(kind), target);
        return string.Create(CultureInfo.InvariantCulture, $"{reached}/{target}");
    }
}
