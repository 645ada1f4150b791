/*
 * Puts the game into a named state, presses the back key and checks whether it was heard. The
 * states are actions in GameEvents, looked up by the name that each row of test data gives, so a
 * new case needs an entry in both places. HasGoneBack recognises success by who has shut the
 * input, and therefore depends on the file name ScreenStack.Back.cs.
 */
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>The back key goes back only at moments when it may act.</summary>
public sealed class BackKeyTests : ScreenTest
{
    /// <summary>
    /// Read anew at each use, so the actions in the static dictionary reach the controller of the
    /// test that is running.
    /// </summary>
    private static InputController Gate => InputController.Instance;

    /// <summary>What goes on when the key is pressed.</summary>
    private static readonly Dictionary<string, Action> GameEvents = new()
    {
        ["nothing"] = () => { },
        ["help is shown"] = () => Gate.BackKeyBlocks.For("help"),
        ["input is shut"] = () => Gate.DisableInput(),
        ["game is loading"] = () => Gate.Overlays.For("loading"),
        ["side panel"] = () => RightSidePanel.IsAnyOpen = true,
        ["side panel with shop"] = () =>
        {
            RightSidePanel.IsAnyOpen = true;
            Push("Shop");
        },
        ["side panel with settings"] = () =>
        {
            RightSidePanel.IsAnyOpen = true;
            // The panel is open as with the shop; only this rule of the window on top makes the
            // key go unheard.
            Push("Settings", rules => rules.BackKey = WindowRules.BackKeyUse.NothingInSidePanel);
        },
        ["window wants an answer"] = () => Push("question", rules => rules.BackKey = WindowRules.BackKeyUse.Nothing),
        ["level begins"] = () => BeginLevel(),
        ["level"] = () => BeginLevel().MarkOpened(),
        ["level with a power in use"] = () =>
        {
            var level = BeginLevel();
            // A level that is marked as opened hears the key, so here the disabled powers alone
            // keep it away.
            level.DisablePowers();
            level.MarkOpened();
        },
        ["level with a lesson"] = () =>
        {
            var level = BeginLevel();
            level.StartHelp();
            level.MarkOpened();
        },
    };

    [Theory]
    [InlineData("nothing", true)]
    [InlineData("help is shown", false)]
    [InlineData("input is shut", false)]
    [InlineData("game is loading", false)]
    [InlineData("side panel", true)]
    [InlineData("side panel with shop", true)]
    [InlineData("side panel with settings", false)]
    [InlineData("window wants an answer", false)]
    [InlineData("level begins", false)]
    [InlineData("level", true)]
    [InlineData("level with a power in use", false)]
    [InlineData("level with a lesson", false)]
    public void The_back_key_is_heard_only_when_it_may_act(string moment, bool isHeard)
    {
        // The input may be shut by this action already. That does not count as going back, because
        // the name in DisabledBy is then another.
        GameEvents[moment]();
        PressBack();
        Assert.Equal(isHeard, HasGoneBack);
        // On the map, going back asks whether to quit.
        Assert.True(isHeard || Stack.PeekScreenName() != "QuitConfirm-Game");
    }

    [Fact]
    public void In_some_windows_the_back_key_asks_whether_to_quit()
    {
        Push("start", rules => rules.BackKey = WindowRules.BackKeyUse.AsksToQuit);
        PressBack();
        // The key did act, but by opening the question, so the input is not shut in the name of
        // going back.
        Assert.False(HasGoneBack);
        Assert.Equal("QuitConfirm-Game", Stack.PeekScreenName());
    }

    /// <summary>Whoever goes back shuts the input for a moment.</summary>
    private static bool HasGoneBack => Gate.DisabledBy.StartsWith("ScreenStack.Back.cs");

    /// <summary>
    /// Returns a level whose board is enabled but which is not yet opened; in that state the key is
    /// not heard. Callers that want a running level call MarkOpened themselves.
    /// </summary>
    private static LevelScreen BeginLevel()
    {
        var level = Push("level").Add<LevelScreen>();
        level.OnBoardEnabled();
        return level;
    }
}
