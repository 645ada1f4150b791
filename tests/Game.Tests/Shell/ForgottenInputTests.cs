using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// Somebody has shut the player's input and forgotten to open it. The game does that after thirty seconds, unless there
/// is a reason for it to be shut.
/// </summary>
public sealed class ForgottenInputTests : ScreenTest
{
    private readonly List<string> log = [];

    private static InputController Gate => InputController.Instance;

    public ForgottenInputTests()
    {
        // Any other test would fail when the game has to save itself.
        Log.Written -= NoteStuck;
        Log.Written += Listen;
        Gate.DisableInput();
    }

    [Fact]
    public void It_is_opened_and_the_log_names_who_it_was()
    {
        Stage.Run(29);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
        Assert.True(IsLogged);
    }

    [Fact]
    public void It_stays_shut_while_a_window_is_open()
    {
        Push("question");
        Stage.Run(31);
        AssertStaysShut();
    }

    [Fact]
    public void It_stays_shut_while_a_level_is_being_won()
    {
        Board.Instance = new SceneObject("board").Add<Board>();
        Board.Instance.Outcome.Win();
        Stage.Run(31);
        AssertStaysShut();
    }

    [Fact]
    public void The_time_begins_anew_when_it_is_shut_once_more()
    {
        Stage.Run(29);
        Gate.DisableInput();
        Stage.Run(2);
        AssertStaysShut();
    }

    /// <summary>The input is open, but something keeps the board from the player.</summary>
    [Fact]
    public void A_board_that_is_held_is_given_back_and_the_log_names_the_reason()
    {
        Board.Instance = new SceneObject("board").Add<Board>();
        Stage.Run(4);
        Board.Instance.Busy.For("a forgotten reason");
        // The thirty seconds begin now.
        Gate.DisableInput();
        Gate.EnableInput();

        Stage.Run(29);
        Assert.True(InputController.IsInputEnabled);
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
        Assert.True(IsLogged);
        Assert.False(Board.Instance!.Busy.Any);
        Assert.Contains(log, text => text.Contains("a forgotten reason"));
    }

    private void AssertStaysShut()
    {
        Assert.False(InputController.IsInputEnabled);
        Assert.False(IsLogged);
    }

    /// <summary>The log says that the input stayed shut, and that these tests have shut it.</summary>
    private bool IsLogged =>
        log.Exists(text => text.StartsWith(StuckInputGuard.StayedShut) && text.Contains(nameof(ForgottenInputTests)));

    private void Listen(LogLevel level, string text) => log.Add(text);

    public override void Dispose()
    {
        Log.Written -= Listen;
        base.Dispose();
    }
}
