using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Plays the game as a player does, from its start through random levels that are won and lost. Whatever happens, the
/// game must go on: it never stays shut to the player.
/// </summary>
public sealed class WholeGameTests : StageTest
{
    /// <summary>Seconds that a level may last, and that the input may stay shut.</summary>
    private const float LongestLevel = 600,
        LongestShow = 60;

    /// <summary>
    /// Seconds that the input may stay shut while no routine runs that could open it. A tween may do so, but not later.
    /// </summary>
    private const float LongestTween = 2;

    /// <summary>Routines that never open the input: they wait for the player, or go on whatever happens.</summary>
    private static readonly string[] Bystanders =
    [
        "HintFinder.HelpWaitingPlayer", "LifeController.RefillOneByOne", "GamePlay.Timer",
        "ReturnToMap.Run", "GirlCharacter.TurnToPlayer",
    ];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Every_level_ends_on_a_screen_that_leads_on(int seed)
    {
        var random = new Random(seed);
        void NextLevel() => LevelSource.OverrideDocument = ("random", RandomLevel.Write(random));
        NextLevel();
        Play(random, levels: 4, NextLevel);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_new_player_learns_and_gets_on(int seed)
    {
        var player = Play(new Random(seed), levels: 12, () => LifeController.Instance!.RefillForInfiniteLives());
        Assert.Contains(ScreenNames.LevelComplete, player.Seen);
        Assert.True(
            UserProfile.LastUnlockedLevel > 3,
            $"Only level {UserProfile.LastUnlockedLevel} after {string.Join(", ", player.Seen)}"
        );
    }

    [Theory]
    [MemberData(nameof(PowerSeeds))]
    public void Powers_and_clips_never_hold_a_level_up(int seed)
    {
        var random = new Random(seed);
        void NextLevel()
        {
            LevelSource.OverrideDocument = ("random", RandomLevel.Write(random));
            foreach (var power in (int[])[PowerIds.Bomb, PowerIds.Hammer, PowerIds.RocketBox])
                Settings.SetInt(PowerStatus.Key(power), 1);
            UserProfile.SetLastUnlockedLevel(20);
            if (LifeController.Instance != null)
                LifeController.Instance.RefillForInfiniteLives();
        }

        NextLevel();
        // The player does not know the windows of events, nor the gift before the store asks for stars.
        Online.Switches.AreEventsDisabled = true;
        Settings.SetInt("FirstReviewFlag", 1);
        Online.Switches.ForcedClipResult = seed % 2 == 0 ? Pelloria.Platform.AdResult.Closed : Pelloria.Platform.AdResult.Earned;
        Play(random, levels: 4, NextLevel, usesPowers: true);
    }

    /// <summary>
    /// Somebody taps whatever there is, also while a tap still works or a window is opening; the machine stalls, and
    /// the window loses the focus. TAP_SEEDS=100 plays a hundred quarters of an hour.
    /// </summary>
    [Theory]
    [MemberData(nameof(TapSeeds))]
    public void No_tap_at_any_moment_shuts_the_game(int seed)
    {
        var random = new Random(seed);
        Stage.Random = new Random(random.Next());
        var player = new SimplePlayer(Stage, random) { UsesPowers = true };
        var lastTaps = new Queue<string>();
        GameStart.Open();
        LevelSource.OverrideDocument = ("random", RandomLevel.Write(random));
        const int quarterOfAnHour = 900;
        while (Stage.Time < quarterOfAnHour)
        {
            if (LifeController.Instance != null)
                LifeController.Instance.RefillForInfiniteLives();
            if (random.Next(200) == 0)
                LevelSource.OverrideDocument = ("random", RandomLevel.Write(random));
            switch (random.Next(40))
            {
                case < 20:
                    player.Act();
                    break;
                case < 36:
                    TapAnyButton();
                    break;
                case < 39:
                    // The machine stalls.
                    Stage.AdvanceRealTime(random.NextDouble() * 3);
                    break;
                default:
                    // The player looks at another program.
                    Stage.SetFocus(false);
                    Stage.AdvanceRealTime(random.Next(200));
                    Stage.SetFocus(true);
                    break;
            }

            // Mostly a short pause, now and then a longer one.
            var longest = random.Next(4) == 0 ? 90 : 12;
            for (var steps = random.Next(longest); steps > 0; steps--)
                Stage.Step();
        }

        // What still moves comes to its end, and the player can go on.
        var end = Stage.Time + LongestShow;
        while (!InputController.IsInputEnabled && Stage.Time < end)
        {
            if (ServiceWindow.Newest is { } open)
                open.OnClose();
            Stage.Step();
        }

        Assert.True(
            InputController.IsInputEnabled,
            $"Shut over {ScreenStack.Instance.PeekScreenName()} after {string.Join(", ", lastTaps)}. Running: {string.Join(", ", Stage.Waiting)}"
        );

        void TapAnyButton()
        {
            Pressable[] buttons = [.. Stage.FindAll<Pressable>().Where(one => one.Object.ActiveInTree)];
            if (buttons.Length == 0)
                return;
            var chosen = buttons[random.Next(buttons.Length)].Object;
            lastTaps.Enqueue($"{Stage.Time:0.00} {chosen.Path}");
            if (lastTaps.Count > 12)
                lastTaps.Dequeue();
            player.Tap(chosen.Position);
        }
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 12)];

    public static TheoryData<int> TapSeeds => [.. Enumerable.Range(1, CountFrom("TAP_SEEDS", otherwise: 2))];

    public static TheoryData<int> PowerSeeds => [.. Enumerable.Range(1, CountFrom("POWER_SEEDS", otherwise: 4))];

    /// <summary>Whoever wants to play more than usual sets a variable of the environment.</summary>
    private static int CountFrom(string variable, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(variable), out var count) ? count : otherwise;

    /// <summary>Plays from the start of the game until so many levels have ended.</summary>
    /// <param name="levels">So many.</param>
    /// <param name="ended">Called after each of them.</param>
    /// <param name="usesPowers">The player also presses the powers and offers around the board.</param>
    private SimplePlayer Play(Random random, int levels, Action ended, bool usesPowers = false)
    {
        Stage.Random = new Random(random.Next());
        var player = new SimplePlayer(Stage, random) { UsesPowers = usesPowers };
        GameStart.Open();
        // The game stands still while a player is asked for stars.
        Online.Switches.StarsGiven = 5;

        // When the input was open, when a routine ran that could open it, and when a level has ended: each for the last
        // time.
        var lastOpen = Stage.Time;
        var lastBusy = Stage.Time;
        var lastEnd = Stage.Time;
        for (var ends = 0; ends < levels; Stage.Step())
        {
            Assert.True(Stage.Time - lastEnd < LongestLevel, "No end after " + Story());
            if (!InputController.IsInputEnabled)
            {
                if (Stage.Waiting.Except(Bystanders).Any())
                    lastBusy = Stage.Time;
                var isStuck = Stage.Time - lastBusy > LongestTween || Stage.Time - lastOpen > LongestShow;
                Assert.False(isStuck, "The input stays shut after " + Story());
                continue;
            }

            lastOpen = lastBusy = Stage.Time;
            var windowsBefore = player.Seen.Count;
            player.Act();
            var hasEnded =
                player.Seen.Count > windowsBefore
                && player.Seen[^1] is ScreenNames.LevelComplete or ScreenNames.LevelFail;
            if (!hasEnded)
                continue;
            ends++;
            lastEnd = Stage.Time;
            ended();
        }

        return player;

        string Story() =>
            $"{string.Join(", ", player.Seen)} (level {UserProfile.CurrentLevel}). Running: {string.Join(", ", Stage.Waiting)}\n{LevelSource.OverrideDocument?.Text}";
    }
}
