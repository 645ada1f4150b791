namespace Pelloria.Platform;

/// <summary>
/// The rows that say how far players have come, as the <see cref="World"/> on this machine reads them. Neighbours who
/// are somebody's friends have such rows, too.
/// </summary>
internal static class PlayerRows
{
    internal const string Table = "PL_UserProfile";

    /// <summary>The player's id, and that of their account in the social network.</summary>
    internal const string IdColumn = "Unique_Id",
        PersonColumn = "FB_Id";

    internal const string LevelColumn = "LastUnlockedLevel";

    /// <summary>
    /// A player may have several rows for a while, one for each device. Then one goes on, and the others name its id
    /// here.
    /// </summary>
    internal const string HeirColumn = "GoesOnAs";

    internal static Row? Find(WorldFile file, string player) =>
        WorldRows.Find(file, Table, new Row { [IdColumn] = player });
}
