/*
 * Gives the developer panel lines to start a tournament of ghosts, add points, and open windows
 * whose usual occasion is hard to reach. Lines builds the entries, and each action runs only when
 * its button is pressed. Points and places go through the CandyTournamentController, while Begin
 * also has the online world start an event. The class itself keeps no state, so what an action
 * changes stays in the controller, the settings and the profile.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Begins the tournament of ghosts, which waits for a season, and shows windows that nothing leads to at present.</summary>
public sealed class CandySection : DeveloperSection
{
    private const int Points = 20, Jump = 7, Others = 14;

    private static readonly string[] Windows = ["CandyTournament_leaderboard", "CandyTournamentStartScreen", "CandyTournamentClosedScreen", "CandyTournament_Winner"];

    public override string Title => "Ghosts";

    public override int Place => 8;

    private static CandyTournamentController Sweets => CandyTournamentController.Instance;

    public override bool IsReady => UserProfile.instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine(Sweets.TournamentId == 0 ? "No tournament" : FormattableString.Invariant($"{Sweets.TournamentTotalScore} points, place {Sweets.UserRank}"), "begin", Begin);
        yield return new DeveloperLine($"{Points} ghosts", "win", () => Sweets.IncreamentTournamentScore(Points));
        // Stores a place seven below the present one, because the list lets the player's row climb
        // from the stored place to the real one. On place 3 it stores 10, and the next opening
        // climbs from 10 to 3.
        yield return new DeveloperLine($"Seen last on place {Settings.GetInt(CandyTournamentController.ShownRankKey)}", "lower", () => Settings.SetInt(CandyTournamentController.ShownRankKey, Sweets.UserRank + Jump));
        foreach (var opener in Openers(Windows)) yield return opener;
        yield return new DeveloperLine("Stars that still count in the tournament for them", "show", ShowStars);
        yield return new DeveloperLine("The best of a level", "show", ShowBestOfLevel);
    }

    private static void ShowStars()
    {
        // Picks the level before the last unlocked one, but never less than 1: with level 1
        // unlocked, 0 is raised to 1.
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.LastUnlokedLevel - 1, 1));
        var window = StackManager.instance.SpawnUIScreen(ScreenNames.BoostScreen);
        if (window != null && window.Get<BoostScreen>() is { } boosts) boosts.CheckForTournamentHelp();
    }

    /// <summary>A new one, whatever runs.</summary>
    private static void Begin()
    {
        // The controller forgets its old tournament before the new one is started and looked up.
        Sweets.ResetTournamentData();
        var world = Online.Current.World;
        Online.Ask("start an event", _ =>
        {
            // Without a plan for this table nothing is started, yet the request still completes.
            if (world.PlansOf(DataBaseManager.CandyTable).FirstOrDefault() is { } plan) world.StartNow(DataBaseManager.CandyTable, plan);
            return Task.CompletedTask;
        }, _ => DataBaseManager.instance.GetCandyTournamentDetails());
    }

    private static void ShowBestOfLevel()
    {
        var window = StackManager.instance.SpawnUIScreen("LC_Leaderboard");
        if (window == null || window.Get<LeaderBoardScreen>() is not { } screen) return;
        // Makes up fourteen rows, with the player on place 2. The others lose 5000 points per
        // place, so place 3 has 85000 and place 14 has 30000.
        screen.lst_scoreDetails = [.. Enumerable.Range(1, Others).Select(place => place == 2
            ? new LevelScoreDetails(UserProfile.instance.GetUserNameAvatar(), 95000, UserProfile.uniqueId)
            : new LevelScoreDetails("Player " + place.ToString(CultureInfo.InvariantCulture), 100000 - 5000 * place, "sample" + place.ToString(CultureInfo.InvariantCulture)))];
        (screen.oldRank, screen.currentRank) = (Jump, 2);
        // Comes last because the rows and both ranks, a climb from 7 to 2, must be set by then.
        screen.SetContainerPosition();
    }
}
