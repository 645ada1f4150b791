using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads and writes files on another thread, so that no frame waits for them. In tests, which step the time themselves,
/// it is done at once: otherwise they would end differently on a busy machine.
/// </summary>
internal static class BackgroundWork
{
    /// <param name="work">Must not touch the scene, which other threads may not change.</param>
    internal static Task<T> Run<T>(Func<T> work) =>
        Stage.Current.DeviceClock is SteppedClock ? Task.FromResult(work()) : Task.Run(work);
}
