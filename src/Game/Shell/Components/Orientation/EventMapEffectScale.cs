using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets effects on the map of an event grow with its ground, which is as wide as the window.</summary>
public sealed class EventMapEffectScale : OrientationAdapter
{
    private const float BaseWidth = 1136;

    protected override void OnShown() { }

    public override void OnOrientationChanged(int orientation)
    {
        var isEvent =
            MapController.Instance != null
            && UserProfile.PlayedEventName.Length > 0
            && !MapController.Instance.State.IsTheme;
        if (isEvent)
            ChangeScale(Object);
        foreach (var part in Object.Children)
            if (isEvent)
                ChangeScale(part);
            else
                part.LocalScale = Vector3.One;
    }

    public void ChangeScale(SceneObject target)
    {
        var width = MathF.Truncate(Stage.Current.View.Aspect * BaseWidth);
        target.LocalScale = new Vector3(Current == OrientationDetector.Portrait ? 1 : width / BaseWidth);
    }
}
