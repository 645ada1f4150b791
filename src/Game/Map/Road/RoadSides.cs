using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what lies beside the road, the sides of its lands and the clouds beyond them, only if the view is wide enough
/// for it.
/// </summary>
public sealed class RoadSides : Component
{
    /// <summary>Half of what is drawn of the lands, with their sides; clouds cover the rest.</summary>
    private const float HalfLand = 520;

    /// <summary>
    /// Clouds that cover what no land reaches, at both sides. They stay where they are as the road scrolls.
    /// </summary>
    public SceneObject? Clouds;

    /// <param name="scale">Units of the screen for one of the ground.</param>
    internal void Fit(float scale)
    {
        var halfView = Object.Parent!.Rect!.Size.X / 2 / scale;
        var areSidesSeen = halfView > RoadScale.RoadWidth / 2 + 1;
        foreach (var picture in Object.Require("Background").Children)
        {
            // The signs at the ends of the road have no sides.
            if (picture.Find("left") == null)
                continue;
            picture.ShowPart("left", areSidesSeen);
            picture.ShowPart("right", areSidesSeen);
        }

        if (Clouds == null)
            return;
        Clouds.LocalScale = new Vector3(scale);
        Clouds.SetActive(halfView > HalfLand);
    }
}
