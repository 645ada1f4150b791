using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets effects on the map of an event grow with its ground, which is as wide as the window.</summary>
public sealed class EventMapEffectScale : OrientationAdapter
{
    private static bool IsEventMap =>
        MapController.Instance != null
        && UserProfile.PlayedEventName.Length > 0
        && !MapController.Instance.State.IsSeason;

    /// <summary>Nothing to do until the window changes.</summary>
    protected override void OnShown() { }

    public override void OnOrientationChanged(int orientation)
    {
        if (!IsEventMap)
        {
            foreach (var part in Object.Children)
                part.LocalScale = Vector3.One;
            return;
        }

        // An effect is drawn in its own scale, whatever it hangs below: so those below this object need theirs.
        ChangeScale(Object);
        foreach (var part in Object.Children)
            ChangeScale(part);
    }

    public void ChangeScale(SceneObject target)
    {
        var scale = Current == OrientationDetector.Portrait ? 1 : WidthByHeight;
        target.LocalScale = new Vector3(scale);
    }
}
