using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for ice bags. It has a row for the bags of each colour that enter from the top, and
/// one for those on the board.
/// </summary>
internal sealed class IceBagWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>By colour, from the first one on.</summary>
    private IceBagRow[] rowsFromTop = [];

    private IceBagRow? rowOnBoard;

    internal override void OnOpen()
    {
        rowsFromTop = [.. Enumerable.Range(1, EditorLevel.MaxColours).Select(RowFromTop)];
        // The level doesn't say how many bags stand on the board, only what each of them collects.
        var bags = Level.IceBagCounts.Length == 0 ? 0 : Level.IceBagCounts.Split(IceBagRow.Separator).Length;
        rowOnBoard = new IceBagRow(Text(bags), Level.IceBagCounts);
    }

    private IceBagRow RowFromTop(int colour)
    {
        var bags = Level.IceBagsFromTop(colour);
        return new IceBagRow(bags.Count, bags.Counter);
    }

    internal override void ApplyInput()
    {
        foreach (var (i, row) in rowsFromTop.Index())
            if (row.TakeChange() is { } change)
                StoreFromTop(colour: i + 1, change.BagCount, change.Needs);
        if (rowOnBoard?.TakeChange() is { } changeOnBoard)
            Level.IceBagCounts = changeOnBoard.Needs;
    }

    private void StoreFromTop(int colour, string count, string needs)
    {
        var bags = Level.IceBagsFromTop(colour);
        bags.Count = count;
        // Empty values at the end, as in "5@@" for three bags, are left out. For bags beyond the list the game has a
        // lower number than for those with an empty value.
        bags.Counter = needs.TrimEnd(IceBagRow.Separator);
        if (count.Length > 0)
            bags.IsOn = count != "0";
    }

    internal override void Draw()
    {
        if (Toggle(0, 5, "OnTopIcebag (ie. 2-5-7)", ref Level.HasThingsFromTop, width: 170))
        {
            foreach (var (i, row) in rowsFromTop.Index())
            {
                var y = (i + 1) * RowHeight;
                Picture(0, y, PictureOf(i + 1));
                row.Draw(y);
            }

            Label(20, 198, "Interval - EntryColumn (ie. 2,5,7)", width: 240);
            for (var colour = 1; colour <= EditorLevel.MaxColours; colour++)
                DrawEntryFields(colour);
        }

        Label(0, 254, "OnBoardIcebag (ie. 2,5,7)", width: 200);
        rowOnBoard!.Draw(y: 272);
        LabelledField(
            10,
            295,
            "ExitColumn (ie. 2,5,7)",
            labelWidth: 130,
            ref Level.IceBagExitColumns,
            width: 60,
            maxLength: 50
        );
        WindowButton(390, 295, "Menu", EditorWindowId.Panel);
    }

    private static string PictureOf(int colour) => $"Candy_{colour}_Diamond";

    /// <summary>How often bags of a colour enter, and in which columns. Four colours stand beside each other.</summary>
    private void DrawEntryFields(int colour)
    {
        const int inLine = 4;
        const int top = 215;
        const int placeWidth = 120;
        const int lineHeight = 20;
        var (line, place) = Math.DivRem(colour - 1, inLine);
        var (x, y) = (place * placeWidth, top + line * lineHeight);
        Picture(x, y, PictureOf(colour));
        Field(x + 20, y, ref Level.IceBagsFromTop(colour).Interval, width: 25, maxLength: 2);
        EntryField(x + 48, y, Level.IceBagEntryColumns, colour - 1, width: 65, maxLength: 50);
    }
}
