using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// An impatient player taps everything in the windows with gifts, also several times and while things move, and presses
/// the back key. The way must always lead back to the game.
/// </summary>
public sealed class ImpatientGiftTests : WindowPlayTest
{
    /// <summary>Seconds after which a window must have been left.</summary>
    private const float Timeout = 120;

    /// <summary>So many frames without a change show that the player has arrived.</summary>
    private const int CalmFrames = 60;

    private static readonly string[] Windows =
    [
        nameof(DailyRewards),
        nameof(MegaBonus),
        "coinCollectAnimation",
        "InGameReviewRewards",
        nameof(LevelGiftEventWinner),
        nameof(LevelGiftEventScreen),
    ];

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Every_window_leads_back_to_the_map(int seed)
    {
        var random = new Random(seed);
        OpenMap(41);
        for (var turn = 0; turn < 24; turn++)
        {
            var name = Windows[turn % Windows.Length];
            Online.Switches.IsOffline = random.Next(3) == 0;
            ((SteppedClock)Stage.DeviceClock).Advance(random.Next(3) * 86400);
            MakeGiftsDue();
            if (name == nameof(LevelGiftEventWinner))
                Gifts.MarkLevelWon(Gifts.GiftBoxes[0].Level);
            if (name == nameof(LevelGiftEventScreen))
                LevelGiftEventScreen.Open(Gifts.GiftBoxes[1].Level);
            else
                ScreenStack.Instance.OpenScreen(name);
            TapUntil(random, name, ScreenNames.Map);
            Assert.Equal([ScreenNames.Map], ScreenStack.Instance.OpenScreens.Select(one => one.Name));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_wheel_leads_back_to_the_level_or_gives_it_up(int seed)
    {
        var random = new Random(seed);
        for (var turn = 0; turn < 10; turn++)
        {
            if (turn == 0 || Top != ScreenNames.Level)
            {
                OpenMap(12, coins: random.Next(60));
                RewardGiver.GiveInfiniteLives(3600);
                StartLevel();
            }

            Lose();
            Tap("btn-spin");
            TapUntil(random, nameof(SpinScreen), ScreenNames.Level, ScreenNames.LevelFail, ScreenNames.Map);
            if (Top != ScreenNames.Level)
                continue;
            Assert.True(Screen.MovesLeft > 0);
            Assert.False(Screen.IsGamePaused);
            Assert.Equal(
                [ScreenNames.Map, ScreenNames.BoostScreen, ScreenNames.Level],
                ScreenStack.Instance.OpenScreens.Select(one => one.Name)
            );
        }
    }

    /// <summary>As if the player had taken none of the gifts.</summary>
    private static void MakeGiftsDue()
    {
        // The treasure of the first land, and the gifts at the start of two levels.
        Settings.Delete(EpisodeRewards.TakenKey(1), "isFirstRewardClaimed", "isSecondRewardClaimed");
        Gifts.ClearEvent();
        Gifts.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards = "Rainbow_1;Rocket_1;Coin_5",
                EndDate = DateText.Write(Clock.UtcNow.AddHours(96)),
            }
        );
    }

    /// <summary>Taps at random until one of the screens has been on top for a while, with the input open.</summary>
    /// <param name="start">The window where it begins.</param>
    /// <param name="ends">Where it may end.</param>
    private void TapUntil(Random random, string start, params string[] ends)
    {
        var end = Stage.Time + Timeout;
        var calm = 0;
        while (calm < CalmFrames)
        {
            Assert.True(Stage.Time < end, $"{start} ends in {Top}, input {InputController.IsInputEnabled}");
            if (!ends.Contains(Top))
                TapAnything(random);

            // Mostly a short pause, now and then a longer one.
            var longest = random.Next(3) == 0 ? 90 : 12;
            for (var frames = random.Next(1, longest); frames > 0; frames--)
            {
                Stage.Step();
                calm = ends.Contains(Top) && InputController.IsInputEnabled ? calm + 1 : 0;
            }
        }
    }

    /// <summary>Taps any button of the window on top one to three times, or presses the back key.</summary>
    private void TapAnything(Random random)
    {
        var window = ScreenStack.Instance.PeekScreen();
        var buttons = window?.GetAllInChildren<Pressable>().FindAll(one => one.Object.ActiveInTree) ?? [];
        if (buttons.Count == 0 || random.Next(7) == 0)
        {
            Stage.Service<InputService>().Back();
            return;
        }

        var player = new SimplePlayer(Stage, random);
        var taps = random.Next(1, 4);
        var button = buttons[random.Next(buttons.Count)].Object;
        // The first tap may have removed the button.
        for (; taps > 0 && button != null; taps--)
            player.Tap(button.Position);
    }
}
