/*
 * Draws the controls beside the board and turns clicks on board cells into changes of the level.
 * Draw runs through the groups of controls and ends with the palette, whose pick it keeps in
 * Editor.SelectedId. OnCellClicked later reads that pick to decide what to do with a cell. Actions
 * that open, load or reset a level go through Editor.SaveQuestions as callbacks, while the limit
 * fields write straight into Level.
 */
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The main window of the level editor, beside the board: opens, saves and plays levels, changes their size, and leads
/// to all other windows.
/// </summary>
internal sealed class PanelWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>The buttons that lead to other windows, from the top to the bottom of their column.</summary>
    private static readonly (float Y, string Text, EditorWindowId Window)[] OtherWindows =
    [
        (Y: 75, "Level path", EditorWindowId.Source),
        (Y: 97, "Sticks", EditorWindowId.Sticks),
        (Y: 119, "Move candy", EditorWindowId.Conveyors),
        (Y: 141, "Ice bags", EditorWindowId.IceBags),
        (Y: 185, "Objectives", EditorWindowId.Objectives),
        (Y: 210, "Candy", EditorWindowId.Things),
        (Y: 235, "From Top", EditorWindowId.FromTop),
        (Y: 260, "Extras", EditorWindowId.Extras),
    ];

    /// <summary>
    /// Kept for the life of the window, since the field remembers between draws that somebody has
    /// just emptied it.
    /// </summary>
    private readonly LevelNameField nameField = new(editor);

    private readonly Palette palette = new(PaletteIds.Cells, CellNames.Of, CellPictures.InEditor);

    internal override bool ShowsBoard => true;

    internal override void Draw()
    {
        DrawLevelButtons();
        DrawLimitFields();
        foreach (var (y, text, window) in OtherWindows)
            WindowButton(240, y, text, window, width: 100);
        DrawSizeButtons();
        // The palette gets the current pick and returns the one to keep, so the result has to be
        // stored on each draw.
        Editor.SelectedId = palette.Draw(new GuiArea(X: 372, Y: 2, Width: 104, Height: 242), Editor.SelectedId);
    }

    private void DrawLevelButtons()
    {
        if (Button(10, 0, "Pre", width: 60))
            Editor.SaveQuestions.OfferSaveThen(() => LevelNavigation.OpenNeighbour(step: -1, Editor.Session));
        Label(85, 2, "Level:", width: 40);
        nameField.Draw(120, 2);
        if (Button(190, 2, "Next", width: 40))
            Editor.SaveQuestions.OfferSaveThen(() => LevelNavigation.OpenNeighbour(step: 1, Editor.Session));

        // "Reset" begins a new level under the name that is typed.
        if (Button(10, 25, "Reset", width: 60))
            Editor.SaveQuestions.OfferSaveThen(Editor.Session.StartNewLevel);
        if (Button(235, 25, "Load", width: 40))
            Editor.SaveQuestions.OfferSaveThen(Editor.Session.Load);
        // Only the caption changes after saving; a click on "Saved" still calls SaveOrAsk.
        if (Button(280, 25, Editor.Saver.HasJustSaved ? "Saved" : "Save", width: 43))
            Editor.SaveQuestions.SaveOrAsk();
        if (Button(325, 25, "Play", width: 40))
            Editor.SaveQuestions.AskThenPlay();
    }

    private void DrawLimitFields()
    {
        Label(85, 25, "Colors : ", width: 60);
        Field(130, 25, ref Level.ColourCount, width: 20, maxLength: 3);
        // Moves and time share one text, MovesOrTime. HasMoveLimit decides only how it is labelled
        // here, so the same "30" reads as moves or as time.
        Label(235, 50, Level.HasMoveLimit ? "No of Moves : " : "Total Time : ", width: 100);
        Field(325, 50, ref Level.MovesOrTime, width: 35, maxLength: 3);
        StarField(248, "1 Star", ref Level.Star1Score);
        StarField(273, "2 Star", ref Level.Star2Score);
        StarField(298, "3 Star", ref Level.Star3Score);
    }

    private static void StarField(float y, string label, ref string score)
    {
        Label(363, y, label, width: 50);
        Field(405, y, ref score, width: 70, maxLength: 10);
    }

    private void DrawSizeButtons()
    {
        var board = Editor.Board;
        // The limits are checked before the change: adding works up to MaxSize, and removing works
        // while at least one is left. With one row, 1 > 0 lets "Del Row" through; with none, the
        // click does nothing.
        SizeButton(10, 50, "Add Row", board.Rows < EditorBoard.MaxSize, board.AddRow);
        SizeButton(85, 50, "Add Col", board.Columns < EditorBoard.MaxSize, board.AddColumn);
        SizeButton(10, 75, "Del Row", board.Rows > 0, board.RemoveRow);
        SizeButton(85, 75, "Del Col", board.Columns > 0, board.RemoveColumn);
    }

    private void SizeButton(float x, float y, string text, bool isPossible, Action change)
    {
        // Button has to come first in this condition, because the call also draws it. With the
        // operands swapped, a button whose change is not possible would vanish.
        if (!Button(x, y, text, width: 70) || !isPossible)
            return;
        change();
        // Comes after the change, so that the view shows the new size.
        Editor.BoardView.Show();
    }

    /// <summary>Paints what is picked in the palette.</summary>
    internal override void OnCellClicked(SceneObject cell)
    {
        // Without a pick in the palette, a click leaves the cell as it is.
        if (Editor.SelectedId is not { } code)
            return;
        // A teleport is not painted like other codes: the level toggles it by the position of the
        // cell, so a second click there undoes the first. The marks are then shown anew.
        if (code == PaletteIds.Teleport)
        {
            Level.ToggleTeleport(CellGrid.PositionOf(cell));
            Editor.Board.Painter.ShowTeleports();
        }
        else
        {
            Editor.Board.Painter.PaintCell(cell, Text(code));
        }
    }
}
