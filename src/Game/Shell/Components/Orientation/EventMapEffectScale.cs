using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets an effect on the map of a tournament grow with the map's ground, which is as wide as a wide window. Without
/// this, an effect has the same size in every window.
/// </summary>
public sealed class EventMapEffectScale : OrientationAdapter
{
    private static bool IsOnTournamentMap => MapController.Instance != null && MapController.Instance.ShowsTournament;

    public override void OnOrientationChanged(Orientation orientation)
    {
        var isEnlarged = IsOnTournamentMap && orientation == Orientation.Landscape;
        var scale = new Vector3(isEnlarged ? WidthByHeight : 1);
        Object.LocalScale = scale;
        // An effect is drawn in its own scale, whatever it hangs below: so those below this object need theirs.
        foreach (var part in Object.Children)
            part.LocalScale = scale;
    }
}
