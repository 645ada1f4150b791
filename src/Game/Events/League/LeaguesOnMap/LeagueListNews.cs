namespace Pelloria.Game;

/// <summary>
/// Whether the list of the leagues' tournament still has to open by itself. It opens at once if the player has not seen
/// their place in this session, and once more after the next win on the road, which may have changed it. While the
/// first of these is still due, a lost level leads to it, too.
/// </summary>
public sealed class LeagueListNews
{
    private enum AfterLevel
    {
        NotDue,

        /// <summary>The next win on the road may change the list.</summary>
        AwaitsLevel,

        /// <summary>That level is over: the map opens the list now.</summary>
        LevelPlayed,
    }

    private AfterLevel afterLevel;

    // ---- At once ----

    /// <summary>The list opens as soon as the cloud has sent it.</summary>
    public bool IsDueNow { get; private set; }

    /// <summary>The player has a place that they have not seen in this session.</summary>
    public void MakeDueNow() => IsDueNow = true;

    /// <summary>The list is open.</summary>
    public void MarkOpened() => IsDueNow = false;

    // ---- After the next level ----

    /// <summary>
    /// The list opens on the map after the next win on the road, or after the level that has just been played.
    /// </summary>
    public bool IsDueAfterLevel => afterLevel != AfterLevel.NotDue;

    /// <summary>That level is over: the map opens the list now.</summary>
    public bool IsDueOnMap => afterLevel == AfterLevel.LevelPlayed;

    /// <summary>The player takes part in a tournament from now on.</summary>
    public void MakeDueAfterLevel()
    {
        if (afterLevel == AfterLevel.NotDue)
            afterLevel = AfterLevel.AwaitsLevel;
    }

    public void MarkLevelPlayed()
    {
        if (afterLevel == AfterLevel.AwaitsLevel)
            afterLevel = AfterLevel.LevelPlayed;
    }

    /// <summary>The map has queued the list, or the tournament is over and no level changes it any more.</summary>
    public void CancelAfterLevel() => afterLevel = AfterLevel.NotDue;

    // ---- Not at all ----

    /// <summary>There is no list any more, or the result of the tournament is told instead.</summary>
    public void Cancel()
    {
        IsDueNow = false;
        CancelAfterLevel();
    }
}
