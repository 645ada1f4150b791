using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// How the figure of a <see cref="SlottedThing"/> is built. It has a body, which is a cake in its box or a bomb, and
/// slots on that, which show how many sweets are still asked for.
/// </summary>
/// <remarks>Cakes and bombs have templates with the same names of parts, whatever these are called after.</remarks>
internal static class SlottedFigure
{
    /// <summary>The figure stands below the tile of the first cell.</summary>
    internal const string FigureName = "ring";

    /// <summary>The cake, or the bomb itself. Its tag is one of the two sizes below.</summary>
    internal const string Body = "cake";

    /// <summary>Two by two cells, and three by three.</summary>
    internal const string SmallTag = "22",
        LargeTag = "33";

    /// <summary>A part that only bombs have.</summary>
    internal const string BombMark = "bigBombIdentifier";

    internal static bool IsSmall(SceneObject thing) => thing.Require(Body).Tag == SmallTag;

    // ---- Slots ----

    /// <param name="slot">From 0 on.</param>
    internal static string SlotName(int slot) => "bomb" + FormatNumber(slot + 1);

    /// <summary>Shows what a slot asks for: a picture in the colour of the sweets, and their number.</summary>
    /// <param name="picture">Such as "balloon_". The colour follows: "balloon_3" asks for sweets of colour 3.</param>
    internal static void ShowSlot(SceneObject? slot, WantedSweets wanted, string picture)
    {
        if (slot == null)
            return;
        SetPicture(slot, picture + FormatNumber(wanted.Colour));
        slot.SetNumber(LabelPart, wanted.Count);
        slot.SetActive(wanted.Count > 0);
    }

    private static char ColourDigitOf(SceneObject slot) =>
        slot.Get<SpriteView>() is { Sprite: [.., var lastOfPicture] } ? lastOfPicture : '1';

    /// <summary>What is seen and heard when a slot is full: it bursts in its colour.</summary>
    internal static (string Effect, string Sound) BurstOf(SceneObject slot)
    {
        var isOnBomb = slot.Parent != null && slot.Parent.Find(BombMark) != null;
        return isOnBomb
            ? ("cookie_bomb_" + ColourDigitOf(slot), BoardClips.Instance.BigBombBurgerBreak)
            : ("balloonBlast" + ColourDigitOf(slot), BoardClips.Instance.SlotBurst);
    }
}
