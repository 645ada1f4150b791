using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the time that is left of the tournament that runs, whether it counts blasts or stars.</summary>
public sealed class LeagueTimer : SlotTimer
{
    protected override ISlotClock? EndClock => LeagueTournaments.Current?.EndClock;
}

/// <summary>Shows the player's place in the tournament that runs, on its button on the map.</summary>
public sealed class LeagueUserRank : TournamentRank
{
    protected override ISlotTournament? Tournament => LeagueTournaments.Current;

    /// <summary>
    /// The points of the last win may already count, but still fly to the button. Until they have landed, it keeps the
    /// old place.
    /// </summary>
    protected override string Write(ISlotTournament tournament)
    {
        var shown = Text!.Text;
        return LeagueFlights.ArePointsDue && shown.Length > 0 ? shown : base.Write(tournament);
    }
}

/// <summary>Shows how far the player is with getting into a tournament: "12/20" blasts or stars.</summary>
public sealed class LeagueEntryProgress : Component
{
    /// <summary>If none is set, the text beside this component.</summary>
    public TextView? ScoreText;

    /// <summary>What the button counts on which this stands. The map has one for blasts and one for stars.</summary>
    public LeagueTournamentType Kind = LeagueTournamentType.Blast;

    protected override void OnEnable()
    {
        if (ScoreText == null)
            ScoreText = Object.Get<TextView>();
        if (ScoreText != null && LeagueTournaments.CurrentKind == Kind)
            ScoreText.Text = Write(Kind);
    }

    /// <summary>Points that one blast or one star brings.</summary>
    internal static int PointsPerUnit(LeagueTournamentType kind) =>
        kind == LeagueTournamentType.Blast ? 1 : StarCredits.PointsOfStar;

    public static string Write(LeagueTournamentType kind)
    {
        var pointsPerUnit = PointsPerUnit(kind);
        var target = LeagueManager.Instance.Rules.MinimumEntryScore / pointsPerUnit;
        var reached = Math.Min(LeagueManager.Instance.Entry.Score / pointsPerUnit, target);
        return string.Create(CultureInfo.InvariantCulture, $"{reached}/{target}");
    }
}
