using Pelloria.Engine;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Base of tests of the event for wins in a row: one, three and five wins on new levels bring a crown of bronze, silver
/// or gold, whose gifts stand on the board of the next level. A lost level ends the row.
/// </summary>
public abstract class StreakTest : WindowPlayTest
{
    /// <summary>Windows that show the row of wins, and the gifts of a new crown.</summary>
    protected const string EventWindow = "TrophyTournament",
        CrownWindow = "Trophy_Reward";

    /// <summary>The player's newest level, if a test does not say otherwise.</summary>
    protected const int NewestLevel = 20;

    /// <summary>Hours until the event ends.</summary>
    protected const int Duration = 50;

    protected const int Hour = 3600;

    protected static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    protected SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    /// <summary>A crown as the pin on the map can wear it. It is visible if the player has it.</summary>
    protected static SceneObject CrownOnPin(CrownKind crown) =>
        MapController.Instance!.PlayerPin!.Object.Require($"Content/MovingTrophy/{(int)crown}");

    /// <summary>The event begins for a player on the map, and is about to open its window.</summary>
    /// <param name="level">The player's newest level.</param>
    protected void Begin(int level = NewestLevel)
    {
        OpenMap(level);
        Settings.SetInt("shownLeagueUnlockNotification", 1);
        Trophies.StartTrophyTournament(
            new TrophyTournamentRow
            {
                Id = 3,
                StartDate = DateText.WriteForTables(Time.UtcNow.AddHours(-1)),
                EndDate = DateText.WriteForTables(Time.UtcNow.AddHours(Duration)),
                // What the crowns of bronze, silver and gold bring.
                Rewards = "Stripe_1;Coin_5,RocketBoxPower_1,ThreeMove_1;Rainbow_2",
            }
        );
    }

    /// <summary>The event has begun, and the map has told the player of it.</summary>
    protected void BeginAndCloseWindows(int level = NewestLevel)
    {
        Begin(level);
        Until(() => Top == EventWindow);
        CloseWindows();
    }

    /// <summary>The player has won the levels before the newest one.</summary>
    /// <param name="wins">So many in a row.</param>
    /// <param name="shown">So many of them the map has shown; null leaves that as it is.</param>
    protected static void SetWins(int wins, int? shown = null)
    {
        new WinStreak(wins, LastLevel: UserProfile.LastUnlockedLevel - 1).Store();
        if (shown is { } known)
            Trophies.Streak.MarkWinsShown(known);
    }

    /// <summary>
    /// Wins the newest level. The next one begins before the map has shown what the win has brought.
    /// </summary>
    protected void WinLevelAndHurryOn()
    {
        StartLevel();
        Win(stars: 2, score: 100);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.Map);
        StartNewestLevel();
    }

    protected void StartNewestLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
    }

    /// <summary>Wins the newest level, and returns which windows the map then opens about the wins in a row.</summary>
    protected List<string> WinNewestLevel()
    {
        StartNewestLevel();
        Win(stars: 2, score: 100);
        return CloseWindows();
    }

    /// <summary>
    /// Closes whatever the map has to tell with the back key, and returns which windows were about the wins in a row.
    /// </summary>
    protected List<string> CloseWindows() => GoThroughWindows(ScreenStack.Instance.RequestCloseTop);

    /// <summary>
    /// Closes whatever the map has to tell with the windows' buttons, and returns which were about the wins in a row.
    /// </summary>
    protected List<string> TapThroughWindows() =>
        GoThroughWindows(() =>
            Tap(Window.GetAllInChildren<Button>().Any(button => button.Object.Name == "btn-ok") ? "btn-ok" : "btn-close")
        );

    private List<string> GoThroughWindows(Action closeWindow)
    {
        List<string> seen = [];
        for (var quiet = 0f; quiet < 6; quiet += 0.5f)
        {
            Stage.Run(0.5f);
            if (Top == ScreenNames.Map)
                continue;
            quiet = 0;
            // A won level may also ask about friends.
            if (Top.StartsWith("Trophy", StringComparison.Ordinal) && seen.LastOrDefault() != Top)
                seen.Add(Top);
            if (InputController.IsInputEnabled)
                closeWindow();
        }

        return seen;
    }
}
