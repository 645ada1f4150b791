using Pelloria.Engine;
using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for sticks, which stand between two cells. Beside it lies a grid: a click on a cell
/// lays a stick of the chosen sort there.
/// </summary>
internal sealed class StickWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>Whether a click on a cell lays a stick along its lower edge; otherwise along the right one.</summary>
    private bool isNewStickHorizontal;

    private bool isNewStickBreakable = true;

    /// <summary>
    /// Hits that break a new stick, as they stand in the field. It may be empty while another number is typed.
    /// </summary>
    private string hitsOfNewStick = "1";

    /// <summary>
    /// Heights of the buttons for breakable sticks. The field for their hits stands beside the chosen one.
    /// </summary>
    private const float BreakableVerticalY = 5,
        BreakableHorizontalY = 25;

    private CellGrid? grid;

    internal override void Draw()
    {
        if (Button(150, 285, "Reset"))
            Editor.SaveQuestions.OfferSaveThen(ClearSticks);
        WindowButton(250, 285, "Menu", EditorWindowId.Panel);
        TypeButton(BreakableVerticalY, "Breakable V", isHorizontal: false, isBreakable: true);
        TypeButton(BreakableHorizontalY, "Breakable H", isHorizontal: true, isBreakable: true);
        TypeButton(45, "NonBreakable V", isHorizontal: false, isBreakable: false);
        TypeButton(65, "NonBreakable H", isHorizontal: true, isBreakable: false);
        if (isNewStickBreakable)
        {
            var y = isNewStickHorizontal ? BreakableHorizontalY : BreakableVerticalY;
            Field(115, y, ref hitsOfNewStick, width: 20, maxLength: 2);
        }
    }

    private void TypeButton(float y, string text, bool isHorizontal, bool isBreakable)
    {
        var isChosen = isNewStickHorizontal == isHorizontal && isNewStickBreakable == isBreakable;
        if (RadioButton(0, y, text, isChosen, width: 110))
            (isNewStickHorizontal, isNewStickBreakable) = (isHorizontal, isBreakable);
    }

    private void ClearSticks()
    {
        Level.Sticks.Clear();
        ShowSticks();
    }

    private void ShowSticks() => StickPictures.Show(Level.Sticks, grid!);

    // ---- The grid ----

    internal override void BuildGrid(InnerGrid innerGrid)
    {
        grid = innerGrid.Build("Prefabs/StickBlock_Editor", "StickBlock", (cell, code) =>
        {
            var ground = CellPictures.InEditor(code).FirstOrDefault();
            cell.Require("tile").Require<SpriteView>().Sprite = ground.Name ?? "";
        });
        ShowSticks();
    }

    /// <summary>Lays a stick on the edge of the cell; the same sort once more takes it away.</summary>
    internal override void OnCellClicked(SceneObject cell)
    {
        var first = CellGrid.PositionOf(cell);
        var second = first;
        if (isNewStickHorizontal)
            second.Row++;
        else
            second.Column++;
        var old = Level.Sticks.Find(stick => stick.First == first && stick.Second == second);
        var isBeyondEdge = second.Row >= Editor.Board.Rows || second.Column >= Editor.Board.Columns;
        // One that was laid there before the board got smaller can still be taken away.
        if (isBeyondEdge && old is null)
            return;
        var isSameType = old is not null && old.IsBreakable == isNewStickBreakable;
        if (old is not null)
            Level.Sticks.Remove(old);
        if (!isSameType)
            Level.Sticks.Add(NewStick(first, second));
        ShowSticks();
    }

    private StickSettings NewStick((int Row, int Column) first, (int Row, int Column) second)
    {
        var hits = Math.Max(hitsOfNewStick.ToIntOrDefault(1), 1);
        return new StickSettings
        {
            FirstRow = Text(first.Row),
            FirstColumn = Text(first.Column),
            SecondRow = Text(second.Row),
            SecondColumn = Text(second.Column),
            IsBreakable = isNewStickBreakable,
            Hits = isNewStickBreakable ? Text(hits) : "0",
        };
    }
}
