/*
 * Draws the panel from which a level is opened, saved, played and resized. PanelWindow draws the
 * groups of controls and then the palette of cells. Actions that replace or reset the level are
 * passed to OfferSaveThen instead of being called directly, so that unsaved work can be kept
 * first. Limits and scores are texts that their fields edit in place. Only the name needs state
 * between two draws, which is kept in isNameEmptied.
 */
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

    private void PanelWindow()
    {
        LevelButtons();
        LimitFields();
        WindowButtons();
        SizeButtons();
        ShowPalette(cellPalette, new GuiArea(372, 2, 104, 242));
    }

    private void LevelButtons()
    {
        if (Button(10, 0, "Pre", width: 60))
            OfferSaveThen(() => GoTo(-1));
        Label(85, 2, "Level:", width: 40);
        NameField();
        if (Button(190, 2, "Next", width: 40))
            OfferSaveThen(() => GoTo(1));

        if (Button(10, 25, "Reset", width: 60))
            OfferSaveThen(ResetAll);
        if (Button(235, 25, "Load", width: 40))
            OfferSaveThen(LoadLevel);
        // Only the caption depends on the time: while it reads "Saved", a click still saves.
        if (Button(280, 25, Clock.Real < savedUntil ? "Saved" : "Save", width: 43))
            SaveOrAsk();
        if (Button(325, 25, "Play", width: 40))
            AskForPlay();
    }

    private void LimitFields()
    {
        Label(85, 25, "Colors : ", width: 60);
        Field(130, 25, ref ColourCount, width: 20, most: 3);
        // Moves and seconds share the one text in MovesOrTime; HasMoveLimit only chooses the label
        // here.
        Label(235, 50, HasMoveLimit ? "No of Moves : " : "Total Time : ", width: 100);
        Field(325, 50, ref MovesOrTime, width: 35, most: 3);
        StarField(248, "1 Star", ref Star1Score);
        StarField(273, "2 Star", ref Star2Score);
        StarField(298, "3 Star", ref Star3Score);
    }

    private void WindowButtons()
    {
        WindowButton(240, 75, "Level path", EditorScreen.Source, width: 100);
        WindowButton(240, 97, "Sticks", EditorScreen.Sticks, width: 100);
        WindowButton(240, 119, "Move candy", EditorScreen.Conveyors, width: 100);
        WindowButton(240, 141, "Ice bags", EditorScreen.IceBags, width: 100);
        WindowButton(240, 185, "Objectives", EditorScreen.Objectives, width: 100);
        WindowButton(240, 210, "Candy", EditorScreen.Pieces, width: 100);
        WindowButton(240, 235, "From Top", EditorScreen.FromTop, width: 100);
        WindowButton(240, 260, "Extras", EditorScreen.Extras, width: 100);
    }

    private void SizeButtons()
    {
        // The button stands before the limit in each of these conditions because calling it also
        // draws it. The other way round, it would vanish at the limit instead of ignoring the
        // click.
        if (Button(10, 50, "Add Row", width: 70) && RowsOnBoard < MostLines)
            AddRow();
        if (Button(85, 50, "Add Col", width: 70) && ColumnsOnBoard < MostLines)
            AddColumn();
        if (Button(10, 75, "Del Row", width: 70) && RowsOnBoard > 0)
            RemoveRow();
        if (Button(85, 75, "Del Col", width: 70) && ColumnsOnBoard > 0)
            RemoveColumn();
    }

    /// <summary>
    /// A field for the name of the level. It shows the current number if there is no name, unless somebody is about to
    /// type one.
    /// </summary>
    private void NameField()
    {
        var isTyping = Object.GetAllBelow<InputField>().Any(field => field.IsFocused);
        // The emptied state ends when a name exists or no input field has the focus. If "Easy" is
        // deleted, the field stays blank while it is focused; after a click elsewhere it shows the
        // number.
        if (!isTyping || EditedLevel.Name.Length > 0)
            isNameEmptied = false;
        var name = isNameEmptied ? "" : EditedLevel.NameOrNumber;
        // Rename is called only after a change. Otherwise the number shown for a level without a
        // name would be passed on as its name at every draw.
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
}
