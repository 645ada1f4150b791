using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Dresses a window's title for Halloween, and takes its lights away at Christmas.</summary>
public sealed class SeasonHeader : Component
{
    private static readonly Color HalloweenYellow = new(1, 1, 0.411f, 1);

    /// <summary>Seconds after which the lights are there and can be taken away.</summary>
    private const float LightsDelay = 0.1f;

    /// <summary>From the middle of the title, and a little in front of it.</summary>
    private static readonly Vector3 BatEyesPlace = new(-10, 27, -20);

    public TextView? HeaderText;

    protected override void OnCreate()
    {
        var season = Seasons.AreOn ? Seasons.Current : "";
        if (season.Contains("Halloween"))
            DressForHalloween();
        else if (season.Contains("Christmas"))
            CallLater(nameof(DestroyHeaderLights), LightsDelay);
        else
            Destroy(this);
    }

    private void DressForHalloween()
    {
        if (HeaderText != null)
            HeaderText.Color = HalloweenYellow;
        var eyes = TemplateParts.Spawn("Theme_batEye");
        if (eyes == null)
            return;
        eyes.SetParent(Object, keepWorldTransform: false);
        eyes.LocalScale = Vector3.One;
        eyes.AnchoredPosition3 = BatEyesPlace;
    }

    /// <summary>Templates have them in different places.</summary>
    public void DestroyHeaderLights()
    {
        Object.RemovePart("decorationLights");
        Object.RemovePart("HeaderLights");
        if (Object.Parent is { } window)
            window.RemovePart("HeaderLights");
    }
}
