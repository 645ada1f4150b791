/*
 * Opens levels in the whole game and checks what passes from one screen or level to the next.
 * Start from the base class returns once the level screen and a board exist, and each test then
 * runs the stage for a set time and reads the screen stack, the input and the panel positions.
 * These are shared singletons, so a second level in one test meets whatever the first left in
 * them.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// A level that opens leaves nothing of the one before, can be paused, and costs nothing if its file can't be read.
/// </summary>
public sealed class LevelOpeningTests : LevelPlayTest
{
    [Fact]
    public void A_level_that_cannot_be_read_leads_back_to_the_map_and_costs_no_life()
    {
        // The Block element is never closed, so the text is not well-formed XML.
        Start("<Level><Block></Level>");
        Stage.Run(3);
        Assert.Equal(ScreenNames.CommonPopup, Top);
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.CommonPopup],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(LifeController.MaxLivesCount, LifeController.Instance!.LivesCount);
        // The level's screen stays preloaded but inactive, ready for another try.
        Assert.False(ScreenStack.Instance.Preloaded.Find(ScreenNames.Level)!.Screen!.ActiveSelf);
        // With the three seconds above this makes nine, the time a readable level needs to hand
        // over the board, so a late opening would show here.
        Stage.Run(6);
        Assert.Equal(ScreenNames.CommonPopup, Top);
    }

    [Fact]
    public void A_new_start_takes_over_from_a_level_that_never_ended()
    {
        Start();
        Stage.Run(8);
        var old = Play;
        LevelLaunch.Open(boosts: [], crownPowers: []);
        Stage.Run(8);
        // The old reference was set above, so it equals null only because the engine treats a
        // destroyed object as null.
        Assert.True(old == null && Board.Instance != null && InputController.IsInputEnabled);
        Assert.Single(Screen.LevelRoot!.Components.OfType<LevelController>());
    }

    [Fact]
    public void A_level_that_its_lesson_does_not_fit_has_its_panels()
    {
        // Level 7 is opened but the small test board is put in its place, so the lesson meets a
        // board it was not made for.
        Start(lessonOf: 7);
        Stage.Run(1);
        Assert.True(Play.LessonCourse.IsInLevel);
        Stage.Run(8);
        Assert.True(InputController.IsInputEnabled && !Play.LessonCourse.IsInLevel);
        Assert.Equal(Vector2.Zero, Screen.PowerPanelBottom!.Parent!.AnchoredPosition);
    }

    /// <summary>The store may confirm a purchase late.</summary>
    [Fact]
    public void The_goals_close_also_below_a_window_that_opens_by_itself()
    {
        Start();
        // The purchase window must open while the goals are on top, or nothing would lie below it.
        while (Top != ScreenNames.ObjectivesPanel)
            Stage.Step();
        PurchaseSuccess.Open(ProductCatalogue.All[0].Sku, coins: 10);
        Stage.Run(TimeToEnter);
        Assert.Equal(ScreenNames.PurchaseSuccess, Top);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Level, Top);
    }

    [Fact]
    public void The_back_key_pauses_and_goes_on()
    {
        StartAndPlay();
        foreach (var paused in (bool[])[true, false])
        {
            Stage.Service<InputService>().Back();
            Stage.Run(1);
            Assert.Equal(paused, Screen.IsGamePaused);
            Assert.Equal(ScreenNames.Level, Top);
            Assert.True(InputController.IsInputEnabled);
        }
    }

    [Fact]
    public void The_powers_stand_in_the_window_in_every_level()
    {
        StartAndPlay();
        var place = Screen.PowerPanelBottom!.Position;
        Win(stars: 1, score: 100);
        Tap("btn-close");
        Stage.Run(3);
        LevelLaunch.Open(boosts: [], crownPowers: []);
        Stage.Run(TimeToEnter);
        // The first place was read during play, so an offset kept from the win or the map would
        // show as a difference.
        Assert.Equal(place, Screen.PowerPanelBottom.Position);
    }

    [Fact]
    public void A_message_on_the_map_does_not_bring_the_powers_into_the_next_level_too_early()
    {
        StartAndPlay();
        Win(stars: 1, score: 100);
        Tap("btn-close");
        Stage.Run(3);
        ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);

        LevelLaunch.Open(boosts: [], crownPowers: []);
        Stage.Run(LevelLaunch.LoadingTime + 1);
        // Zero is where the panel's parent rests once the powers are in, so any other value means
        // they are still outside.
        Assert.NotEqual(default, Screen.PowerPanelBottom!.Parent!.AnchoredPosition);
    }
}
