using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the player's row of a list change places with the row above or below it, in one glide.</summary>
/// <param name="row">The player's row.</param>
/// <param name="time">Seconds for the glide.</param>
internal sealed class RowSwap(SceneObject row, float time)
{
    private static readonly Vector3 LiftedScale = new(1.05f, 1.15f, 1);

    private VerticalLayout Layout => row.Parent!.Require<VerticalLayout>();

    /// <param name="isLifted">The row grows in the first half of the glide, as if it were lifted over the
    /// other.</param>
    /// <param name="isSetDown">It shrinks again in the second half. If not, it stays lifted for the next row.</param>
    public void Start(SceneObject other, bool isLifted, bool isSetDown)
    {
        if (isLifted)
            row.DoScale(LiftedScale, time / 2);
        if (isSetDown)
            row.DoScale(Vector3.One, time / 2).SetDelay(time / 2);

        // The layout would put both rows back at once.
        Layout.Enabled = false;
        var (ownPlace, otherPlace) = (row.AnchoredPosition, other.AnchoredPosition);
        row.DoAnchorPos(otherPlace, time).SetEase(Ease.Linear);
        other.DoAnchorPos(ownPlace, time).SetEase(Ease.Linear);
    }

    /// <summary>To be called after the glide: from now on the layout keeps the rows in their new order.</summary>
    public void End(SceneObject other)
    {
        row.SiblingIndex = other.SiblingIndex;
        Layout.Enabled = true;
    }
}
