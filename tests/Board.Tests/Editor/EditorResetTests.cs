/*
 * Presses "Reset" in one window after another and answers its question with "Cancel" or "Discard".
 * Each test first gives the level something to lose, on the board or in its settings, then checks
 * that "Cancel" keeps it and that "Discard" takes what belongs to the open window. Tests of
 * windows that act on the board also check that things of other windows survive.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// "Reset" in a window of the editor asks first, and then empties only what belongs to that window.
/// </summary>
public sealed class EditorResetTests : EditorTest
{
    /// <summary>
    /// Tags are texts, so the id is turned into one to be compared with the tag of a cell.
    /// </summary>
    private static readonly string Mine = $"{LevelId.Mine}";

    /// <summary>What each window lets one set.</summary>
    public static TheoryData<EditorWindowId, Setting> Settings =>
        new()
        {
            { EditorWindowId.Mysteries, level => ref level.GoodMysteryChance },
            { EditorWindowId.RocketBoxes, level => ref level.RocketBoxHits },
            { EditorWindowId.GiftBoxes, level => ref level.GiftBoxHits },
            { EditorWindowId.CandyBags, level => ref level.CandyBagSpecials[0].Percentage },
            { EditorWindowId.JellyMonsters, level => ref level.MonsterTopExits },
            { EditorWindowId.PowerGenerators, level => ref level.PowerGeneratorSpecialsOnBoard },
            { EditorWindowId.ColourGenerators, level => ref level.SprayCounts },
        };

    [Theory]
    [InlineData("Candy")]
    [InlineData("Sticks")]
    public void A_window_leaves_the_board_alone_if_one_thinks_better_of_it(string window)
    {
        OpenWithMineAndStick();
        Press(window);
        Press("Reset");
        Press("Cancel");
        Assert.Equal(Mine, ThingOn(0, 0).Tag);
        Assert.Single(Editor.Level.Sticks);
    }

    [Fact]
    public void The_window_of_pieces_takes_no_sticks()
    {
        OpenWithMineAndStick();
        Press("Candy");
        Press("Reset");
        Press("Discard");
        // The cell is not left bare: tag 0 stands for any sweet.
        Assert.Equal("0", ThingOn(0, 0).Tag);
        Assert.Single(Editor.Level.Sticks);
    }

    [Fact]
    public void The_window_of_sticks_takes_no_pieces()
    {
        OpenWithMineAndStick();
        Press("Sticks");
        Press("Reset");
        Press("Discard");
        Assert.Equal(Mine, ThingOn(0, 0).Tag);
        Assert.Empty(Editor.Level.Sticks);
    }

    [Theory]
    [InlineData(EditorWindowId.Conveyors)]
    [InlineData(EditorWindowId.Birds)]
    [InlineData(EditorWindowId.BigWorms)]
    [InlineData(EditorWindowId.PositiveAreas)]
    public void A_window_asks_before_it_takes_its_things_from_the_board(EditorWindowId screen)
    {
        Open("1").Saver.Save();
        Editor.Level.HasMovingRows = Editor.Level.HasBirds = Editor.Level.HasBigWorms = true;
        // Row "2" is the mark by which HasThings knows birds, big worms and positive areas again;
        // conveyors are known by their switch alone.
        Editor.Level.Birds[0].Row = Editor.Level.BigWorms[0].Row = Editor.Level.PositiveAreas[0].Row = "2";
        Editor.Open(screen);
        // The window is opened without a click, but the wait is still needed: a press that follows
        // too soon could be taken for the second click of a double click.
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        EditorWindowId[] all =
        [
            EditorWindowId.Conveyors,
            EditorWindowId.Birds,
            EditorWindowId.BigWorms,
            EditorWindowId.PositiveAreas,
        ];
        // The filter keeps the order of the list, so the two are equal only if all four windows
        // still have their things.
        Assert.Equal(all, all.Where(HasThings));

        // Only the things of this window go.
        Press("Reset");
        Press("Discard");
        // With Birds as the open window, the row of the first bird must no longer be "2", while
        // conveyors, big worms and positive areas remain.
        Assert.Equal(all.Except([screen]), all.Where(HasThings));

        bool HasThings(EditorWindowId window) =>
            window switch
            {
                EditorWindowId.Conveyors => Editor.Level.HasMovingRows,
                EditorWindowId.Birds => Editor.Level.Birds[0].Row == "2",
                EditorWindowId.BigWorms => Editor.Level.BigWorms[0].Row == "2",
                _ => Editor.Level.PositiveAreas[0].Row == "2",
            };
    }

    [Theory]
    [MemberData(nameof(Settings))]
    public void A_window_asks_before_it_takes_what_was_typed(EditorWindowId screen, Setting setting)
    {
        Open("1").Saver.Save();
        const string typed = "77";
        // The delegate returns a reference, so this writes into the level itself, and the later
        // calls read the same field again.
        setting(Editor.Level) = typed;
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(typed, setting(Editor.Level));
        Press("Reset");
        Press("Discard");
        // What a reset puts there differs from setting to setting, so the test only asks that the
        // typed text is gone.
        Assert.NotEqual(typed, setting(Editor.Level));
    }

    /// <summary>
    /// Gives the board one thing for each of the two windows, a mine at 0, 0 and a stick in the
    /// list, so that a reset of one can be seen to spare the other.
    /// </summary>
    private void OpenWithMineAndStick()
    {
        Open("1").Saver.Save();
        Place(LevelId.Mine, 0, 0);
        Editor.Level.Sticks.Add(new StickSettings());
    }

    /// <summary>A text of the level, to read or to change.</summary>
    public delegate ref string Setting(EditorLevel level);
}
