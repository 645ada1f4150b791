using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Effects on the map of a tournament grow with its ground.</summary>
public sealed class ParticleScaleScript : OrientationAdapter
{
    private const float BaseWidth = 1136;

    protected override void OnShown()
    {
    }

    public override void OnOrientationChanged(int orientation)
    {
        var isEvent = EpisodeScreenManager.instance != null && UserProfile.RunningEvent.Length > 0 && !EpisodeScreenManager.instance.EpisodeData._isSpecialEpisode;
        if (isEvent) ChangeScale(Object);
        foreach (var part in Object.Children)
            if (isEvent) ChangeScale(part);
            else part.LocalScale = Vector3.One;
    }

    public void ChangeScale(SceneObject target)
    {
        var width = MathF.Truncate(Stage.Current.View.Aspect * BaseWidth);
        target.LocalScale = new Vector3(Current == OrientationDetector.Portrait ? 1 : width / BaseWidth);
    }
}

/// <summary>An effect that is larger in a wide window.</summary>
public sealed class ManageParticleScale : OrientationAdapter
{
    private const float Wide = 0.55f, Upright = 0.35f;

    public override void OnOrientationChanged(int orientation) =>
        Object.LocalScale = new Vector3(orientation == OrientationDetector.LandscapeLeft ? Wide / Upright : 1);
}

/// <summary>The mark of the current level with two effects below it.</summary>
public sealed class CurrLevelParticleManage : OrientationAdapter
{
    protected override void OnShown()
    {
    }

    public override void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.LocalScale = new Vector3(isWide ? 2.5f / 0.9f : 1);
        if (Object.Children is not [var sparks, var ring, ..]) return;
        sparks.LocalScale = new Vector3(isWide ? 1.5f : 1);
        ring.LocalScale = new Vector3(isWide ? 1 / 0.6f : 1);
    }
}
