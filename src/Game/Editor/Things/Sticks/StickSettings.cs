namespace Pelloria.Game;

/// <summary>
/// A stick in the level editor. It stands between two neighbouring cells, so that nothing is swapped or falls across.
/// </summary>
public sealed class StickSettings : SettingGroup
{
    /// <summary>The upper or left one of the two cells. It shows the stick.</summary>
    public string FirstRow = EditorLevel.NotSet,
        FirstColumn = EditorLevel.NotSet;

    public string SecondRow = EditorLevel.NotSet,
        SecondColumn = EditorLevel.NotSet;

    public bool IsBreakable;

    /// <summary>How many hits break it.</summary>
    public string Hits = EditorLevel.NotSet;

    internal (int Row, int Column) First => (FirstRow.ToIntOrDefault(-1), FirstColumn.ToIntOrDefault(-1));

    internal (int Row, int Column) Second => (SecondRow.ToIntOrDefault(-1), SecondColumn.ToIntOrDefault(-1));
}
