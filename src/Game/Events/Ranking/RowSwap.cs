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

    /// <summary>The row grows in the first half of the glide, as if it were lifted over the other.</summary>
    public void Lift() => row.DoScale(LiftedScale, time / 2);

    /// <summary>The row shrinks again in the second half.</summary>
    public void SetDown() => row.DoScale(Vector3.One, time / 2).SetDelay(time / 2);

    public void Start(SceneObject other)
    {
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
