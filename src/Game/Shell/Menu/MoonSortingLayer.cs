using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the moon behind the rest of the menu while the window is wide.</summary>
public sealed class MoonSortingLayer : OrientationAdapter
{
    public override void OnOrientationChanged(Orientation orientation) =>
        Object.GetOrAdd<SortingGroup>().SortingOrder = Choose(orientation, upright: 0, wide: -1);
}
