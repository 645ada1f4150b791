using System.Xml.Linq;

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

// ---- In a level ----

public sealed partial class EditorLevel
{
    public readonly List<StickSettings> Sticks = [];
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteSticks()
    {
        foreach (var stick in level.Sticks.Where(stick => board.IsInside(stick.First) && board.IsInside(stick.Second)))
        {
            var element = new XElement(
                "Stick",
                new XElement("Block1Row", stick.FirstRow),
                new XElement("Block1Col", stick.FirstColumn),
                new XElement("Block2Row", stick.SecondRow),
                new XElement("Block2Col", stick.SecondColumn),
                new XElement("IsBreakable", Text(stick.IsBreakable))
            );
            if (stick.IsBreakable)
                element.Add(new XElement("Count", stick.Hits));
            root.Add(element);
        }
    }
}

internal sealed partial class DocumentReader
{
    private void LoadSticks()
    {
        foreach (var stick in document.Descendants("Stick"))
            level.Sticks.Add(
                new()
                {
                    FirstRow = stick.Text("Block1Row"),
                    FirstColumn = stick.Text("Block1Col"),
                    SecondRow = stick.Text("Block2Row"),
                    SecondColumn = stick.Text("Block2Col"),
                    IsBreakable = stick.Bool("IsBreakable"),
                    Hits = stick.Text("Count", "0"),
                }
            );
    }
}
