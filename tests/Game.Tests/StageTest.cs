using Pelloria.Engine;

[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]

namespace Pelloria.Game.Tests;

/// <summary>Base of tests that need a scene: one stage for each test, stepped by hand, with fresh static state.</summary>
public abstract class StageTest : IDisposable
{
    static StageTest()
    {
        StaticState.Watch(typeof(Constants).Assembly);
        Templates.Use(typeof(Constants).Assembly);
    }

    protected StageTest() => Stage = new Stage(StageOptions.Test);

    protected StageTest(StageOptions options) => Stage = new Stage(options);

    protected Stage Stage { get; set; }

    public virtual void Dispose()
    {
        Stage.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>A stage that has ended waits only so long for the last writers, and on a busy machine one may come later still.</summary>
    protected static void DeleteFolder(string folder)
    {
        for (var tries = 50; ; tries--)
        {
            try
            {
                if (Directory.Exists(folder)) Directory.Delete(folder, true);
                return;
            }
            catch (IOException) when (tries > 0)
            {
                Thread.Sleep(100);
            }
        }
    }
}
