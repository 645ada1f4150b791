using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The row of a goal that gets its tick. The number has gone, and the icon slides down into its place.
/// </summary>
internal sealed class TickedRow
{
    /// <summary>In the middle of the row, which is 60 wide. Its places count from its left edge.</summary>
    private const float IconX = 30;

    private const float SlideTime = 0.2f;

    private readonly SceneObject row;

    /// <summary>The icon once it has moved, and where it stood before.</summary>
    private SceneObject? movedIcon;

    private Vector3 originalPlace;

    internal TickedRow(SceneObject row)
    {
        this.row = row;
        // The row's own layout would move the icon back.
        var layout = row.Get<LayoutGroup>();
        if (layout != null)
            layout.Enabled = false;
    }

    internal SceneObject? Tick => row.Find(ObjectiveRow.Tick);

    /// <summary>
    /// Puts icon and tick where they will stand, for the tick comes with a burst in the right place. The player sees
    /// the icon slide there only with <see cref="ShowIconSliding"/>.
    /// </summary>
    /// <param name="iconHeight">From the middle of the row; null leaves the icon where it is.</param>
    /// <param name="tickHeight">From the middle of the icon.</param>
    internal void Arrange(float? iconHeight, float tickHeight)
    {
        var tick = Tick;
        if (tick != null)
            tick.AnchoredPosition = new Vector2(0, tickHeight);
        if (iconHeight is { } height)
            MoveIcon(height);
    }

    private void MoveIcon(float height)
    {
        var icon = row.Find(ObjectiveRow.Icon);
        if (icon == null)
            return;
        // A cake that has just landed lets the icon drop (GoalArrivals.DropOntoGoal). It would end where it stood
        // before.
        Tween.Stop(icon);
        (movedIcon, originalPlace) = (icon, icon.LocalPosition);
        icon.LocalPosition = new Vector3(IconX, height, 0);
    }

    internal void ShowIconSliding()
    {
        if (movedIcon != null)
            movedIcon.DoLocalMove(originalPlace, SlideTime).From();
    }
}
