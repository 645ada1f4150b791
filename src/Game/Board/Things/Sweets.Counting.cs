using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Counts what is cleared: for the orders at once, for the numbers on the screen when it lands. The collectors on
/// the board that wait for its colour are served in GamePlay.Collectors.cs.
/// </summary>
public sealed partial class Sweets
{
    internal int TotalCandiesCollected, candy1Counter, candy2Counter, candy3Counter, candy4Counter, candy5Counter,
        candy6Counter, candy7Counter, CherryCounter;
    internal TextView? candy1Txt, candy2Txt, candy3Txt, candy4Txt, candy5Txt, candy6Txt, candy7Txt, CherryTxt;

    internal int stripeCounter, wrapCounter, chocolateCounter;
    private TextView? stripeTxt, wrapTxt, chocTxt;

    /// <summary>After the name of a sweet: the part that makes it a cherry.</summary>
    private const string CherryMark = "_Cherry";

    /// <summary>Pairs of specials swapped together.</summary>
    internal int stripeWrap, stripeChoc, stripeSpec, wrapWrap, wrapChoc, wrapSpec, chocChoc, chocSpec, specSpec;

    private TextView? stripeWrapTxt, stripeChocTxt, stripeSpecTxt, wrapWrapTxt, wrapChocTxt, wrapSpecTxt, chocChocTxt,
        chocSpecTxt, specSpecTxt;

    /// <summary>The values of the colour orders while a count animation runs.</summary>
    internal int candy1Display, candy2Display, candy3Display, candy4Display, candy5Display, candy6Display, candy7Display;

    /// <summary>By colour: what has arrived in the row. The counters of the orders are ahead of it while candies fly.</summary>
    internal static readonly BoardCounter[] Landed =
    [
        board => ref board.Sweets.candy1Display, board => ref board.Sweets.candy2Display, board => ref board.Sweets.candy3Display,
        board => ref board.Sweets.candy4Display, board => ref board.Sweets.candy5Display, board => ref board.Sweets.candy6Display,
        board => ref board.Sweets.candy7Display,
    ];

    /// <summary>
    /// Most sweets tell their row as they land. What was counted without a flight, in a burst honey jar for one, shows as soon as the
    /// board rests and the last flight is over.
    /// </summary>
    internal IEnumerator<Wait> TrueUpColours()
    {
        const float longestFlight = 1.2f;
        yield return Wait.Seconds(longestFlight);
        if (!InputController.canInput || Board.gameOver || gameComplete) yield break;
        foreach (var order in Board.Goals.Orders.Where(order => order <= OrderId.Candy7))
        {
            Landed[order](Board) = Order.All[order].Counter(Board);
            Board.Goals.displayOrderTxt(BoardObject.CandyName(order + 1));
        }
    }

    /// <param name="increase">False when a special goes off: it was counted when it was made.</param>
    internal void UpdateCandyCounter(BlockManager? b, bool increase)
    {
        if (b is null || b._Candy == null) return;
        var candy = b._Candy;
        if (candy.IsKind(ObjectKind.Pretzel)) Board.PretzelJars.Feed(candy);
        if (candy.Kind() is not (ObjectKind.Candy or ObjectKind.Doughnut)) return;

        CountColour(candy, increase);
        if (candy.Colour() == 0) return;
        Board.HoneyJars.Feed(candy);
        Board.Honeycombs.Feed(candy);
        Board.IceBags.Feed(candy);
        Board.Rings.Feed(candy, Board.Rings.groupOfRinggg);
        Board.Rings.Feed(candy, Board.BigBombRings.newgroupOfRinggg);
    }

    /// <summary>Something on the board takes sweets of this colour.</summary>
    internal bool HasCollector(int colour)
    {
        return Board.HoneyJars.colorBlastContainer.Exists(IsOfColour) || Board.IceBags.colorDiamondContainer.Exists(IsOfColour)
        || Board.Honeycombs.shapedHCList.Exists(comb => comb._Color == colour && comb._Count > 0)
        || Board.Rings.groupOfRinggg.Concat(Board.BigBombRings.newgroupOfRinggg).Any(ring => !ring.IsCompleted && ring.colorCountInRing(colour) > 0);

        bool IsOfColour(SceneObject collector) => collector != null && collector.Colour() == colour;
    }

    /// <summary>A candy has landed in its row: the number there may show it.</summary>
    internal void UpdateNewCandyCounter(BlockManager? b, bool increase = false)
    {
        if (b is null || !HoldsKind(b, ObjectKind.Candy) || b._Candy!.Colour() is not (> 0 and var colour)) return;
        Landed[colour - 1](Board) = Order.All[colour - 1].Counter(Board);
    }

    private void CountColour(SceneObject candy, bool increase)
    {
        var badge = candy.Find(CountBadge);
        if (badge == null) return;
        var own = candy.IsKind(ObjectKind.Candy) ? 1 : 0;
        if (increase) TotalCandiesCollected++;
        if (increase && candy.Find(candy.Name + CherryMark) != null) CherryCounter++;
        if (candy.Colour() is not (> 0 and var colour)) return;
        ref var counter = ref Order.All[colour - 1].Counter(Board);
        if (increase) counter += ExtraOf(badge) + own;
        else counter -= (badge.ActiveSelf ? ExtraOf(badge) : 0) + own;
    }

    /// <summary>What a collector gets from an object: one, and what its badge adds. A doughnut does not count itself.</summary>
    internal static int UnitsOf(SceneObject candy)
    {
        var badge = candy.Find(CountBadge);
        var extra = badge != null && badge.ActiveSelf ? ExtraOf(badge) : 0;
        return extra + (candy.IsKind(ObjectKind.Doughnut) ? 0 : 1);
    }

    /// <summary>The number of a badge such as "+2".</summary>
    internal static int ExtraOf(SceneObject badge)
    {
        var text = badge.Get<TextView>();
        return text != null && text.Text.Length > 1
            && int.TryParse(text.Text.AsSpan(1), CultureInfo.InvariantCulture, out var extra) ? extra : 0;
    }
}
