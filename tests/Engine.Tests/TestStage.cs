// Only one stage can run at a time: much of the engine asks for the current one.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]

namespace Pelloria.Engine.Tests;

/// <summary>Base of tests that need a scene: one stage for each test, stepped by hand.</summary>
public abstract class StageTest : IDisposable
{
    protected Stage Stage { get; } = new(StageOptions.Test);

    public virtual void Dispose()
    {
        Stage.Dispose();
        GC.SuppressFinalize(this);
    }
}
