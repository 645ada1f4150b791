using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reading and writing files that no frame should wait for. In tests, which step the time, it is done at once: they end the same on a busy machine.</summary>
internal static class BackgroundWork
{
    internal static Task<T> Run<T>(Func<T> work) => Stage.Current.DeviceClock is SteppedClock ? Task.FromResult(work()) : Task.Run(work);
}
