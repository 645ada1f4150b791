/*
 * Lets designers choose which rows and columns move, where to and how often, directly in the
 * settings of the level. Each BeltList draws one direction and keeps its own scroll position,
 * while the choice between moves and time applies to both.
 */
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for conveyor belts, which move whole rows and columns of the board.
/// </summary>
internal sealed class BeltWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>
    /// Bound once to lists that are readonly in the level, so changes there must alter their
    /// entries.
    /// </summary>
    private readonly BeltList rows = new(editor.Level.MovingRows, left: 0, toFirst: "L", toLast: "R"),
        columns = new(editor.Level.MovingColumns, left: 240, toFirst: "U", toLast: "D");

    internal override void Draw()
    {
        if (Toggle(0, 5, "Move Row", ref Level.HasMovingRows, width: 100))
            rows.Draw();
        if (Toggle(240, 5, "Move Column", ref Level.HasMovingColumns, width: 110))
            columns.Draw();
        // The unit matters, and is saved, only if rows or columns are on.
        if (Level.HasMovingRows || Level.HasMovingColumns)
        {
            Label(5, 260, "Mode: ", width: 50);
            RadioButton(60, 260, "Move", ref Level.IsMovingByMoves, value: true, width: 60);
            RadioButton(120, 260, "Time", ref Level.IsMovingByMoves, value: false, width: 60);
        }

        if (Button(150, 285, "Reset"))
            Editor.SaveQuestions.OfferSaveThen(Reset);
        WindowButton(250, 285, "Menu", EditorWindowId.Panel);
    }

    /// <summary>
    /// A new belt setting must be named here to be reset, too.
    /// </summary>
    private void Reset() =>
        SettingReset.Reset(
            Level,
            nameof(EditorLevel.HasMovingRows),
            nameof(EditorLevel.MovingRows),
            nameof(EditorLevel.HasMovingColumns),
            nameof(EditorLevel.MovingColumns),
            nameof(EditorLevel.IsMovingByMoves)
        );
}
