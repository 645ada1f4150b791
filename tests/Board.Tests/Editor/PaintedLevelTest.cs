using System.Xml.Linq;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// Base of tests in which a designer paints the first cell of a level, to see later whether that change is still
/// there.
/// </summary>
public abstract class PaintedLevelTest : EditorTest
{
    /// <summary>A code that no new level has: whoever paints it can see it again.</summary>
    protected const int Painting = CellCode.ChocolateFactory;

    protected bool IsPainted => GroundOf(0, 0).Tag == $"{Painting}";

    /// <summary>The codes of the first row of cells, as a level's file has them.</summary>
    /// <param name="name">Of the level. Most of these tests open level 12.</param>
    protected string FirstRow(string name = "12") =>
        XDocument.Load(FileOf(name)).Root!.Element("Block")!.Elements().First().Value;

    /// <summary>Changes the first cell of the level.</summary>
    protected void Paint()
    {
        Pick(Painting);
        Tap(Cell(0, 0));
    }
}
