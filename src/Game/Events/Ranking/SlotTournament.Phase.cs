using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whether a ranked tournament runs or is over for the player, and whether what they win now counts for it.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private enum Phase
    {
        /// <summary>The player has no place, or the cloud has not answered yet.</summary>
        None,

        /// <summary>The player has a place, and the time runs.</summary>
        Running,

        /// <summary>The time is over. The prize may still wait.</summary>
        Over,
    }

    /// <summary>
    /// <see cref="TakePart"/> sets this when the player has got a place, <see cref="HandleTimeOver"/> at the end, and
    /// <see cref="ResetTournament"/> sets it back.
    /// </summary>
    private Phase phase;

    public bool IsRunning => phase == Phase.Running;

    public bool IsOver => phase == Phase.Over;

    public bool CountsPoints
    {
        get
        {
            // Until the cloud has answered, only what this device has stored says whether the tournament runs.
            var runsAsStored = phase == Phase.None && StoredId != 0 && PlayerPlace.StoredEnd > Clock.UtcNow;
            return IsRunning || runsAsStored;
        }
    }

    /// <summary>
    /// The player has a place, but the cloud has not said yet how they stand or, after the end, what they have won.
    /// </summary>
    internal bool AwaitsCloud
    {
        get
        {
            var hasPlace = TournamentId != 0;
            var isResultKnown = Result.State is SlotResultState.Won or SlotResultState.Lost;
            var isUpToDate = IsRunning ? HasList : isResultKnown;
            return hasPlace && !isUpToDate;
        }
    }

    // ---- The developer panel ----

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    /// <summary>The developer panel has moved the end of an event.</summary>
    private void OnEndChanged(string table, DateTime end)
    {
        if (table == Names.EventTable && IsRunning)
            EndClock.MoveEnd(end - Clock.UtcNow);
    }

    /// <summary>
    /// For <see cref="ComponentsDemo"/> and tests: the tournament runs with these points, without a place in the cloud.
    /// </summary>
    internal void RunSample(int score)
    {
        phase = Phase.Running;
        PlayerPlace.ShowSampleScore(score);
    }
}
