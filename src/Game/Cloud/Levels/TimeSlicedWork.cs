using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Does long work a part in each frame, so that the game goes on meanwhile.</summary>
internal static class TimeSlicedWork
{
    /// <summary>
    /// How much work fits into a frame. 1 is the time that it takes to compare one level, see <see cref="LevelMerge"/>.
    /// </summary>
    private const int WorkPerFrame = 1200;

    private static Routine? running;

    /// <summary>Begins work, and drops what was not finished before.</summary>
    /// <param name="work">Each step does something, and says how much work it was.</param>
    /// <param name="done">Called at the end. It may need most of a frame.</param>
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

            var isLittleTimeLeft = doneInFrame > WorkPerFrame / 4;
            if (isLittleTimeLeft)
                yield return Wait.Frame;
            done();
        }
    }

    internal static void Stop() => CloudGateway.Instance.StopRoutine(running);
}
