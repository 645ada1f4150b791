/*
 * Turns each stick into an element with its two cells and back, under names that both directions
 * share. Write passes over sticks that do not lie wholly on the board, while Read takes every one
 * it finds without such a check.
 */
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Writes and reads the sticks of a level in its document: an element for each, with the two cells between which it
/// stands.
/// </summary>
internal static class StickDocument
{
    private const string Stick = "Stick",
        FirstRow = "Block1Row",
        FirstColumn = "Block1Col",
        SecondRow = "Block2Row",
        SecondColumn = "Block2Col",
        IsBreakable = "IsBreakable",
        Hits = "Count";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        // First and Second turn text that is no number into -1. Sticks left out here still remain
        // in the level's own list.
        foreach (var stick in level.Sticks.Where(stick => board.IsInside(stick.First) && board.IsInside(stick.Second)))
        {
            var element = document.AddTable(
                Stick,
                new XElement(FirstRow, stick.FirstRow),
                new XElement(FirstColumn, stick.FirstColumn),
                new XElement(SecondRow, stick.SecondRow),
                new XElement(SecondColumn, stick.SecondColumn),
                new XElement(IsBreakable, LevelDocumentBuilder.BoolText(stick.IsBreakable))
            );
            // Hits of an unbreakable stick are not kept: without this element, Read sets them to
            // "0".
            if (stick.IsBreakable)
                element.Add(new XElement(Hits, stick.Hits));
        }
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        // Adds to the list without clearing it, so reading twice into one level would double its
        // sticks.
        foreach (var stick in document.Descendants(Stick))
            level.Sticks.Add(
                new()
                {
                    FirstRow = stick.GetText(FirstRow),
                    FirstColumn = stick.GetText(FirstColumn),
                    SecondRow = stick.GetText(SecondRow),
                    SecondColumn = stick.GetText(SecondColumn),
                    IsBreakable = stick.GetBool(IsBreakable),
                    Hits = stick.GetText(Hits, "0"),
                }
            );
    }
}
