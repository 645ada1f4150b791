using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>Chances that the designer gives in percent are saved if the game can use them.</summary>
public sealed class SavedChanceTests : EditorTest
{
    [Fact]
    public void Chances_that_do_not_add_up_are_left_out_and_said()
    {
        var editor = Open("1");
        editor.Level.HasGoodBugSurprises = true;
        var (one, other) = (editor.Level.GoodBugSurprises[1], editor.Level.GoodBugSurprises[8]);
        one.IsOn = other.IsOn = true;
        one.Percentage = "60";
        // No number, so only 60 of 100 percent are given.
        other.Percentage = "4x";
        Assert.Null(Saved().Element("PosBugSurprise"));
        Stage.Step();
        Press("Ok");

        // What was left out would be lost.
        Assert.False(GameEditor.MayClose());
        other.Percentage = "40";
        Assert.Equal("1,8", Value(Saved(), "PosBugSurprise"));
        Assert.Equal("60,40", Value(Saved(), "PosBugSurpriseProb"));
    }

    [Theory]
    [InlineData("100,", "none")]
    [InlineData("x", "none")]
    [InlineData("", "none")]
    [InlineData("100", "100")]
    public void Chances_without_a_number_are_left_out(string typed, string saved)
    {
        var editor = Open("1");
        Place(LevelId.CandyBags, 0, 0);
        editor.Level.CandyBagSpecials[0].IsOn = true;
        editor.Level.CandyBagSpecials[0].Percentage = typed;
        Assert.Equal(saved, Value(Saved(), "CandyBagPowerProb"));
    }

    /// <summary>What the window for mysteries calls a party pack becomes a gift box in the game.</summary>
    [Fact]
    public void Gift_boxes_out_of_mysteries_keep_their_specials()
    {
        var level = Open("1").Level;
        Place(LevelId.Mysteries, 0, 0);
        level.HasGoodMysteries = level.GoodMysterySurprises[GoodSurprises.PartyPackOfMysteries].IsOn = true;
        level.GoodMysteryChance = level.GoodMysterySurprises[GoodSurprises.PartyPackOfMysteries].Percentage = "100";
        level.GiftBoxSpecials[3].IsOn = true;
        level.GiftBoxSpecials[3].Percentage = "100";
        Assert.Equal("4", Value(Saved(), "giftPowerList"));
    }

    [Fact]
    public void Chances_of_things_that_are_gone_are_neither_saved_nor_complained_about()
    {
        var editor = Open("1");
        editor.Level.CandyBagSpecials[0].IsOn = true;
        editor.Level.CandyBagSpecials[0].Percentage = "7";
        editor.Level.StoneDirections[1].IsOn = true;
        // A thing whose chances are left to the game is no fault either.
        Place(LevelId.GiftBoxes, 0, 0);
        Assert.Equal("none", Value(Saved(), "CandyBagPowerProb"));
        Stage.Step();
        AssertNothingIsSaid();
    }
}
