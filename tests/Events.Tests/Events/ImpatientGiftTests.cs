/*
 * Lets a seeded random player loose on the gift windows and the wheel, and checks how the screen
 * stack stands afterwards. A turn sets the scene, opens a window and hands over to Mash, which
 * taps and goes back until an allowed end screen has stayed on top. Turns build on what the one
 * before left behind, so Prepare makes the gifts due anew. The seed fixes the random choices, so a
 * failing run can be repeated.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Somebody taps everything in the windows of the gifts, also twice and while things move, and presses the back key.
/// </summary>
public sealed class ImpatientGiftTests : WindowPlayTest
{
    /// <summary>
    /// Limit in Stage.Time for one call of Mash, counted anew in each turn.
    /// </summary>
    private const float Timeout = 120;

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
            // Six names in 24 turns open each window four times; turn 7, for example, takes index
            // 1.
            var name = Windows[turn % Windows.Length];
            Online.Switches.Offline = random.Next(3) == 0;
            ((SteppedClock)Stage.DeviceClock).Advance(random.Next(3) * 86400);
            // Comes after the clock has moved, because the end of the event is set 96 hours from
            // the present.
            Prepare();
            if (name == nameof(LevelGiftEventWinner))
                Gifts.NoteWonLevel(Gifts.GiftBoxes[0].Level);
            if (name == nameof(LevelGiftEventScreen))
                LevelGiftEventScreen.Open(Gifts.GiftBoxes[1].Level);
            else
                ScreenStack.Instance.OpenScreen(name);
            Mash(random, name, ScreenNames.Map);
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
            // A turn that ended in the level loses that same level again; after giving up, a new
            // one is begun.
            if (turn == 0 || Top != ScreenNames.Level)
            {
                OpenMap(12, coins: random.Next(60));
                UserProfile.Instance.GiveInfiniteLives(3600);
                StartLevel();
            }

            Lose();
            Tap("btn-spin");
            Mash(random, nameof(SpinScreen), ScreenNames.Level, ScreenNames.LevelFail, ScreenNames.Map);
            if (Top != ScreenNames.Level)
                continue;
            // Back in the level the player must be able to go on: moves left, no pause, and these
            // three screens from bottom to top with nothing extra.
            Assert.True(Screen.MovesLeft > 0);
            Assert.False(Screen.IsGamePaused);
            Assert.Equal(
                [ScreenNames.Map, ScreenNames.BoostScreen, ScreenNames.Level],
                ScreenStack.Instance.OpenScreens.Select(one => one.Name)
            );
        }
    }

    /// <summary>All gifts are due again.</summary>
    private static void Prepare()
    {
        foreach (var key in (string[])["EpisdoeCompleteReward_1", "isFirstRewardClaimed", "isSecondRewardClaimed"])
            Settings.Delete(key);
        Gifts.ForgetEvent();
        Gifts.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards = "Rainbow_1;Rocket_1;Coin_5",
                EndDate = DateText.Write(CloudSession.GetUtcNow().AddHours(96)),
            }
        );
    }

    /// <summary>Until one of the screens has been on top for a while, with the input open.</summary>
    private void Mash(Random random, string what, params string[] ends)
    {
        var (player, input, end, calm) = (
            new SimplePlayer(Stage, random),
            Stage.Service<InputService>(),
            Stage.Time + Timeout,
            0
        );
        // Counts frames in a row: a single frame with another screen on top or with closed input
        // sets it back to 0.
        while (calm < 60)
        {
            Assert.True(Stage.Time < end, $"{what} ends in {Top}, input {InputController.IsInputEnabled}");
            if (!ends.Contains(Top))
            {
                var buttons = ScreenStack
                    .Instance.PeekScreen()
                    ?.GetAllBelow<Pressable>()
                    .FindAll(one => one.Object.ActiveInTree)
                    ?? [];
                // Without a button to press, and otherwise one time in seven, the back key is
                // used. A chosen button gets one to three taps, fewer if it is gone before the
                // last.
                if (buttons.Count == 0 || random.Next(7) == 0)
                    input.Back();
                else
                    for (
                        var (taps, button) = (random.Next(1, 4), buttons[random.Next(buttons.Count)].Object);
                        taps > 0 && button != null;
                        taps--
                    )
                        player.Tap(button.Position);
            }

            // One time in three up to 89 frames pass, otherwise up to 11, so taps come both in
            // quick succession and after a pause.
            for (var frames = random.Next(1, random.Next(3) == 0 ? 90 : 12); frames > 0; frames--)
            {
                Stage.Step();
                calm = ends.Contains(Top) && InputController.IsInputEnabled ? calm + 1 : 0;
            }
        }
    }
}
