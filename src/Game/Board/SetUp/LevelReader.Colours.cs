using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides which colours a level has, and how often each comes.</summary>
public partial class LevelReader
{
    internal const int ColourCount = 7;

    private const int CandiesPerMove = 10;
    private const int MovesOfFixedBag = 15;

    /// <summary>What enters from the top and has a colour that the level must then offer.</summary>
    private static readonly int[] ColouredFromTop = [FromTopId.HoneyJars, FromTopId.Mysteries, FromTopId.IceCreamCups, FromTopId.ColourDiamonds];

    /// <summary>Families on the board whose colours the level must then offer.</summary>
    private static readonly int[] ColouredOnBoard =
        [LevelId.Candies, LevelId.HoneyJars, LevelId.WrapperPluses, LevelId.WantedColours, LevelId.CandyBags, LevelId.JellyMonsters, LevelId.ColourDiamonds];

    /// <summary>Collects the colours that the orders, the objects from the top and those on the board need.</summary>
    public void GetOtherColorsForProbability(List<XElement> candyTags)
    {
        var board = GamePlay.instance!;
        GetOtherColors.Clear();
        foreach (var order in board.Goals.Orders)
            if (order is >= OrderId.Candy1 and <= OrderId.Candy7) Need(order - OrderId.Candy1 + 1);
        foreach (var id in board.FromTop.Ids) NeedColourOf(id, ColouredFromTop);
        foreach (var row in candyTags)
            foreach (var id in row.Value.Split(','))
                NeedColourOf(int.Parse(id, CultureInfo.InvariantCulture), ColouredOnBoard);
        foreach (var colour in ColoursOfLargeObjects())
            if (colour is >= 1 and <= ColourCount) Need(colour);
    }

    /// <summary>Nobody could fill a cake, a plate or a honeycomb whose colour never comes, or hurt a boss.</summary>
    private IEnumerable<int> ColoursOfLargeObjects() =>
    [
        .. Board.Rings.ringggColours, .. Board.BigBombRings.newringggColours, .. Board.Boss.Colours,
        .. document is null ? [] : document.Texts("JamSliceColor", [], ';').SelectMany(plate => plate.Split(',')).Select(colour => colour.TryParseInt(0)),
        .. document is null ? [] : document.Ints("ShapedHCColor", []),
    ];

    /// <summary>All colours of the level come equally often.</summary>
    public void SetFixedColours()
    {
        var level = GameProcess.instance!;
        level.ColorComb.Clear();
        level.ColorCombProb = [.. Enumerable.Repeat(0f, ColourCount)];
        CompleteColours([.. ColorsNoList]);
        level.CreateProbabilityPool(new BoardProbability(0, MovesOfFixedBag, level.ColorCombProb, CandiesPerMove));
    }

    /// <summary>Goes on to a stage of a level whose colours change with the moves.</summary>
    public void UpdateColorProbByMove(int index)
    {
        if (index >= MoveIntervals.Count) return;
        var level = GameProcess.instance!;
        var start = MoveInterval;
        MoveInterval = MoveIntervals[index];
        List<int> rest = [.. ColorsNoList];
        level.ColorComb.Clear();
        level.ColorCombProb = [];
        for (var colour = 1; colour <= ColourCount; colour++)
        {
            var share = ColorToDisplayProbByMove[index][colour - 1];
            if (share != 0)
            {
                level.ColorComb.Add(colour);
                rest.Remove(colour);
            }

            level.ColorCombProb.Add(share < 0 ? LevelDocument.EqualShare : share);
        }

        CompleteColours(rest);
        if (MoveInterval == 0) MoveInterval = 10;
        level.CreateProbabilityPool(new BoardProbability(start, MoveInterval, level.ColorCombProb, CandiesPerMove));
    }

    /// <summary>Adds the colours that are needed or still missing, and shares out what the percentages leave.</summary>
    private void CompleteColours(List<int> rest)
    {
        var level = GameProcess.instance!;
        foreach (var colour in GetOtherColors)
            if (rest.Remove(colour)) AddShared(colour);
        Chance.Shuffle(rest);
        foreach (var colour in rest.Take(_TotalColors - level.ColorComb.Count)) AddShared(colour);

        LevelDocument.Complete(level.ColorCombProb);
    }

    private static void AddShared(int colour)
    {
        GameProcess.instance!.ColorComb.Add(colour);
        GameProcess.instance!.ColorCombProb[colour - 1] = LevelDocument.EqualShare;
    }

    private void NeedColourOf(int id, int[] families)
    {
        foreach (var first in families)
            if (id >= first && id < first + ColourCount) Need(id - first + 1);
    }

    private void Need(int colour)
    {
        if (!GetOtherColors.Contains(colour)) GetOtherColors.Add(colour);
    }
}
