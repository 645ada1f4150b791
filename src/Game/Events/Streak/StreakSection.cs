using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel: begins the event for wins in a row, and shows what players have to win levels for.
/// </summary>
public sealed class StreakSection : DeveloperSection
{
    public override string Title => "Wins in a row";

    public override int SortOrder => 8;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    public override bool IsReady => UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine(
            $"The event, from level {FirebaseController.Instance.Config.LastLevelBeforeTrophies + 1}",
            "start",
            Start
        );
        yield return new DeveloperLine($"{Trophies.Streak.Wins} wins", "one more", () =>
            ShowWins(Trophies.Streak.Wins + 1)
        );
        yield return new DeveloperLine("The wins", "are lost", () => ShowWins(0));
        foreach (var window in (string[])["Trophy_Loss", "Trophy_Reward"])
            yield return new DeveloperLine(window, "show", () => ScreenStack.Instance.OpenScreen(window));
    }

    private static void Start() =>
        Trophies.StartTrophyTournament(
            new TrophyTournamentRow
            {
                StartDate = TournamentSection.TimeIn(hours: 0),
                EndDate = TournamentSection.TimeIn(TournamentSection.EventHours),
                // Of bronze, silver and gold.
                Rewards = "Stripe_1;RocketBoxPower_1,ThreeMove_1;Stripe_1,Bomb_1,Rainbow_1",
            }
        );

    /// <summary>The event's window shows how the wins change to this number.</summary>
    private static void ShowWins(int wins)
    {
        if (wins == 0)
            WinStreak.Delete();
        else
            new WinStreak(Math.Min(wins, WinStreak.GoldWins), UserProfile.LastUnlockedLevel - 1).Store();
        ScreenStack.Instance.OpenScreen("TrophyTournament");
    }
}
