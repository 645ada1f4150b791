/*
 * Checks when routines start, go on, end and are stopped, by the order of the notes that they
 * leave in a list. The nested Worker holds the routines and is the component that runs them. Tests
 * start them either from an iterator or by method name, move the stage on by frames or seconds,
 * and compare the whole list. As the list also shows what did not run, notes such as "never" mark
 * places that must not be reached.
 */
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Routines, which run over many frames: each "yield return" waits for some time, for the end of a frame, or for
/// another routine.
/// </summary>
public sealed class RoutineTests : StageTest
{
    /// <summary>Notes what its routines do.</summary>
    private sealed class Worker : Component
    {
        /// <summary>
        /// The depth of the outermost routine in the cascade test, by which Cascade knows that it
        /// is the first one. So many nested waits would be likely to overflow the stack if each
        /// waiter were resumed by a call inside another.
        /// </summary>
        public const int Deep = 20_000;

        public List<string> Steps { get; } = [];

        /// <summary>
        /// An iterator does nothing when it is called. The first note comes when StartRoutine runs
        /// it up to its first wait.
        /// </summary>
        public IEnumerator<Wait> Note(string name, float seconds)
        {
            Steps.Add(name + " starts");
            yield return Wait.Seconds(seconds);
            Steps.Add(name + " ends");
        }

        public IEnumerator<Wait> After(Routine other, string name)
        {
            yield return other;
            Steps.Add(name);
        }

        public IEnumerator<Wait> Many(int count)
        {
            // Nothing ends inside its own start call, so each of these waits is for a routine that
            // is already over.
            for (var i = 0; i < count; i++)
                yield return StartRoutine(Nothing());
            Steps.Add("many done");
        }

        /// <summary>
        /// Each routine waits for a frame, and then for one below it. The first and the last one note when they end.
        /// </summary>
        /// <param name="depth">How many are below this one.</param>
        public IEnumerator<Wait> Cascade(int depth)
        {
            // Each level begins one frame after the one above. The waits then end from the
            // innermost outwards, all in the frame in which depth 0 goes on.
            yield return Wait.Frame;
            if (depth > 0)
                yield return StartRoutine(Cascade(depth - 1));
            if (depth is 0 or Deep)
                Steps.Add($"{Clock.Frame}");
        }

        public IEnumerator<Wait> WithCleanUp()
        {
            try
            {
                yield return Wait.Seconds(5);
                Steps.Add("never");
            }
            finally
            {
                // Runs when the routine is stopped during its wait, because ending an iterator
                // early still runs its finally block.
                Steps.Add("cleaned");
            }
        }

        public IEnumerator<Wait> StopsItself()
        {
            // Asks to stop the routine that is just running. This takes effect at the next yield,
            // so the line below is still reached.
            StopRoutine(nameof(StopsItself));
            Steps.Add("runs on");
            yield return Wait.Frame;
            Steps.Add("never");
        }

        public IEnumerator<Wait> Throws()
        {
            // The wait makes it fail during a frame and not inside the call that starts it.
            yield return Wait.Frame;
            throw new InvalidOperationException("broken");
        }

        public IEnumerator<Wait> HidesItself()
        {
            Object.SetActive(false);
            Steps.Add("runs on");
            yield return Wait.Frame;
            Steps.Add("never");
        }

        public IEnumerator<Wait> AtFrameEnd()
        {
            yield return Wait.EndOfFrame;
            Steps.Add("end of frame");
        }

        public void Close()
        {
            // The object is destroyed before the routine is started. The start must still work
            // here, as the calling code has not returned to the stage yet.
            EngineObject.Destroy(Object);
            StartRoutine(nameof(AfterClosing));
        }

        private IEnumerator<Wait> AfterClosing()
        {
            Steps.Add("opens the next");
            // Even a routine started from within this one runs and ends, so the wait for it is
            // over at once. The wait for a frame below is the one that never returns.
            yield return StartRoutine(Nothing());
            Steps.Add("runs on");
            yield return Wait.Frame;
            Steps.Add("never");
        }

        private static IEnumerator<Wait> Nothing()
        {
            yield break;
        }

        /// <summary>
        /// Reached by name only, through CallLater and CallRepeating.
        /// </summary>
        private void Tick() => Steps.Add("tick");
    }

    private Worker MakeWorker() => new SceneObject("worker").Add<Worker>();

    [Fact]
    public void A_routine_runs_to_its_first_wait_inside_the_start_call_and_goes_on_when_due()
    {
        var worker = MakeWorker();
        worker.StartRoutine(worker.Note("a", 0.15f));
        Assert.Equal(["a starts"], worker.Steps);
        // At 60 frames a second, 8 frames are 0.133 seconds and the ninth makes the 0.15.
        for (var i = 0; i < 8; i++)
            Stage.Step();
        Assert.Single(worker.Steps);
        Stage.Step();
        Assert.Equal(["a starts", "a ends"], worker.Steps);
    }

    [Fact]
    public void Waiting_for_ended_routines_costs_no_frame()
    {
        var worker = MakeWorker();
        worker.StartRoutine(worker.Many(500));
        // No frame has run so far: all 500 waits were over within the start call.
        Assert.Equal(["many done"], worker.Steps);
    }

    [Fact]
    public void A_waiter_goes_on_in_the_frame_in_which_the_awaited_one_ends_and_in_the_order_of_the_waits()
    {
        var worker = MakeWorker();
        var first = worker.StartRoutine(worker.Note("a", 0.1f));
        // Builds a chain in which "b" waits for "a", and "c" for the routine that notes "b". The
        // "d" below is due in the same frame as "a", but started later, so the whole chain comes
        // before its end.
        worker.StartRoutine(worker.After(worker.StartRoutine(worker.After(first, "b")), "c"));
        worker.StartRoutine(worker.Note("d", 0.1f));
        Stage.Run(0.1f);
        Assert.Equal(["a starts", "d starts", "a ends", "b", "c", "d ends"], worker.Steps);
    }

    [Fact]
    public void However_deep_waits_are_nested_they_all_end_in_one_frame()
    {
        var worker = MakeWorker();
        worker.StartRoutine(worker.Cascade(Worker.Deep));
        // Takes Deep + 1 frames: Deep to start all levels, and one more for the wait of the
        // innermost.
        for (var i = 0; i <= Worker.Deep; i++)
            Stage.Step();
        var lastFrame = $"{Clock.Frame}";
        // The first note is from the innermost routine and the second from the outermost. Equal
        // numbers mean that no level cost a frame of its own.
        Assert.Equal([lastFrame, lastFrame], worker.Steps);
    }

    [Fact]
    public void Stop_by_name_ends_only_copies_started_by_that_name_and_runs_the_clean_up()
    {
        var worker = MakeWorker();
        worker.StartRoutine(nameof(Worker.WithCleanUp));
        worker.StartRoutine(nameof(Worker.WithCleanUp));
        // Started from an iterator, so the stop by name below passes it over, although it is the
        // same method.
        var other = worker.StartRoutine(worker.WithCleanUp());
        var waiter = worker.StartRoutine(worker.After(other, "waiter"));
        worker.StopRoutine(nameof(Worker.WithCleanUp));
        Assert.Equal(["cleaned", "cleaned"], worker.Steps);
        Assert.True(other.IsRunning);
        other.Stop();
        // Longer than the wait of 5 seconds, so a routine that had only seemed to stop would leave
        // its note.
        Stage.Run(6);
        Assert.Equal(["cleaned", "cleaned", "cleaned"], worker.Steps);
        // Whoever waits for a routine that was stopped is not resumed, unlike the waiter of one
        // that ended or failed.
        Assert.False(waiter.HasEnded);
    }

    [Fact]
    public void A_routine_that_stops_or_hides_itself_runs_on_to_its_next_wait()
    {
        var worker = MakeWorker();
        worker.StartRoutine(nameof(Worker.StopsItself));
        // Has to come second, since a hidden object starts no routines.
        worker.StartRoutine(nameof(Worker.HidesItself));
        Stage.Run(0.1f);
        Assert.Equal(["runs on", "runs on"], worker.Steps);
    }

    [Fact]
    public void Code_that_destroys_its_own_object_runs_on_with_what_it_starts()
    {
        var worker = MakeWorker();
        worker.Close();
        Stage.Run(0.1f);
        Assert.Equal(["opens the next", "runs on"], worker.Steps);
        // A frame has passed since the object was destroyed, and now a start does nothing.
        worker.StartRoutine("AfterClosing");
        Assert.Equal(2, worker.Steps.Count);
    }

    [Fact]
    public void A_failing_routine_is_logged_and_its_waiter_goes_on()
    {
        var worker = MakeWorker();
        var broken = worker.StartRoutine(worker.Throws());
        worker.StartRoutine(worker.After(broken, "went on"));
        // The failure does not come out of StartRoutine but out of the frame, with a message that
        // names the routine and its object. The waiter has gone on by then.
        var fault = Assert.Throws<InvalidOperationException>(() => Stage.Step());
        Assert.Contains("Worker.Throws on worker", fault.Message);
        Assert.Equal(["went on"], worker.Steps);
        Assert.NotNull(broken.Error);
    }

    [Fact]
    public void Hiding_the_object_ends_its_routines_for_good_but_switching_the_component_off_does_not()
    {
        var worker = MakeWorker();
        worker.StartRoutine(worker.Note("a", 0.1f));
        worker.Enabled = false;
        Stage.Run(0.2f);
        // A component that is switched off can start routines too. This one is ended by the hiding
        // below, and showing the object again does not bring it back.
        worker.StartRoutine(worker.Note("b", 0.1f));
        worker.Object.SetActive(false);
        worker.Object.SetActive(true);
        Stage.Run(0.2f);
        Assert.Equal(["a starts", "a ends", "b starts"], worker.Steps);
        worker.Object.SetActive(false);
        // On a hidden object not even the part before the first wait runs.
        worker.StartRoutine(worker.Note("c", 0.1f));
        Assert.Equal(3, worker.Steps.Count);
    }

    [Fact]
    public void Delayed_and_repeating_calls_outlive_hiding_and_end_with_a_cancel()
    {
        var worker = MakeWorker();
        worker.CallLater("Tick", 0.1f);
        // A delay of 0 still means a later frame, as the empty list below shows. In 0.11 seconds
        // this calls at 0, 0.05 and 0.1, which makes 4 with the single call above.
        worker.CallRepeating("Tick", 0, 0.05f);
        Assert.Empty(worker.Steps);
        worker.Object.SetActive(false);
        Stage.Run(0.11f);
        Assert.Equal(4, worker.Steps.Count);
        Assert.True(worker.IsCallPending("Tick"));
        // Cancels by name, whichever way the calls were made.
        worker.CancelCalls("Tick");
        Stage.Run(1);
        Assert.Equal(4, worker.Steps.Count);
        Assert.False(worker.IsCallPending("Tick"));
    }

    [Fact]
    public void End_of_frame_comes_after_the_other_steps_of_the_same_frame()
    {
        var worker = MakeWorker();
        // Started first, yet its note comes last.
        worker.StartRoutine(worker.AtFrameEnd());
        worker.StartRoutine(worker.Note("a", 0));
        Stage.Step();
        Assert.Equal(["a starts", "a ends", "end of frame"], worker.Steps);
    }
}
