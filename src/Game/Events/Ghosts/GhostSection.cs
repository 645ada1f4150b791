using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel: begins the tournament of ghosts, which players get only in a season, and shows its
/// windows.
/// </summary>
public sealed class GhostSection : DeveloperSection
{
    /// <summary>Ghosts that a tap wins.</summary>
    private const int Points = 20;

    /// <summary>How many places the player's row climbs when the list opens next.</summary>
    private const int Climb = 7;

    private static readonly string[] Windows =
    [
        "CandyTournament_leaderboard",
        "CandyTournamentStartScreen",
        "CandyTournamentClosedScreen",
        "CandyTournament_Winner",
    ];

    public override string Title => "Ghosts";

    public override int SortOrder => 8;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var state =
            Ghosts.TournamentId == 0
                ? "No tournament"
                : FormattableString.Invariant($"{Ghosts.PlayerScore} points, place {Ghosts.PlayerRank}");
        yield return new DeveloperLine(state, "begin", Start);
        yield return new DeveloperLine($"{Points} ghosts", "win", () => Ghosts.AddScore(Points));
        yield return new DeveloperLine(
            $"Seen last on place {SeenGhostRank.Read(presentRank: 0)}",
            "lower",
            LowerShownRank
        );
        foreach (var opener in Openers(Windows))
            yield return opener;
        // This chooses another level of the road. While one is played, its win would count for that.
        if (MapController.IsMapOnTop && MapController.Instance!.ShowsRoad)
            yield return new DeveloperLine("Stars that still count in the tournament for them", "show", ShowStars);
        yield return new DeveloperLine("The best of a level", "show", LevelScoreboard.OpenSample);
        yield return ToggleLine("   after each won level", LevelScoreboard.IsSwitchedOn, () =>
            LevelScoreboard.IsSwitchedOn = !LevelScoreboard.IsSwitchedOn
        );
    }

    private static void LowerShownRank() => SeenGhostRank.Store(Ghosts.PlayerRank + Climb);

    private static void ShowStars()
    {
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.LastUnlockedLevel - 1, 1));
        var window = ScreenStack.Instance.OpenScreen(ScreenNames.BoostScreen);
        if (window != null && window.Get<BoostScreen>() is { } boosts)
            boosts.ShowReplayHelp();
    }

    /// <summary>
    /// Begins a new tournament, whatever runs: first in the invented world, where the game then finds it.
    /// </summary>
    private static void Start()
    {
        Ghosts.ResetTournament();
        var events = Online.Current.World.Events;
        Online.Send("start an event", _ => BeginInWorld(), _ => GhostSearch.Search());

        Task BeginInWorld()
        {
            if (events.PlansOf(TournamentTables.Ghosts).FirstOrDefault() is { } plan)
                events.StartNow(TournamentTables.Ghosts, plan);
            return Task.CompletedTask;
        }
    }
}
