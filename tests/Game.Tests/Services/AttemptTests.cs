using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The history of won and lost attempts at each level, as it is stored.</summary>
public sealed class AttemptTests : WindowPlayTest
{
    [Fact]
    public void Lost_attempts_are_remembered_at_the_next_start()
    {
        const int level = 7;
        Restart();
        Add(level, isWon: false);
        Add(level, isWon: false);
        Add(level, isWon: true);
        Restart();
        Assert.Equal(2, AttemptHistory.Instance.CountLost(level));
        Assert.Equal(0, AttemptHistory.Instance.CountLost(level + 1));

        // A damaged history counts as none.
        var path = Path.Combine(Stage.DataFolder!, AttemptHistory.FileName);
        Stage.Dispose();
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(path)!, AttemptHistory.FileName + "*"))
            File.WriteAllText(file, "<Analytical");
        Restart();
        Assert.Equal(0, AttemptHistory.Instance.CountLost(level));
    }

    /// <summary>Whoever plays for a year has thousands of attempts, and the game must not halt to write them.</summary>
    [Fact]
    public void A_long_history_is_made_into_text_beside_the_game()
    {
        Restart();
        for (var i = 0; i < 1000; i++)
            Add(level: 7, isWon: false);

        PlayerFiles.Current.Flush();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Add(level: 7, isWon: true);
        Stage.Step();
        // The text of a thousand attempts takes more: it was made on another thread.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000);
    }

    private static void Add(int level, bool isWon) =>
        AttemptHistory.Instance.Add(new LevelAttempt { LevelNumber = level, IsWon = isWon });
}
