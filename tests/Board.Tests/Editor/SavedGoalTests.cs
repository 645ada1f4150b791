using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>A goal whose number the designer has left open gets one that players can reach.</summary>
public sealed class SavedGoalTests : EditorTest
{
    private const int None = -1;

    /// <summary>
    /// The designer has not typed how many the goal asks for: then it is the usual number, or as many as there are.
    /// </summary>
    /// <param name="order">What the level asks for; none stands for ingredients, which are a goal of their own.</param>
    /// <param name="thing">What stands on the board.</param>
    /// <param name="count">How many of these there are.</param>
    /// <param name="fromTop">What enters from the top.</param>
    [Theory]
    [InlineData(OrderId.Licorice, LevelId.Licorice, 3, None, 3)]
    [InlineData(OrderId.Licorice, LevelId.DoubleLicorice, 12, None, OrderSettings.UsualCount)]
    [InlineData(OrderId.Licorice, LevelId.Mine, 3, None, OrderSettings.UsualCount)]
    // Of three that come with every tenth of 25 moves, the last would be too late: 4 and 2.
    [InlineData(OrderId.Licorice, LevelId.Licorice, 4, FromTopId.Licorice, 6)]
    [InlineData(OrderId.Butterfly, LevelId.Butterflies + 4, 2, None, 2)]
    // Of these the next one comes as soon as none is left: 2, and all three.
    [InlineData(OrderId.Cage, LevelId.Cage, 2, FromTopId.Cage, 5)]
    [InlineData(OrderId.IceBag, LevelId.IceBags, 2, FromTopId.IceBags, 5)]
    [InlineData(OrderId.CandyBag, LevelId.CandyBags, 2, FromTopId.LastCandyBag, 5)]
    [InlineData(OrderId.PretzelJar, LevelId.PretzelJar, 2, FromTopId.PretzelJar, 5)]
    // A machine fills a cup with every fifth move, up to the 20th, and two come from the top: 4 and 2.
    [InlineData(OrderId.IceCream, LevelId.IceCreamMachine, 1, FromTopId.SeveralIceCreamCups, 6)]
    [InlineData(OrderId.IceCream, 0, 0, FromTopId.SeveralIceCreamCups, 2)]
    // Others come with the tenth and the twentieth move: 3 and 2.
    [InlineData(OrderId.JellyMonster, LevelId.JellyMonsters + 2, 3, None, 5)]
    // These never run out.
    [InlineData(OrderId.Sweet1, LevelId.Sweets, 3, None, OrderSettings.UsualCount)]
    [InlineData(OrderId.Stripe, LevelId.StripeUp, 3, None, OrderSettings.UsualCount)]
    [InlineData(OrderId.Cookie, LevelId.CookieJar, 3, None, OrderSettings.UsualCount)]
    [InlineData(OrderId.Cone, 0, 0, None, 1)]
    [InlineData(None, LevelId.Ingredient, 2, None, 2)]
    public void An_open_goal_asks_for_no_more_than_there_is(
        int order,
        int thing,
        int count,
        int fromTop,
        int expected
    )
    {
        const int columns = 9,
            firstRow = 4;
        var editor = Open("1");
        for (var i = 0; i < count; i++)
            Place(thing, firstRow + i / columns, i % columns);
        if (order == None)
            editor.Level.HasIngredientGoal = true;
        else
            editor.Level.HasOrders = editor.Level.Orders[order].IsOn = true;
        if (fromTop != None)
        {
            editor.Level.HasThingsFromTop = editor.Level.ThingsFromTop[fromTop].IsOn = true;
            editor.Level.ThingsFromTop[fromTop].Count = "3";
        }

        // Only the goals of jelly monsters and cones count these, which are in every case.
        editor.Level.HasMonstersFromTop = editor.Level.MonstersFromTop[0].IsOn = true;
        PlaceCone(1, 1);
        var asked = Math.Min(expected, OrderSettings.UsualCount);
        Assert.Equal($"{asked}", Value(Saved(), order == None ? "Ingredient" : "Orders/Counts"));
    }

    /// <summary>The game counts such birds as freed, and would end a level that asks for nothing else at once.</summary>
    [Theory]
    [InlineData(true, "False")]
    [InlineData(false, "True")]
    public void A_level_with_birds_for_show_only_asks_for_points(bool hasBirdGoal, string hasScoreGoal)
    {
        var editor = Open("1");
        editor.Level.HasBirds = true;
        editor.Level.HasBirdGoal = hasBirdGoal;
        var bird = editor.Level.Birds[0];
        (bird.Row, bird.Column, bird.Shape, bird.Width) = ("2", "2", "1", "1");
        Assert.Equal(hasScoreGoal, Value(Saved(), "Objectives").Split(',')[Objective.Score]);
    }
}
