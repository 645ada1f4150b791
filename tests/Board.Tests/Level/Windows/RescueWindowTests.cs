using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// The offer to play on when a level is lost: moves for coins or for a clip, and a turn of a wheel. It also shows what
/// the player would lose for the events that run.
/// </summary>
public sealed class RescueWindowTests : WindowPlayTest
{
    private static RescueScreen Offer => Window.Require<RescueScreen>();

    private static string Price => Offer.Block!.Price.Text;

    [Fact]
    public void Each_rescue_of_a_level_costs_more_up_to_thirty_coins()
    {
        OpenMap(12, coins: 1000);
        StartLevel();
        List<string> prices = [];
        for (var i = 0; i < 8; i++)
        {
            Lose();
            prices.Add(Price);
            Tap("btn-playon");
            Until(() => Top == ScreenNames.Level);
            Stage.Run(2);
        }

        Assert.Equal("12 15 18 21 24 27 30 30", string.Join(' ', prices));
        Assert.Equal(8, Settings.GetInt("TotalRescueCount"));
        Assert.Equal(8, Record.Rescues);
        Assert.Equal("823 coins, 4 lives, 0 stars, 0 tries, boosts 0 0 0 0", Purse);
    }

    [Theory]
    [InlineData(12, 0)]
    [InlineData(11, 11)]
    public void Coins_are_taken_only_with_the_moves_they_buy(int coins, int coinsLeft)
    {
        OpenMap(12, coins);
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Tap("btn-playon");
        for (var i = 0; i < 60; i++)
        {
            Stage.Step();
            Assert.Equal(Wallet.Balance == coins, Screen.MovesLeft == moves);
        }

        Assert.Equal(coinsLeft, Wallet.Balance);
        if (coins >= 12)
        {
            Assert.Equal(moves + 5, Screen.MovesLeft);
            Assert.Equal(ScreenNames.Level, Top);
            return;
        }

        // Too few: the shop opens, and leads back to the offer.
        Assert.Equal(ScreenNames.ShopScreen, Top);
        Assert.Equal(ScreenNames.RescueScreen, ScreenStack.Instance.PeekScreen()!.Require<ShopScreen>().OpenedFrom);
        Wallet.Add(5);
        ScreenStack.Instance.GoBack();
        Until(() => Top.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal), 5);
        Stage.Run(2);
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.BoostScreen, ScreenNames.Level, ScreenNames.RescueScreen],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        Assert.Equal("12", Price);
        Tap("btn-playon");
        Until(() => Top == ScreenNames.Level, 5);
        Assert.Equal(4, Wallet.Balance);
        Assert.Equal(moves + 5, Screen.MovesLeft);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_clip_brings_three_moves_or_leaves_the_offer_open(bool isWatched)
    {
        OpenMap(12);
        PrepareClip(isWatched);
        Settings.SetInt("ShownPowerComboHelp", 1);
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Assert.Equal("RescueScreen-Ad", Top);
        Tap("btn-watch");
        // A swap before the moves have landed would lose the level again.
        for (var time = 0f; time < 6; time += Clock.Step)
        {
            Stage.Step();
            Assert.False(Screen.TakesTouches && Screen.MovesLeft == moves);
        }

        Assert.Equal(isWatched, Screen.TakesTouches);
        Assert.Equal(isWatched ? moves + 3 : moves, Screen.MovesLeft);
        Assert.Equal(isWatched ? ScreenNames.Level : "RescueScreen-Ad", Top);
        Assert.Equal(20, Wallet.Balance);
        if (!isWatched)
            return;
        Lose();
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.Equal("15", Price);
    }

    /// <summary>
    /// Whoever presses twice to close a clip hits the offer with the second press, before the clip has paid.
    /// </summary>
    /// <param name="gap">Seconds between the presses.</param>
    /// <param name="button">What the second press hits; the back key, if it is empty.</param>
    [Theory]
    [InlineData(0, "")]
    [InlineData(0.15f, "")]
    [InlineData(0, "btn-close")]
    [InlineData(0, "btn-playon")]
    public void A_second_press_after_a_clip_neither_gives_the_level_up_nor_takes_coins(float gap, string button)
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        Online.Switches.ClipEnds = null;
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Tap("btn-watch");
        Until(() => ServiceWindow.Newest is not null);
        Stage.Run(ClipScreen.Length + 1);
        Stage.Service<InputService>().Back();
        Until(() => ServiceWindow.Newest is null);
        Stage.Run(gap);
        if (button.Length > 0)
            Tap(button);
        else
            Stage.Service<InputService>().Back();
        Stage.Run(6);
        Assert.Equal(moves + 3, Screen.MovesLeft);
        Assert.Equal(20, Wallet.Balance);
        Assert.Equal(ScreenNames.Level, Top);
    }

    [Fact]
    public void Without_a_clip_the_offer_comes_back_after_the_bad_news()
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        StartLevel();
        Lose();
        // The only clip that was ready has been shown elsewhere.
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.FreeCoins);
        Tap("btn-watch");
        Stage.Run(0.5f);
        Assert.Equal("CommonPopup_rescue", Top);
        Tap("btn-ok");
        Until(() => Top.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal), 5);
        Assert.StartsWith(ScreenNames.RescueScreen, Top);
        Assert.Equal(Screen.TotalMoves, Screen.MovesLeft);
    }

    [Fact]
    public void A_look_at_the_board_changes_nothing()
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-look");
        Until(() => Top == "RescueMinimize", 3);
        Stage.Run(3);
        Assert.Equal("RescueMinimize", Top);
        Assert.True(Screen.IsGamePaused && Board.Instance != null && Screen.Music!.IsPlaying);
        Tap("area");
        Until(() => Top == ScreenNames.RescueScreen, 3);
        Stage.Run(2);
        Assert.False(Screen.Music!.IsPlaying);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.Equal("12", Price);
        Assert.Equal(0, Record.LevelRetry);
    }

    [Fact]
    public void A_player_who_asks_about_the_wheel_has_the_offer_back_afterwards()
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-help");
        Until(() => Top == "Spin_Help", 3);
        Stage.Run(1);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.RescueScreen, 3);
        Stage.Run(2);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.Equal("12", Price);
        Assert.Equal(0, Record.LevelRetry);
    }

    [Theory]
    [InlineData(600, 1000, "small")]
    [InlineData(1200, 750, "small")]
    [InlineData(1200, 750, "nearly won, with a clip")]
    [InlineData(1200, 750, "boss, with a clip")]
    public void What_is_at_stake_stands_in_the_middle_between_the_strips_edge_and_the_window(
        int width,
        int height,
        string level
    )
    {
        View = (width, height);
        OpenMap(12);
        if (level.Contains("clip", StringComparison.Ordinal))
            PrepareClip(isWatched: true);
        StartLevel(
            level switch
            {
                "small" => SmallLevel,
                "nearly won, with a clip" => SmallLevel.WithFirstGoal(2),
                _ => File.ReadAllText(Path.Combine(SampleLevelTests.Folder, "boss.xml")),
            }
        );

        // Seven ghosts are at stake. Their card stands in a strip above the offer's window.
        GhostTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        Play.EventCounts.GhostCount = 7;
        Lose();
        var strip = Offer.EventStrip!;
        var frame = Offer.Block!.Content.Require("frame");
        var cards = strip.Require("Viewport");
        Assert.Equal((TopOf(strip) + TopOf(frame)) / 2, cards.ToWorld(Vector3.Zero).Y, 0.01f);

        // Title, strip and window are one piece, also while they grow.
        var title = Offer.TitleBar!;
        Assert.InRange(TopOf(strip), BottomOf(title), TopOf(title));
        Assert.All([title, strip], part =>
            Assert.Equal(0, Vector3.Distance(Offer.Block!.Content.Position, part.Position), 0.01f)
        );

        // The window ends on the screen.
        Assert.InRange(Stage.View.ToPixel(new Vector2(0, BottomOf(frame))).Y, 0, height);

        static float TopOf(SceneObject part) => part.ToWorld(new Vector3(0, part.Rect!.Max.Y, 0)).Y;

        static float BottomOf(SceneObject part) => part.ToWorld(new Vector3(0, part.Rect!.Min.Y, 0)).Y;
    }

    [Theory]
    [InlineData(1000, "Ghost 7, Star 10, Gift")]
    [InlineData(0, "Ghost 7, Star 10")]
    public void What_is_at_stake_bursts_before_the_level_is_given_up(int secondsOfGiftBoxes, string expected)
    {
        OpenMap(12);
        StartLevel();
        GhostTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        LevelGiftEventController.Instance.ShowSample(12);
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(secondsOfGiftBoxes));
        Play.EventCounts.GhostCount = 7;
        Play.Set("StarsInLevel", 2);
        Lose();

        // A card for each event, with what would be lost.
        Assert.Equal(expected, string.Join(", ", Offer.EventRows.Select(Describe)));
        Assert.All(Offer.EventRows, row =>
            Assert.Equal("–", row.Require("bg/lost/txt-count").Require<TextView>().Text)
        );
        if (secondsOfGiftBoxes == 0)
            return;
        Tap("btn-close");
        Stage.Run(1.9f);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.All(Window.GetAllBelow<Button>(), button => Assert.False(button.Interactable));
        Until(() => Top == ScreenNames.LevelFail, 3);
        Assert.Equal(ScreenNames.LevelFail, Top);
        Assert.Equal(1, Record.LevelRetry);

        static string Describe(SceneObject row) =>
            row.Find("bg/Text") is { } points ? $"{row.Name} {points.Require<TextView>().Text}" : row.Name;
    }

    [Theory]
    [InlineData(2, "So close!", "Content")]
    [InlineData(3, "Out of moves!", "Content-withOutObj")]
    public void The_goals_are_shown_only_if_little_is_left_of_them(int sweetsLeft, string title, string block)
    {
        OpenMap(12);
        StartLevel(SmallLevel.WithFirstGoal(sweetsLeft));
        Lose();
        Assert.Equal(title, Offer.TitleBar!.Require("Text-title").Require<TextView>().Text);
        Assert.Equal(block, Offer.Block!.Content.Name);
    }

    /// <param name="storedHours">Until turns are free again, as stored. 100 would be the work of a wrong clock.</param>
    /// <param name="hours">The hours that count.</param>
    [Theory]
    [InlineData(100, true, 48)]
    [InlineData(5, true, 5)]
    [InlineData(-1, false, 0)]
    public void A_turn_of_the_wheel_is_free_again_after_two_days(int storedHours, bool isPaid, double hours)
    {
        OpenMap(12);
        StartLevel();
        Settings.SetText("PaidSpinEndTime", DateText.Write(Clock.TrustedUtc.AddHours(storedHours)));
        Lose();
        Assert.Equal(isPaid, !Offer.IsSpinFree);
        Assert.Equal(isPaid, Settings.Has("PaidSpinEndTime"));
        // Without a clip there is room enough, also with the time below it.
        Assert.Equal(1, Offer.Block!.Content.Require("Spin").LocalScale.X);
        if (!isPaid)
            return;
        var end = DateText.Read(Settings.GetText("PaidSpinEndTime"));
        Assert.Equal(hours, Math.Round((end - Clock.TrustedUtc).TotalHours, 1));
    }
}
