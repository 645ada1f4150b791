namespace Pelloria.Game;

/// <summary>
/// Whether the list of the leagues' tournament still has to open by itself: at once, because the player has not seen
/// their place in this session, or on the next return to the map, because a level may have changed it.
/// </summary>
public sealed class LeagueListNews
{
    private bool isLevelPlayed;

    /// <summary>It opens as soon as the cloud has sent it.</summary>
    public bool IsDueAtOnce { get; private set; }

    /// <summary>It opens on the map once a level has been played.</summary>
    public bool IsDueAfterLevel { get; private set; }

    /// <summary>That level has been played: the map opens the list now.</summary>
    public bool IsDueOnMap => IsDueAfterLevel && isLevelPlayed;

    // ---- It is to open ----

    /// <summary>The player has a place that they have not seen in this session.</summary>
    public void MakeDueAtOnce() => IsDueAtOnce = true;

    /// <summary>The player takes part in a tournament: the next level that they play may change the list.</summary>
    public void MakeDueAfterLevel() => IsDueAfterLevel = true;

    public void NoteLevelPlayed() => isLevelPlayed = true;

    // ---- It has opened, or is not to open any more ----

    /// <summary>The list is open.</summary>
    public void NoteOpened() => IsDueAtOnce = false;

    /// <summary>The map has the list in its queue, because a level was played.</summary>
    public void NoteQueuedAfterLevel() => IsDueAfterLevel = isLevelPlayed = false;

    /// <summary>The tournament is over: no level changes its list any more.</summary>
    public void CancelAfterLevel() => IsDueAfterLevel = false;

    /// <summary>There is no list any more, or the result of the tournament is told instead.</summary>
    public void Cancel() => IsDueAtOnce = IsDueAfterLevel = false;
}
