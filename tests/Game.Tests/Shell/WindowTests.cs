/*
 * Opens and closes windows on a stage whose time moves only when a test runs or steps it, then
 * looks at what is active, drawn, paused or on top of the stack. The running times are part of the
 * checks: a short run lands in the middle of a movement, a longer one after its end. Changing the
 * length of a movement can therefore break a test here although the window still ends up right.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>How windows open and close: their movement, what lies beside them, and what they pause.</summary>
public sealed class WindowTests : ScreenTest
{
    [Fact]
    public void A_ready_window_opened_again_while_it_closes_stays()
    {
        var boost = Stack.Preloaded.Find(ScreenNames.BoostScreen)!.Screen!;
        var transition = boost.Add<WindowTransition>();
        // The preloaded window has to outlive its closing, because both passes of the loop open
        // the same object again.
        transition.IsRemovedOnClose = false;
        // The same holds for a window that opens without any movement.
        foreach (var animated in new[] { true, false })
        {
            transition.AnimatesOnOpen = animated;
            Open("BoostScreen");
            Stack.RequestCloseTop();
            // After 0.2 seconds the closing is still under way, so the next Open meets a window
            // that is active but leaving.
            Stage.Run(0.2f);
            Assert.True(boost.ActiveSelf);

            Open("BoostScreen");
            // One second is longer than the half second in which a close finishes below. A closing
            // that was not called off would have hidden the window by now.
            Stage.Run(1);
            Assert.True(boost.ActiveSelf && Stack.PeekScreen() == boost);

            Stack.RequestCloseTop();
            Stage.Run(0.5f);
            Assert.False(boost.ActiveSelf);
        }
    }

    [Fact]
    public void Windows_spring_open_over_a_growing_darkness()
    {
        var window = Open("CommonPopup");
        var body = window.Require("Window");
        var shade = window.Require("Shade").Require<ImageView>();
        Stage.Step();
        Assert.InRange(shade.Alpha, 0, 0.4f);
        Assert.InRange(body.LocalScale.X, 0.5f, 0.9f);
        Stage.Run(0.5f);
        Assert.Equal((1f, Vector3.One), (shade.Alpha, body.LocalScale));

        Stack.RequestCloseTop();
        Stage.Run(0.3f);
        Assert.InRange(shade.Alpha, 0, 0.01f);
        Stage.Run(0.2f);
        // The variable still holds the object, so this relies on the engine's == treating a
        // removed object as null. Assert.Null would look at the reference and fail.
        Assert.True(window == null);
    }

    [Theory]
    [InlineData("ShopScreen_0")]
    [InlineData("ShopScreen_4")]
    [InlineData("PurchaseSuccess")]
    [InlineData("GameUpdateScreen")]
    [InlineData("SpinScreen")]
    public void What_stands_beside_a_window_comes_and_goes_with_it(string name)
    {
        Stage.View.Resize(1136, 640);
        var drawn = new DrawList();
        var window = Open(name);
        // No time has passed since opening, so this catches parts that would flash up at full size
        // before their movement begins.
        Assert.Empty(SeenParts());
        Stage.Run(0.5f);
        Assert.NotEmpty(SeenParts());
        Stack.RequestCloseTop();
        Stage.Run(0.3f);
        Assert.Empty(SeenParts());

        // Collects the drawing afresh on each call and keeps what can be noticed below the
        // window's path. Both alphas are multiplied: 0.1 and 0.1 give 0.01, which counts as
        // unseen. A part scaled to almost no width is left out too.
        IEnumerable<string> SeenParts()
        {
            drawn.Collect(Stage);
            return drawn
                .Items.ToArray()
                .Where(item => item.Alpha * item.Visual.Alpha > 0.02f && item.World.M11 > 0.0001f)
                .Select(item => item.Visual.Object.Path)
                .Where(path => path.StartsWith(window.Path, StringComparison.Ordinal));
        }
    }

    /// <summary>A window that opens during a step is drawn before it has had a step of its own.</summary>
    [Fact]
    public void Wide_windows_have_their_size_from_the_start()
    {
        Stage.View.Resize(1136, 640);
        Stage.Run(0.2f);
        SceneObject[] parts = [Open("MapProgress").Require("Window"), ServicePlane.Spawn("Purchase").Parent!];
        // ToList measures the sizes now. The query in the assertion runs after the step; without
        // the list both sides would be measured then, and always agree.
        var sizes = parts.Select(part => part.Rect!.Size).ToList();
        Stage.Step();
        Assert.Equal(parts.Select(part => part.Rect!.Size), sizes);
    }

    /// <summary>The window below the message; empty for the level itself.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("ShopScreen", true)]
    public void A_message_pauses_the_level_unless_what_is_below_goes_on_pausing_it(string below, bool staysPaused)
    {
        var level = Open("GamePlay").Add<LevelScreen>();
        // The window below gets its pausing rule here, so the result does not depend on its
        // template. With an empty name the message lies directly on the level.
        if (below.Length > 0)
            Push(below, rules => rules.PausesLevel = true);
        var message = Stack.ShowMessage("txt_error", "msg_internet")!;
        Stage.Run(0.5f);
        Assert.True(level.IsGamePaused);
        // Other editions have a second button. It closes the message like the first.
        message.OnNegativePressed(message.Object.Require("Window/btn-ok").Require<Button>());
        Stage.Run(1.2f);
        Assert.Equal(below.Length > 0 ? below : "GamePlay", Stack.PeekScreenName());
        Assert.Equal(staysPaused, level.IsGamePaused);
    }

    [Fact]
    public void Quitting_ends_the_game_once_the_window_has_closed()
    {
        var quits = 0;
        DeviceScreen.Window = new ProgramWindow { Close = () => quits++ };
        PressBack();
        Stage.Run(0.6f);
        Tap("btn-keep-playing");
        // The second tap comes while the window is already closing. It must neither close the
        // screen below nor quit.
        Tap("btn-keep-playing");
        Stage.Run(1.2f);
        Assert.Equal(("EpisodeScreen", 0), (Names, quits));

        PressBack();
        Stage.Run(0.6f);
        Tap("btn-quit");

        // At 0.6 seconds the window has left the stack, yet Close has not been called; by 1.1
        // seconds it has been called exactly once.
        Stage.Run(0.6f);
        Assert.Equal(("EpisodeScreen", 0), (Names, quits));
        Stage.Run(0.5f);
        Assert.Equal(1, quits);
    }

    /// <param name="goesByItself">Otherwise it stays until its window closes.</param>
    [Theory]
    [InlineData(CustomToast.Note.MessageSent, "txtMessagePosted", true)]
    [InlineData(CustomToast.Note.Copied, "txtCopiedToClipboard", false)]
    public void Toasts_say_what_was_done(CustomToast.Note note, string textId, bool goesByItself)
    {
        var toast = TemplateParts.SpawnIfMissing("Prefabs/CustomToast")!;
        toast.SetParent(Canvas, false);
        toast.Require<CustomToast>().Shown = note;
        // While one toast exists, a second spawn of the same template gives null.
        Assert.True(TemplateParts.SpawnIfMissing("Prefabs/CustomToast") == null);
        Stage.Run(2);
        Assert.Equal(Words.Of(textId), toast.Require<CustomToast>().MessageText!.Text);
        // This makes 4.5 seconds in all: the note about a sent message is gone by then, the one
        // about copying still stands.
        Stage.Run(2.5f);
        Assert.Equal(goesByItself, toast == null);
    }
}
