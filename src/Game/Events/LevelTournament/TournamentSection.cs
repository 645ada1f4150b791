using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel: begins the tournament over five or ten levels, and brings about what players need
/// days for.
/// </summary>
public sealed class TournamentSection : DeveloperSection
{
    /// <summary>How long the events last that begin here.</summary>
    internal const int EventHours = 72;

    public override string Title => "Tournaments";

    public override int SortOrder => 8;

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    public override bool IsReady => UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;

    public override IEnumerable<DeveloperLine> Lines()
    {
        foreach (var kind in (TimedEventKind[])[TimedEventKind.Level_5, TimedEventKind.Level_10])
            yield return new DeveloperLine(
                $"{kind}, from level {FirebaseController.Instance.Config.LastLevelBeforeLevelTournaments + 1}",
                "start",
                () => Start(kind)
            );
        yield return new DeveloperLine($"Its levels are of tier {Files.Tier}", "next", PlayNextTier);
        yield return new DeveloperLine($"and of set {Files.Set}", "next", PlayNextSet);
        yield return new DeveloperLine("Its last level", "is won", WinLast);
        yield return new DeveloperLine("The wait for harder levels", "is over", () =>
            RepeatTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1))
        );
    }

    // ---- Which levels are loaded, until the next tournament chooses others ----

    private static TournamentLevelFiles Files => Tournament.Levels.Files;

    private static List<TournamentLevelTier> Tiers => Tournament.Levels.Table.Tiers;

    private static void PlayNextTier() => Files.Choose(Next(Files.Tier, Tiers.Select(tier => tier.Number)), Files.Set);

    private static void PlayNextSet()
    {
        var sets = Tiers.Where(tier => tier.Number == Files.Tier).SelectMany(tier => tier.Sets);
        Files.Choose(Files.Tier, Next(Files.Set, sets.Select(set => set.Number)));
    }

    /// <returns>The next higher number, or 1 after the last.</returns>
    private static int Next(int number, IEnumerable<int> all) => all.Where(one => one > number).DefaultIfEmpty(1).Min();

    // ---- What the lines do ----

    /// <returns>The time in this many hours, as the cloud's tables write it.</returns>
    internal static string TimeIn(int hours) => DateText.WriteForTables(Clock.UtcNow.AddHours(hours));

    private static void Start(TimedEventKind kind)
    {
        Tournament.End();
        Tournament.StartLevelTournament(
            new LevelTournamentRow
            {
                EventType = kind.ToString(),
                StartDate = TimeIn(hours: 0),
                EndDate = TimeIn(EventHours),
                Rewards = "Coin_50,HammerPower_1,InfiniteLife_1",
            }
        );
    }

    /// <summary>The map leads to the treasure.</summary>
    private static void WinLast()
    {
        if (!Tournament.CurrentTournament.Exists)
            return;
        LastTournamentLevel.RecordWin(Tournament.CurrentTournament.TotalLevels);
        if (MapController.Instance != null)
            MapController.Instance.RestartReturn();
    }
}
