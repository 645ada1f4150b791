using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// "Reset" in a window of the editor asks first, and then empties only what belongs to that window.
/// </summary>
public sealed class EditorResetTests : EditorTest
{
    [Theory]
    [InlineData("Candy")]
    [InlineData("Sticks")]
    public void A_window_asks_before_it_empties_the_board(string window)
    {
        Open("1").Saving.Save();
        var mine = $"{LevelId.Mine}";
        Place(LevelId.Mine, 0, 0);
        Editor.Level.Sticks.Add(new StickSettings());
        Press(window);
        Press("Reset");
        Press("Cancel");
        Assert.Equal(mine, ThingOn(0, 0).Tag);
        Assert.Single(Editor.Level.Sticks);

        // Each window empties only what belongs to it.
        Press("Reset");
        Press("Discard");
        Assert.Equal(window == "Candy" ? "0" : mine, ThingOn(0, 0).Tag);
        Assert.Equal(window == "Candy" ? 1 : 0, Editor.Level.Sticks.Count);
    }

    [Theory]
    [InlineData(EditorScreen.Conveyors)]
    [InlineData(EditorScreen.Birds)]
    [InlineData(EditorScreen.BigWorms)]
    [InlineData(EditorScreen.PositiveAreas)]
    public void A_window_asks_before_it_takes_its_things_from_the_board(EditorScreen screen)
    {
        Open("1").Saving.Save();
        Editor.Level.HasMovingRows = Editor.Level.HasBirds = Editor.Level.HasBigWorms = true;
        Editor.Level.Birds[0].Row = Editor.Level.BigWorms[0].Row = Editor.Level.PositiveAreas[0].Row = "2";
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(4, CountThings());

        // Only the things of this window go.
        Press("Reset");
        Press("Discard");
        Assert.Equal(3, CountThings());

        int CountThings()
        {
            bool[] areThere =
            [
                Editor.Level.HasMovingRows,
                Editor.Level.Birds[0].Row == "2",
                Editor.Level.BigWorms[0].Row == "2",
                Editor.Level.PositiveAreas[0].Row == "2",
            ];
            return areThere.Count(isThere => isThere);
        }
    }

    /// <param name="name">A setting of this window.</param>
    [Theory]
    [InlineData(EditorScreen.Mysteries, "GoodMysteryChance")]
    [InlineData(EditorScreen.RocketBoxes, "RocketBoxHits")]
    [InlineData(EditorScreen.GiftBoxes, "GiftBoxHits")]
    [InlineData(EditorScreen.CandyBags, "CandyBagSpecials")]
    [InlineData(EditorScreen.JellyMonsters, "MonsterTopExits")]
    [InlineData(EditorScreen.PowerGenerators, "PowerGeneratorSpecialsOnBoard")]
    [InlineData(EditorScreen.ColourGenerators, "SprayCounts")]
    public void A_window_asks_before_it_takes_what_was_typed(EditorScreen screen, string name)
    {
        Open("1").Saving.Save();
        const string typed = "77";
        var field = typeof(EditorLevel).GetField(name)!;
        if (field.GetValue(Editor.Level) is List<ChanceSettings> chances)
            chances[0].Percentage = typed;
        else
            field.SetValue(Editor.Level, typed);
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(typed, Read());
        Press("Reset");
        Press("Discard");
        Assert.NotEqual(typed, Read());

        object? Read() =>
            field.GetValue(Editor.Level) is List<ChanceSettings> now ? now[0].Percentage : field.GetValue(Editor.Level);
    }
}
