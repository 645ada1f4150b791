using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The windows for ice cakes and for big bombs in rings, and how both are shown on the board.</summary>
public sealed partial class GameEditor
{
    // ---- On the board ----

    /// <param name="template">The object on the board; the number of the shape is added.</param>
    /// <param name="bombPicture">The number of the bomb's colour is added.</param>
    private void Show(RingSettings ring, Vector2 upperLeft, string template, string bombPicture)
    {
        if (ring.ShapeNumber is not (1 or 2))
            return;
        var shown = PutOnCells(template + Text(ring.ShapeNumber), upperLeft, ring.Cells);
        if (shown == null)
            return;
        var (colours, counts) = (ring.BombColours.Split(','), ring.BombCounts.Split(','));
        var cellsOnSide = ring.ShapeNumber + 1;
        RingFigure.LaySlots(shown, colours.Length, cellsOnSide);
        foreach (var (i, (colourText, count)) in colours.Zip(counts).Index())
        {
            var colour = colourText.ToIntOrDefault(0);
            if (colour is < 1 or > Colours || shown.Find("bomb" + Text(i + 1)) is not { } bomb)
                continue;
            bomb.Require<SpriteView>().Sprite = bombPicture + Text(colour);
            bomb.Require("counter").Require<TextView>().Text = count;
            bomb.SetActive(true);
        }
    }

    // ---- Their windows ----

    /// <summary>
    /// The rings of the open window, which are mended before it closes or the level is saved. null if no such window is
    /// open.
    /// </summary>
    private OpenRings? openRings;

    /// <summary>
    /// Rings that are not changed from now on stay as they are, even if the window would not accept them.
    /// </summary>
    private sealed class OpenRings(IReadOnlyList<RingSettings> rings)
    {
        private readonly string[] before = [.. rings.Select(ring => ring.Everything)];

        internal void MendChanged()
        {
            foreach (var (ring, old) in rings.Zip(before))
                if (ring.Everything != old)
                    ring.Mend();
        }
    }

    private void IceCakeWindow() => RingWindow(ref HasIceCakes, "Ice Cake", IceCakes);

    private void BigBombRingWindow()
    {
        RingWindow(ref HasBigBombRings, "BigBomb", BigBombRings);
        Label(5, 262, "Power Probablity", width: 110);
        SpecialToggles(5, 282, ChanceList.BigBombRings);
    }

    private void RingWindow<T>(ref bool isUsed, string name, List<T> rings)
        where T : RingSettings
    {
        openRings ??= new OpenRings(rings);
        if (Toggle(5, 2, name, ref isUsed, width: 90))
        {
            ObjectTable(
                rings,
                top: 25,
                height: 190,
                [
                    ShapeColumn<T>(),
                    new("Colors", ring => ref ring.BombColours, Most: 50, Width: 90),
                    new("Counts", ring => ref ring.BombCounts, Most: 50, Width: 90),
                ]
            );
            Label(100, 2, $"shape 1 - {rings[0].MostInSmall} bombs", width: 150);
            Label(220, 2, $"shape 2 - {rings[0].MostInLarge} bombs", width: 150);
            ColourKey(238);
        }

        if (!Button(395, 2, "Back"))
            return;
        openRings.MendChanged();
        openRings = null;
        Open(EditorScreen.Objectives);
    }
}
