using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for colours by move: a row for each stage of the level, with the move at which it
/// ends, and how often each colour comes.
/// </summary>
internal sealed class ColourStageWindow(GameEditor editor) : EditorWindow(editor)
{
    private const float StageHeight = 24;

    /// <summary>Each colour has a column: its picture at the top, and below it the fields of all stages.</summary>
    private const float FirstPicture = 65,
        FirstField = 60,
        ColumnWidth = 40;

    /// <summary>How far the list of stages is scrolled.</summary>
    private Vector2 offset;

    internal override void Draw()
    {
        if (Toggle(20, 5, "Candy Probability By Move", ref Level.HasColourStages, width: 250))
        {
            // Designers call a stage an interval.
            LabelledField(150, 30, "Interval", labelWidth: 85, ref Level.StageCount, width: 25, maxLength: 2);
            Label(10, 50, "To move", width: 50);
            for (var i = 0; i < EditorLevel.MaxColours; i++)
                Picture(FirstPicture + i * ColumnWidth, 50, $"Candy_{i + 1}");
            DrawStages(Math.Max(Level.StageCount.ToIntOrDefault(0), 0));
        }

        WindowButton(370, 10, "Back", EditorWindowId.Objectives);
    }

    private void DrawStages(int count)
    {
        Level.MakeRoomForStages(count);
        const float scrollBarWidth = 5;
        var view = new GuiArea(X: 0, Y: 75, Width: 350, Height: 240);
        Scroll(view, new Vector2(view.Width - scrollBarWidth, count * StageHeight), ref offset, () =>
        {
            foreach (var (i, stage) in Level.ColourStages.Take(count).Index())
                DrawStage(i * StageHeight, stage);
        });
    }

    private static void DrawStage(float y, ColourStage stage)
    {
        Field(10, y, ref stage.End, width: 25, maxLength: 2);
        for (var i = 0; i < stage.Percentages.Count; i++)
            EntryField(FirstField + i * ColumnWidth, y, stage.Percentages, i, width: 25, maxLength: 2);
    }
}
