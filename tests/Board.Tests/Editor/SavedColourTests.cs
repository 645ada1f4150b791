using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>No level is saved with so few colours that it plays itself.</summary>
public sealed class SavedColourTests : EditorTest
{
    /// <summary>Large boards have four colours at least, small ones three.</summary>
    [Theory]
    [InlineData("1", 9, "4")]
    [InlineData("3", 8, "4")]
    [InlineData("1", 5, "3")]
    [InlineData("3", 5, "3")]
    public void No_level_has_so_few_colours_that_it_plays_itself(string typed, int rows, string saved)
    {
        var editor = Open("1");
        while (editor.Board.Rows > rows)
            editor.Board.RemoveRow();
        editor.Level.ColourCount = typed;
        Assert.Equal(saved, Value(Saved(), "NoOfColors"));
    }

    /// <summary>
    /// Colours can change with the moves. Then each stage says how often each colour comes, in percent. A colour that
    /// is rarer than others counts less than one: "45,45,5,5" is hardly more than two colours.
    /// </summary>
    [Theory]
    [InlineData("50,50", false)]
    [InlineData("99", false)]
    [InlineData("33,33,33", false)]
    [InlineData("45,45,5,5", false)]
    [InlineData("30,30,30,1x", false)] // the last is no number
    // One in eight is of another colour than the first.
    [InlineData("7,0.25,0.25,0.25,0.25,0,0", false)]
    [InlineData("40,30,20,10", true)]
    // The game goes by proportion.
    [InlineData("3,3,3,3,3,3,3", true)]
    [InlineData("60,60,60,60", true)]
    [InlineData("-1,-1,-1,-1", true)]
    // The level's other colours get the rest.
    [InlineData("40,40", true)]
    public void No_stage_of_a_level_has_so_few_colours_either(string shares, bool isSaved)
    {
        var editor = Open("1");
        editor.Level.HasColourStages = true;
        editor.Level.StageCount = "2";
        foreach (var (colour, share) in shares.Split(',').Index())
            editor.Level.ColourStages[1].Percentages[colour] = share;
        Assert.Equal(isSaved, Saved().Element("ColorToDisplay") is not null);
        Stage.Step();
        const string warning = "Saved without the table ByMove (row 2: 4 colours at least)";
        Assert.Equal(!isSaved, Texts(editor.Object).Any(text => text.Contains(warning)));
    }

    [Theory]
    [InlineData("x", "7")]
    [InlineData("", "7")]
    [InlineData("5a", "7")]
    [InlineData("4", "4")]
    public void Number_of_colours_that_is_none_is_saved_as_seven(string typed, string saved)
    {
        Open("1").Level.ColourCount = typed;
        Assert.Equal(saved, Value(Saved(), "NoOfColors"));
    }
}
