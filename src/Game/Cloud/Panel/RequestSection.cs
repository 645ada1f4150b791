using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Requests to the cloud that wait for their feature, or are for operators only.</summary>
public sealed class RequestSection : DeveloperSection
{
    public override string Title => "Requests";

    public override int Place => 6;

    private static DataBaseManager Gateway => DataBaseManager.instance;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine("Look for events that run", "look", Gateway.CheckForTournaments);
        foreach (var line in EventsToCome.Handed.Reverse()) yield return new DeveloperLine($"   {line}");
        yield return new DeveloperLine("Count a finished row of wins", "count", () => Gateway.UpdateTrophyTournamentCompleteUser(Settings.GetText("TrophyTournamentId", "0"), false));
        yield return new DeveloperLine("What the third place in the league wins", "ask", () => Gateway.GetBlastRewardsData(3, LeagueManager.Instance.CurrentLeagueType));
        yield return new DeveloperLine($"   {Settings.GetText("League_Blast_Rewards", "not asked yet")}");
        yield return new DeveloperLine("Take an old reward out of all rows for stars", "clean", Gateway.GetAllreward);
    }
}
