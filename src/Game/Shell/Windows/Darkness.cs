using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps map and board dark from one window to the next: they would flash up in between, as each window brings a shade
/// of its own that comes and goes with it. A dark sheet below all windows makes up for what the shades lack, until the
/// next window is there or the darkness has faded.
/// </summary>
public sealed class Darkness : StageService
{
    /// <summary>
    /// Seconds in which a shade fades in, and in which the next window follows one that was taken away.
    /// </summary>
    private const float FadeTime = 0.15f,
        NextTime = 0.2f;

    /// <summary>If the strongest shade loses more than this in one frame, its window was taken away.</summary>
    private const float LargestFadeStep = 0.2f;

    /// <summary>The part of the light that the picture of a full shade takes.</summary>
    private const float Opacity = 0.76f;

    private readonly List<WindowShade> shades = [];

    /// <summary>The picture below all windows.</summary>
    private ImageView? sheet;

    /// <summary>How much is seen of the strongest shade, 0 to 1.</summary>
    private float shown;

    /// <summary>How dark shades and sheet are together, 0 to 1; never less than what is shown of the shades.</summary>
    private float total;

    /// <summary>Seconds for which the darkness doesn't fade, as another window is awaited.</summary>
    private float holdTime;

    /// <summary>
    /// Keeps it dark because another window opens after a pause. If none comes, the darkness fades after that time.
    /// </summary>
    public static void StayFor(float pause)
    {
        var darkness = Stage.Current.Service<Darkness>();
        darkness.holdTime = Math.Max(darkness.holdTime, pause + NextTime);
    }

    /// <summary>
    /// Begins with full darkness, because the board that goes now was dark in its own way. What takes its place
    /// brightens from there.
    /// </summary>
    public static void TakeOver()
    {
        Stage.Current.Service<Darkness>().total = 1;
        StayFor(pause: 0);
    }

    internal void Add(WindowShade shade) => shades.Add(shade);

    internal void Remove(WindowShade shade) => shades.Remove(shade);

    internal void Use(ImageView picture) => sheet = picture;

    protected override void OnLayout()
    {
        var before = shown;
        shown = StrongestShade();
        var wasWindowTakenAway = before - shown > LargestFadeStep;
        if (wasWindowTakenAway)
            holdTime = Math.Max(holdTime, NextTime);

        // Real time: windows of services open while the game's own time stands still.
        var faded = holdTime > 0 ? total : total - Stage.RealStepTime / FadeTime;
        total = Math.Max(shown, faded);

        // The window after a clip between two levels comes when that has ended.
        var isClipShown = ServiceWindow.Newest is ClipScreen;
        if (holdTime > 0 && !isClipShown)
            holdTime = Math.Max(holdTime - Stage.RealStepTime, 0);

        // Shade and sheet lie over each other. Together they take as much light as a single shade of the total
        // strength.
        if (sheet != null)
            sheet.Alpha = (total - shown) / (1 - Opacity * shown);
    }

    private float StrongestShade()
    {
        var strongest = 0f;
        foreach (var shade in shades)
        {
            // One that was destroyed in this frame is no longer drawn.
            if (shade != null)
                strongest = Math.Max(strongest, shade.Strength);
        }

        return strongest;
    }
}

/// <summary>Marks the dark picture that lies below all windows, for <see cref="Darkness"/>.</summary>
public sealed class DarknessSheet : Component
{
    protected override void OnEnable() => Stage.Current.Service<Darkness>().Use(Object.Require<ImageView>());
}
