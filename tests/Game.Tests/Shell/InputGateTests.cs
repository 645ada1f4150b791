using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Who may shut the player's input, for how long, and what opens it again.</summary>
public sealed class InputGateTests : ScreenTest
{
    private static InputController Gate => InputController.Instance;

    private static GroupAlpha LoadingScreen => GameUIController.Instance.LoadingScreen!.Require<GroupAlpha>();

    [Fact]
    public void The_latest_closing_counts_in_real_time()
    {
        // The game stands still, and real time goes on.
        Clock.TimeScale = 0;
        Gate.DisableInputFor(3);
        Gate.DisableInputFor(0.5f);
        Stage.Run(0.4f);
        Assert.False(InputController.IsInputEnabled || Stage.Service<InputService>().InterfaceEnabled);
        Stage.Run(0.2f);
        Assert.True(InputController.IsInputEnabled && Stage.Service<InputService>().InterfaceEnabled);

        // What was shut without an end stays shut.
        Gate.DisableInputFor(0.5f);
        Gate.DisableInput();
        Stage.Run(1);
        Assert.False(InputController.IsInputEnabled);
        Gate.EnableInput();
        Assert.True(InputController.IsInputEnabled);
    }

    /// <param name="window">What opens; full screens have their own time.</param>
    /// <param name="shutFor">Seconds for which the input had been shut.</param>
    /// <param name="isJustShut">It was shut in the same step, by whoever opens the window.</param>
    /// <param name="isTakenBack">The input no longer opens by itself: whoever has shut it opens it after 2
    /// seconds.</param>
    /// <param name="expected">Seconds until a tap counts.</param>
    [Theory]
    [InlineData("CommonPopup", 0, false, false, 0.5f)]
    [InlineData("BoostScreen", 0, false, false, 0.5f)]
    [InlineData("GamePlay", 0, false, false, 0)]
    [InlineData("CommonPopup", 0.2f, false, false, 0.5f)]
    [InlineData("CommonPopup", 0.1f, true, false, 0.1f)]
    [InlineData("CommonPopup", 1, false, false, 1)]
    [InlineData("CommonPopup", 0.2f, false, true, 2)]
    public void A_new_window_can_be_seen_before_it_takes_taps(
        string window,
        float shutFor,
        bool isJustShut,
        bool isTakenBack,
        float expected
    )
    {
        if (shutFor > 0)
            Gate.DisableInputFor(shutFor);
        // As a level does.
        if (isTakenBack)
            Gate.CancelEnableInputLater();
        if (!isJustShut)
            Stage.Step();
        const int twoSeconds = 120;
        var begun = Stage.RealTime;
        Open(window);
        for (var step = 1; !InputController.IsInputEnabled; step++)
        {
            if (step == twoSeconds)
                Gate.EnableInput();
            else
                Stage.Step();
        }

        Assert.Equal(expected, Stage.RealTime - begun, 0.02);
    }

    /// <summary>Something else has shut the input, and opens it too early for the new window.</summary>
    [Fact]
    public void A_new_window_can_be_seen_whoever_opens_the_input()
    {
        Open("CommonPopup");
        Stage.Step();
        Gate.DisableInput();
        Stage.Run(0.1f);
        Gate.EnableInput();
        Stage.Run(0.3f);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(0.1f);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_tap_shuts_it_for_the_same_steps_whatever_the_clock_says()
    {
        const int stepsOfHalfSecond = 30;
        var random = new Random(1);
        for (var tap = 0; tap < 500; tap++)
        {
            // The machine slept, or another program held it up.
            Stage.AdvanceRealTime(random.NextDouble() * 100);
            Gate.DisableInputFor(0.5f);
            Stage.AdvanceRealTime(random.NextDouble() * 100);
            for (var step = 1; step <= stepsOfHalfSecond; step++)
            {
                Assert.False(InputController.IsInputEnabled);
                Stage.Step();
            }

            Assert.True(InputController.IsInputEnabled, $"tap {tap}");
        }
    }

    [Fact]
    public void A_loading_screen_closes_the_gate_until_it_has_gone()
    {
        GameUIController.Instance.ShowLoadingScreen(loadTime: 2, fadesIn: false);
        Gate.DisableInputFor(0.5f);
        Stage.Run(1.7f);
        Assert.True(InputController.IsGateOpen && !InputController.IsInputEnabled);
        Assert.Equal(1, LoadingScreen.Alpha);
        Stage.Run(0.2f);
        Assert.InRange(LoadingScreen.Alpha, 0.1f, 0.9f);
        Stage.Run(0.5f);
        Assert.True(InputController.IsInputEnabled && !LoadingScreen.Object.ActiveSelf);
    }

    [Fact]
    public void Only_who_covers_the_game_uncovers_it()
    {
        GameUIController.Instance.ShowLoadingScreen(loadTime: 1, fadesIn: false);
        var cloud = Gate.Overlays.For("cloud");

        Stage.Run(3);
        Assert.False(InputController.IsInputEnabled);
        Assert.Equal("cloud", $"{Gate.Overlays}");
        cloud.Dispose();
        cloud.Dispose();
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Shut_input_holds_the_layout_but_not_in_a_lesson()
    {
        var layout = OrientationDetector.Instance;
        Gate.DisableInput();
        Assert.True(layout.IsOrientationLocked && !layout.IsHardLocked);
        Gate.EnableInput();
        Assert.False(layout.IsOrientationLocked);

        Push("level").Add<LevelScreen>().StartHelp();
        Board.Instance = new SceneObject("board").Add<Board>();
        layout.UnlockOrientation(isForced: true);
        Gate.DisableInput();
        Assert.False(layout.IsOrientationLocked);
    }
}
