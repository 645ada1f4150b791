using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A ring in the level editor: an ice cake with balloons around it, or a big bomb with small ones. Each of these small
/// things waits for sweets of one colour. All of them are called bombs here.
/// </summary>
public abstract class RingSettings : ShapedObject
{
    private const string SmallShape = "1";

    /// <summary>For each bomb the number of the colour for which it waits: "1,2,4".</summary>
    public string BombColours = "";

    /// <summary>For each bomb how many sweets it needs: "5,5,3".</summary>
    public string BombCounts = "";

    /// <summary>Bombs for which a small ring has room. It needs one at least.</summary>
    internal abstract int MostInSmall { get; }

    /// <summary>The same for a large ring.</summary>
    internal abstract int MostInLarge { get; }

    /// <summary>
    /// The template of the ring, and the pictures of its bombs. The numbers of the shape and of a bomb's colour follow.
    /// </summary>
    private protected abstract (string Ring, string Bomb) Pictures { get; }

    internal override (int Row, int Column)[] Cells => CellShapes.Square(ShapeNumber);

    /// <summary>All that the level says of it, to see whether it was changed.</summary>
    internal string Content => string.Join('|', Row, Column, Shape, Width, BombColours, BombCounts);

    /// <summary>
    /// Gives a ring that the game could not read a single bomb, which waits for one sweet of the first colour.
    /// </summary>
    internal void Mend()
    {
        BombColours = BombColours.Replace('/', ',');
        BombCounts = BombCounts.Replace('/', ',');
        if (!CanBeRead)
            BombColours = BombCounts = "1";
    }

    private bool CanBeRead
    {
        get
        {
            var (colours, counts) = (BombColours.Split(','), BombCounts.Split(','));
            var most = Shape == SmallShape ? MostInSmall : MostInLarge;
            return colours.Length == counts.Length
                && colours.Length <= most
                && colours.Concat(counts).All(number => number.ToIntOrDefault(-1) >= 0);
        }
    }

    internal override void Show(LargeObjectView view)
    {
        if (ShapeNumber is not (1 or 2))
            return;
        var shown = view.PutInMiddle(Pictures.Ring + Text(ShapeNumber));
        if (shown == null)
            return;
        var (colours, counts) = (BombColours.Split(','), BombCounts.Split(','));
        RingFigure.LaySlots(shown, colours.Length, width: ShapeNumber + 1);
        foreach (var (i, (colour, count)) in colours.Zip(counts).Index())
            if (shown.Find("bomb" + Text(i + 1)) is { } bomb)
                ShowBomb(bomb, colour.ToIntOrDefault(0), count);
    }

    private void ShowBomb(SceneObject bomb, int colour, string count)
    {
        if (colour is < 1 or > EditorLevel.Colours)
            return;
        bomb.Require<SpriteView>().Sprite = Pictures.Bomb + Text(colour);
        bomb.Require("counter").Require<TextView>().Text = count;
        bomb.SetActive(true);
    }
}
