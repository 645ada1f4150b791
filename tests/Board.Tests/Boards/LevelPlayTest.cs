using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Base of tests that play a level of tests/levels.</summary>
public abstract class LevelPlayTest : BoardTest
{
    protected static Board Board => Board.Instance!;

    /// <param name="level">The name of its file, without ".xml".</param>
    protected void Open(string level)
    {
        LevelScene.Open(Path.Combine(Levels.SampleLevelTests.Folder, level + ".xml"), hasLesson: false);
        Stage.Step();
        Settle();
    }

    /// <summary>Runs the game until the player may move again, or has won.</summary>
    protected void Settle()
    {
        for (var end = Stage.Time + 60; !InputController.IsInputEnabled && !Board.IsWinFinal; Stage.Step())
            Assert.True(Stage.Time < end, "the input stays shut");
    }
}
