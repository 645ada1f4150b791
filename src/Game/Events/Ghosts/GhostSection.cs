using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A part of the developer panel: begins the tournament of ghosts, which players get only in a season, and shows its windows.</summary>
public sealed class GhostSection : DeveloperSection
{
    private const int Points = 20, Jump = 7, Others = 14;

    private static readonly string[] Windows = ["CandyTournament_leaderboard", "CandyTournamentStartScreen", "CandyTournamentClosedScreen", "CandyTournament_Winner"];

    public override string Title => "Ghosts";

    public override int Place => 8;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine(Ghosts.TournamentId == 0 ? "No tournament" : FormattableString.Invariant($"{Ghosts.OwnScore} points, place {Ghosts.OwnRank}"), "begin", Begin);
        yield return new DeveloperLine($"{Points} ghosts", "win", () => Ghosts.AddScore(Points));
        yield return new DeveloperLine($"Seen last on place {Settings.GetInt(GhostTournamentController.ShownRankKey)}", "lower", () => Settings.SetInt(GhostTournamentController.ShownRankKey, Ghosts.OwnRank + Jump));
        foreach (var opener in Openers(Windows)) yield return opener;
        yield return new DeveloperLine("Stars that still count in the tournament for them", "show", ShowStars);
        yield return new DeveloperLine("The best of a level", "show", ShowBestOfLevel);
    }

    private static void ShowStars()
    {
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.LastUnlockedLevel - 1, 1));
        var window = ScreenStack.Instance.OpenScreen(ScreenNames.BoostScreen);
        if (window != null && window.Get<BoostScreen>() is { } boosts) boosts.ShowTournamentHelp();
    }

    /// <summary>A new one, whatever runs.</summary>
    private static void Begin()
    {
        Ghosts.ResetTournament();
        var world = Online.Current.World;
        Online.Ask("start an event", _ =>
        {
            if (world.PlansOf(CloudGateway.GhostTable).FirstOrDefault() is { } plan) world.StartNow(CloudGateway.GhostTable, plan);
            return Task.CompletedTask;
        }, _ => CloudGateway.Instance.LookForGhostTournaments());
    }

    private static void ShowBestOfLevel()
    {
        var window = ScreenStack.Instance.OpenScreen("LC_Leaderboard");
        if (window == null || window.Get<LeaderboardScreen>() is not { } screen) return;
        screen.ShowClimb([.. Enumerable.Range(1, Others).Select(place => place == 2
            ? new PlayerScore(UserProfile.Instance.GetNameOrShortId(), 95000, UserProfile.PlayerId)
            : new PlayerScore("Player " + place.ToString(CultureInfo.InvariantCulture), 100000 - 5000 * place, "sample" + place.ToString(CultureInfo.InvariantCulture)))], oldRank: Jump, newRank: 2);
    }
}
