namespace Pelloria.Platform;

/// <summary>
/// Something that happens in the world by itself, such as the beginning of an event. It is made up for when somebody
/// next looks at a table that it is about.
/// </summary>
internal interface IChore
{
    bool IsDue(string table, DateTime now);

    /// <summary>Runs inside one transaction.</summary>
    void Do(WorldFile file, string table, DateTime now);

    /// <summary>Another file has taken the place of the old one: everything is to be done anew.</summary>
    void Forget();
}
