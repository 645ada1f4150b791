using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The main panel beside the board: opens, saves and plays levels, changes their size, and leads to all other windows.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Whether somebody has just emptied the field of the name, to type another one.</summary>
    private bool isNameEmptied;

    private Vector2 cellScroll;

    private void PanelWindow()
    {
        LevelButtons();
        LimitFields();
        WindowButtons();
        SizeButtons();
        Palette(
            new GuiArea(372, 2, 104, 242),
            EditorPictures.CellCodes,
            EditorWords.OfCell,
            EditorPictures.LookOfCell,
            ref cellScroll
        );
    }

    private void LevelButtons()
    {
        if (Press(10, 0, "Pre", width: 60))
            Leave(() => GoTo(-1));
        Label(85, 2, "Level:", width: 40);
        NameField();
        if (Press(190, 2, "Next", width: 40))
            Leave(() => GoTo(1));

        if (Press(10, 25, "Reset", width: 60))
            Leave(ResetAll);
        if (Press(235, 25, "Load", width: 40))
            Leave(LoadLevel);
        if (Press(280, 25, Clock.Real < savedUntil ? "Saved" : "Save", width: 43))
            SaveOrAsk();
        if (Press(325, 25, "Play", width: 40))
            AskForPlay();
    }

    private void LimitFields()
    {
        Label(85, 25, "Colors : ", width: 60);
        Field(130, 25, ref ColourCount, width: 20, most: 3);
        Label(235, 50, HasMoveLimit ? "No of Moves : " : "Total Time : ", width: 100);
        Field(325, 50, ref MovesOrTime, width: 35, most: 3);
        StarField(248, "1 Star", ref Star1Score);
        StarField(273, "2 Star", ref Star2Score);
        StarField(298, "3 Star", ref Star3Score);
    }

    private void WindowButtons()
    {
        WindowButton(75, "Level path", EditorScreen.Source);
        WindowButton(97, "Sticks", EditorScreen.Sticks);
        WindowButton(119, "Move candy", EditorScreen.Conveyors);
        WindowButton(141, "Ice bags", EditorScreen.IceBags);
        WindowButton(185, "Objectives", EditorScreen.Objectives);
        WindowButton(210, "Candy", EditorScreen.Pieces);
        WindowButton(235, "From Top", EditorScreen.FromTop);
        WindowButton(260, "Extras", EditorScreen.Extras);
    }

    private void SizeButtons()
    {
        if (Press(10, 50, "Add Row", width: 70) && RowsOnBoard < MostLines)
            AddRow();
        if (Press(85, 50, "Add Col", width: 70) && ColumnsOnBoard < MostLines)
            AddColumn();
        if (Press(10, 75, "Del Row", width: 70) && RowsOnBoard > 0)
            RemoveRow();
        if (Press(85, 75, "Del Col", width: 70) && ColumnsOnBoard > 0)
            RemoveColumn();
    }

    /// <summary>
    /// A field for the name of the level. It shows the current number if there is no name, unless somebody is about to
    /// type one.
    /// </summary>
    private void NameField()
    {
        var isTyping = Object.GetAllBelow<InputField>().Any(field => field.IsFocused);
        if (!isTyping || EditedLevel.Name.Length > 0)
            isNameEmptied = false;
        var name = isNameEmptied ? "" : EditedLevel.NameOrNumber;
        if (!Field(120, 2, ref name, width: 65))
            return;
        EditedLevel.Rename(name);
        isNameEmptied = name.Length == 0;
    }

    private static void StarField(float y, string label, ref string score)
    {
        Label(363, y, label, width: 50);
        Field(405, y, ref score, width: 70, most: 10);
    }

    private void WindowButton(float y, string text, EditorScreen next)
    {
        if (Press(240, y, text, width: 100))
            Open(next);
    }
}
