using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Plays the game as a player does: from its start through random levels that are won and lost.</summary>
public sealed class WholeGameTests : StageTest
{
    private const float LongestLevel = 600,
        LongestShow = 60;

    /// <summary>A tween may carry the game on alone, but not for long.</summary>
    private const float LongestTween = 2;

    /// <summary>These only wait for the player, or go on whatever happens: none of them opens the input.</summary>
    private static readonly string[] Bystanders =
    [
        "HintFinder.SearchAndHint", "HintFinder.ShowMove", "LifeController.RefillOneByOne", "GamePlay.Timer",
        "MapController.RunReturn", "GirlCharacter.TurnToPlayer",
    ];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Every_level_ends_on_a_screen_that_leads_on(int seed)
    {
        var random = new Random(seed);
        void NextLevel() => LevelReader.GivenDocument = ("random", WriteLevel(random));
        NextLevel();
        Play(random, 4, NextLevel);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_new_player_learns_and_gets_on(int seed)
    {
        var player = Play(new Random(seed), 12, () => LifeController.Instance!.RefillForInfiniteLives());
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
            LevelReader.GivenDocument = ("random", WriteLevel(random));
            foreach (var power in (int[])[PowerIds.Bomb, PowerIds.Hammer, PowerIds.RocketBox])
                Settings.SetInt($"Power_{power}_Status", 1);
            UserProfile.SetLastUnlockedLevel(20);
            if (LifeController.Instance != null)
                LifeController.Instance.RefillForInfiniteLives();
        }

        NextLevel();
        // Their windows would have to be learned, too.
        Online.Switches.NoEvents = true;
        Online.Switches.ClipEnds = seed % 2 == 0 ? Pelloria.Platform.AdEnd.Closed : Pelloria.Platform.AdEnd.Earned;
        Play(random, 4, NextLevel, usesPowers: true);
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
        var story = new Queue<string>();
        GameStart.Open();
        LevelReader.GivenDocument = ("random", WriteLevel(random));
        while (Stage.Time < 900)
        {
            if (LifeController.Instance != null)
                LifeController.Instance.RefillForInfiniteLives();
            if (random.Next(200) == 0)
                LevelReader.GivenDocument = ("random", WriteLevel(random));
            switch (random.Next(40))
            {
                case < 20:
                    player.Act();
                    break;
                case < 36:
                    Pressable[] buttons = [.. Stage.FindAll<Pressable>().Where(one => one.Object.ActiveInTree)];
                    if (buttons.Length == 0)
                        break;
                    var chosen = buttons[random.Next(buttons.Length)].Object;
                    story.Enqueue($"{Stage.Time:0.00} {chosen.Path}");
                    if (story.Count > 12)
                        story.Dequeue();
                    player.Tap(chosen.Position);
                    break;
                case < 39:
                    Stage.PassRealTime(random.NextDouble() * 3);
                    break;
                default:
                    Stage.SetFocus(false);
                    Stage.PassRealTime(random.Next(200));
                    Stage.SetFocus(true);
                    break;
            }

            for (var steps = random.Next(random.Next(4) == 0 ? 90 : 12); steps > 0; steps--)
                Stage.Step();
        }

        for (var end = Stage.Time + LongestShow; !InputController.IsInputEnabled && Stage.Time < end; )
        {
            if (ServiceWindow.Newest is { } open)
                open.OnClose();
            Stage.Step();
        }

        Assert.True(
            InputController.IsInputEnabled,
            $"Shut over {ScreenStack.Instance.PeekScreenName()} after {string.Join(", ", story)}. Running: {string.Join(", ", Stage.Waiting)}"
        );
    }

    public static TheoryData<int> TapSeeds =>
        [
            .. Enumerable.Range(
                1,
                int.TryParse(Environment.GetEnvironmentVariable("TAP_SEEDS"), out var seeds) ? seeds : 2
            ),
        ];

    public static TheoryData<int> PowerSeeds =>
        [
            .. Enumerable.Range(
                1,
                int.TryParse(Environment.GetEnvironmentVariable("POWER_SEEDS"), out var seeds) ? seeds : 4
            ),
        ];

    /// <summary>Plays from the start of the game until so many levels have ended.</summary>
    private SimplePlayer Play(Random random, int levels, Action ended, bool usesPowers = false)
    {
        Stage.Random = new Random(random.Next());
        var player = new SimplePlayer(Stage, random) { UsesPowers = usesPowers };
        GameStart.Open();
        // The game stands still while a player is asked for stars.
        Online.Switches.Stars = 5;
        var (shutSince, busyAt, last, ends) = (Stage.Time, Stage.Time, Stage.Time, 0);
        string Story() =>
            $"{string.Join(", ", player.Seen)} (level {UserProfile.CurrentLevel}). Running: {string.Join(", ", Stage.Waiting)}\n{LevelReader.GivenDocument?.Text}";
        for (; ends < levels; Stage.Step())
        {
            Assert.True(Stage.Time - last < LongestLevel, "No end after " + Story());
            if (InputController.IsInputEnabled)
            {
                shutSince = busyAt = Stage.Time;
                var before = player.Seen.Count;
                player.Act();
                if (
                    player.Seen.Count == before
                    || player.Seen[^1] is not (ScreenNames.LevelComplete or ScreenNames.LevelFail)
                )
                    continue;
                ends++;
                last = Stage.Time;
                ended();
                continue;
            }

            if (Stage.Waiting.Except(Bystanders).Any())
                busyAt = Stage.Time;
            if (Stage.Time - busyAt > LongestTween || Stage.Time - shutSince > LongestShow)
                Assert.Fail("The input stays shut after " + Story());
        }

        return player;
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 12)];

    /// <summary>Jelly, stones, wires and orders on a board with holes; few moves, so that many are lost.</summary>
    private static string WriteLevel(Random random)
    {
        var (rows, columns, colours) = (random.Next(5, 10), random.Next(5, 10), random.Next(3, 7));
        int[] cells = [43, 43, 42, 14, 11, 41, 0];
        var share = random.Next(0, 30);
        string Row() =>
            string.Join(
                ',',
                Enumerable
                    .Range(0, columns)
                    .Select(_ => random.Next(100) < share ? cells[random.Next(cells.Length)] : 46)
            );
        var blocks = string.Concat(Enumerable.Range(0, rows).Select(_ => $"<BlockTag>{Row()}</BlockTag>"));
        var isTimed = random.Next(4) == 0;
        return string.Create(
            CultureInfo.InvariantCulture,
            $"""
            <Level>
              <NoOfColors>{colours}</NoOfColors><Star>500,2000,5000</Star>
              <Mode>{(isTimed ? "Time" : "Moves")}</Mode><NoOfMoves>{random.Next(
                4,
                14
            )}</NoOfMoves><TotalTime>{random.Next(10, 40)}</TotalTime>
              <Objectives>False,{blocks.Contains("43")},True,{blocks.Contains("14")
                || blocks.Contains("11")},False</Objectives>
              <Orders><No>{random.Next(0, 3)}</No><Counts>{random.Next(6, 30)}</Counts></Orders>
              <ColorToDisplay><ColorNo>1,2,3,4,5,6</ColorNo><ColorProb>-1,-1,-1,-1,-1,-1</ColorProb></ColorToDisplay>
              <Block>{blocks}</Block>
            </Level>
            """
        );
    }
}
