using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Does long work a part in each frame, so that the game goes on meanwhile.</summary>
internal static class TimeSlicedWork
{
    /// <summary>How much work fits into a frame. The unit is the time that it takes to compare one level.</summary>
    private const int WorkPerFrame = 1200;

    private static Routine? running;

    /// <summary>Begins work, and drops what was not finished before.</summary>
    /// <param name="work">Each step does something, and says how much work it was.</param>
    /// <param name="done">Called at the end.</param>
    internal static void Run(IEnumerable<int> work, Action done)
    {
        Stop();
        running = CloudGateway.Instance.StartRoutine(DoAll());

        IEnumerator<Wait> DoAll()
        {
            var doneInFrame = 0;
            foreach (var step in work)
            {
                doneInFrame += step;
                if (doneInFrame < WorkPerFrame)
                    continue;
                doneInFrame = 0;
                yield return Wait.Frame;
            }

            // What follows goes through all levels as well, and needs most of a frame.
            if (doneInFrame > WorkPerFrame / 4)
                yield return Wait.Frame;
            done();
        }
    }

    internal static void Stop() => CloudGateway.Instance.StopRoutine(running);
}
