using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The settings that ice cakes and bombs with slots share in the level editor. Both have a ring of small bombs around
/// them. Each of these waits for sweets of one colour.
/// </summary>
public abstract class RingSettings : ShapedObject
{
    private const string SmallShape = "1";

    /// <summary>The colour for which each bomb waits: "1,2,4".</summary>
    public string BombColours = "";

    /// <summary>How many sweets each bomb needs: "5,5,3".</summary>
    public string BombCounts = "";

    /// <summary>How many bombs have room around the smaller shape.</summary>
    internal abstract int MaxBombsInSmall { get; }

    /// <summary>How many bombs have room around the larger shape.</summary>
    internal abstract int MaxBombsInLarge { get; }

    /// <summary>
    /// How the names of the template and of the bombs' pictures begin: "ring" for "ring1", which has the smaller shape,
    /// and "balloon_" for "balloon_4", which waits for colour 4.
    /// </summary>
    private protected abstract (string Ring, string Bomb) Pictures { get; }

    internal override (int Row, int Column)[] Cells => CellShapes.Square(ShapeNumber);

    /// <summary>All of its settings in one text, to see whether any was changed.</summary>
    internal string Content => string.Join('|', Row, Column, Shape, Width, BombColours, BombCounts);

    /// <summary>
    /// Brings what was typed into the form that the game reads: "1,2" for "1/2". If that isn't possible, the ring gets
    /// a single bomb, which waits for one sweet of the first colour.
    /// </summary>
    internal void MakeReadableForGame()
    {
        BombColours = BombColours.Replace('/', ',');
        BombCounts = BombCounts.Replace('/', ',');
        if (!IsReadable)
            BombColours = BombCounts = "1";
    }

    private bool IsReadable
    {
        get
        {
            var (colours, counts) = (BombColours.Split(','), BombCounts.Split(','));
            var most = Shape == SmallShape ? MaxBombsInSmall : MaxBombsInLarge;
            return colours.Length == counts.Length
                && colours.Length <= most
                && Array.TrueForAll(colours, IsNumber)
                && Array.TrueForAll(counts, IsNumber);

            static bool IsNumber(string text) => text.ToIntOrDefault(-1) >= 0;
        }
    }

    internal override void Show(LargeObjectView view)
    {
        if (ShapeNumber is not (1 or 2))
            return;
        var shown = view.SpawnInMiddle(Pictures.Ring + Text(ShapeNumber));
        if (shown == null)
            return;
        var (colours, counts) = (BombColours.Split(','), BombCounts.Split(','));
        SlotLayout.Spread(shown, colours.Length, width: ShapeNumber + 1);
        foreach (var (i, (colour, count)) in colours.Zip(counts).Index())
            if (shown.Find("bomb" + Text(i + 1)) is { } bomb)
                ShowBomb(bomb, colour.ToIntOrDefault(0), count);
    }

    private void ShowBomb(SceneObject bomb, int colour, string count)
    {
        // A level may have other numbers, but there are no pictures for them.
        if (colour is < 1 or > EditorLevel.MaxColours)
            return;
        bomb.Require<SpriteView>().Sprite = Pictures.Bomb + Text(colour);
        bomb.Require("counter").Require<TextView>().Text = count;
        bomb.SetActive(true);
    }
}
