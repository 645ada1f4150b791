using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

public sealed class AttemptTests : WindowPlayTest
{
    [Fact]
    public void Lost_attempts_are_remembered_at_the_next_start()
    {
        Restart();
        Add(7, false);
        Add(7, false);
        Add(7, true);
        Restart();
        Assert.Equal((2, 0), (AttemptHistory.Instance.GetRetryCount(7), AttemptHistory.Instance.GetRetryCount(8)));
        var path = Path.Combine(Stage.DataFolder!, AttemptHistory.FileName);
        Stage.Dispose();
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(path)!, AttemptHistory.FileName + "*"))
            File.WriteAllText(file, "<Analytical");
        Restart();
        Assert.Equal(0, AttemptHistory.Instance.GetRetryCount(7));
    }

    /// <summary>Whoever plays for a year has thousands of them.</summary>
    [Fact]
    public void A_long_history_is_made_into_text_beside_the_game()
    {
        Restart();
        for (var i = 0; i < 1000; i++)
            Add(7, false);
        PlayerFiles.Current.Flush();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Add(7, true);
        Stage.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000);
    }

    private static void Add(int level, bool isWon) =>
        AttemptHistory.Instance.Add(new LevelAttempt { LevelNumber = level, IsWon = isWon });
}
