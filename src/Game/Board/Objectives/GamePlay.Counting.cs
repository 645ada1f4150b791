using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts what is cleared: for the orders at once, for the numbers on the screen when it lands. The collectors on the
/// board that wait for its colour are served in GamePlay.Collectors.cs.
/// </summary>
public partial class GamePlay
{
    public int TotalCandiesCollected, candy1Counter, candy2Counter, candy3Counter, candy4Counter, candy5Counter,
        candy6Counter, candy7Counter, CherryCounter;
    public TextView? candy1Txt, candy2Txt, candy3Txt, candy4Txt, candy5Txt, candy6Txt, candy7Txt, CherryTxt;

    /// <summary>After the name of a sweet: the part that makes it a cherry.</summary>
    private const string CherryMark = "_Cherry";

    /// <summary>The values of the colour orders while a count animation runs.</summary>
    public int candy1Display, candy2Display, candy3Display, candy4Display, candy5Display, candy6Display, candy7Display;

    /// <summary>By colour: what has arrived in the row. The counters of the orders are ahead of it while candies fly.</summary>
    private static readonly BoardCounter[] Landed =
    [
        board => ref board.candy1Display, board => ref board.candy2Display, board => ref board.candy3Display,
        board => ref board.candy4Display, board => ref board.candy5Display, board => ref board.candy6Display,
        board => ref board.candy7Display,
    ];

    /// <summary>
    /// Most sweets tell their row as they land. What was counted without a flight, in a burst honey jar for one, shows as soon as the
    /// board rests and the last flight is over.
    /// </summary>
    private IEnumerator<Wait> TrueUpColours()
    {
        const float longestFlight = 1.2f;
        yield return Wait.Seconds(longestFlight);
        if (!InputController.canInput || gameOver || gameComplete) yield break;
        foreach (var order in orderNo.Where(order => order <= OrderId.Candy7))
        {
            Landed[order](this) = Order.All[order].Counter(this);
            displayOrderTxt(BoardObject.CandyName(order + 1));
        }
    }

    /// <param name="increase">False when a special goes off: it was counted when it was made.</param>
    public void UpdateCandyCounter(BlockManager? b, bool increase)
    {
        if (b is null || b._Candy == null) return;
        var candy = b._Candy;
        if (candy.IsKind(ObjectKind.Pretzel)) PretzelJars.Feed(candy);
        if (candy.Kind() is not (ObjectKind.Candy or ObjectKind.Doughnut)) return;

        CountColour(candy, increase);
        if (candy.Colour() == 0) return;
        HoneyJars.Feed(candy);
        Honeycombs.Feed(candy);
        IceBags.Feed(candy);
        Rings.Feed(candy, Rings.groupOfRinggg);
        Rings.Feed(candy, BigBombRings.newgroupOfRinggg);
    }

    /// <summary>A candy has landed in its row: the number there may show it.</summary>
    public void UpdateNewCandyCounter(BlockManager? b, bool increase = false)
    {
        if (b is null || !HoldsKind(b, ObjectKind.Candy) || b._Candy!.Colour() is not (> 0 and var colour)) return;
        Landed[colour - 1](this) = Order.All[colour - 1].Counter(this);
    }

    private void CountColour(SceneObject candy, bool increase)
    {
        var badge = candy.Find(CountBadge);
        if (badge == null) return;
        var own = candy.IsKind(ObjectKind.Candy) ? 1 : 0;
        if (increase) TotalCandiesCollected++;
        if (increase && candy.Find(candy.Name + CherryMark) != null) CherryCounter++;
        if (candy.Colour() is not (> 0 and var colour)) return;
        ref var counter = ref Order.All[colour - 1].Counter(this);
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
