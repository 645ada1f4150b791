using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// A click in the editor often opens another window. The second click of a double click must not hit anything there.
/// </summary>
public sealed class EditorDoubleClickTests : EditorTest
{
    /// <summary>
    /// What is pressed gives way to another window, and the second click would hit something there: where "Sticks" was,
    /// sticks are laid; below "Cancel" lies "Objectives", below "CANCEL" a cell, and below "Menu" "Update Levels".
    /// </summary>
    [Fact]
    public void The_second_click_of_a_double_click_changes_nothing()
    {
        // "Sticks" opens a window, and lays none.
        Open("1");
        DoubleClick("Sticks", new(1.5f, -0.2f));
        Assert.Equal(EditorWindowId.Sticks, Editor.Screen);
        Assert.True(GameEditor.MayClose(), "the level has changed");

        // "Cancel" leaves the painted cell, and does not open "Objectives".
        Press("Menu");
        Pick(CellCode.ChocolateFactory);
        Tap(Cell(0, 0));
        Press("Reset");
        DoubleClick("Cancel", default);
        Assert.Equal(EditorWindowId.Panel, Editor.Screen);
        Assert.Equal($"{CellCode.ChocolateFactory}", GroundOf(0, 0).Tag);

        // "Menu" leads back to the panel, and does not open the window that copies levels.
        var copyWindow = Stage.FindFirst<LevelCopyWindow>()!.Object;
        Press("Candy");
        DoubleClick("Menu", default);
        AssertIsShut(copyWindow);

        // "CANCEL" closes that window, and paints no second cell.
        Press(copyWindow, "Update Levels");
        DoubleClick("CANCEL", default, copyWindow);
        AssertIsShut(copyWindow);
        Assert.Equal(1, Editor.CellContainer.Children.Count(cell => cell.Tag == $"{CellCode.ChocolateFactory}"));

        // Only the button that opens it is seen.
        static void AssertIsShut(SceneObject copyWindow) => Assert.Equal(["Update Levels"], Texts(copyWindow));
    }

    /// <summary>
    /// A small button in the corner of the game opens the selector of levels, in which "Pre" lies at its place. "Edit"
    /// opens the editor, which has a button that adds a row there.
    /// </summary>
    [Fact]
    public void A_double_click_on_the_way_from_the_game_into_the_editor_changes_nothing()
    {
        var smallButton = new Vector2(60, 557);
        var editButton = new Vector2(150, 513);
        LevelFiles.Folder = Folder;
        GameEditor.IsMakingLevels = true;
        UserProfile.SetCurrentLevel(7);
        Stage.View.Resize(960, 640);
        var display = new SceneObject("display");
        display.Add<SmallLevelSelector>();
        Stage.Step();

        ClickTwice(smallButton);
        Assert.Equal("Level Selector", Texts(display).First());
        Assert.Equal(7, UserProfile.CurrentLevel);

        // A board with nine rows is full, so one is removed between the clicks.
        ClickTwice(editButton, between: () => Editor.Board.RemoveRow());
        Assert.Equal(8, Editor.Board.Rows);

        // A later click does add a row.
        Tap(Stage.View.ToWorld(editButton));
        Assert.Equal(9, Editor.Board.Rows);

        void ClickTwice(Vector2 pixel, Action? between = null)
        {
            Click(Stage.View.ToWorld(pixel));
            Stage.Run(0.2f);
            between?.Invoke();
            Tap(Stage.View.ToWorld(pixel));
        }
    }

    /// <param name="offset">From the corner of the control, for one that is large.</param>
    /// <param name="window">The window that has the control, if it is not the editor's own.</param>
    private void DoubleClick(string text, Vector2 offset, SceneObject? window = null)
    {
        var place = PlaceOf(text, window) + offset;
        Click(place);
        Stage.Run(0.2f);
        Tap(place);
    }
}
