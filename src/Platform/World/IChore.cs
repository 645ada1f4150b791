namespace Pelloria.Platform;

/// <summary>
/// Something that happens in the world by itself, such as the beginning of an event. No clock runs for that: what is
/// due is done just before somebody reads or writes a table that it is about.
/// </summary>
internal interface IChore
{
    /// <param name="table">The table that is about to be read or written.</param>
    bool IsDue(string table, DateTime now);

    /// <summary>Runs inside a transaction of its own: if it fails, the world's file stays as it was.</summary>
    void Do(WorldFile file, string table, DateTime now);

    /// <summary>
    /// Everything is due again. Called, for example, when another file has taken the place of the old one, or when the
    /// chore has failed.
    /// </summary>
    void Reset();
}
