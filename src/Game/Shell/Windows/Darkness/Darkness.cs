using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps map and board dark from one window to the next: they would flash up in between, as each window brings a shade
/// of its own that comes and goes with it. A dark sheet below all windows makes up for what the shades lack, until the
/// next window is there or the darkness has faded.
/// </summary>
public sealed class Darkness : StageService
{
    /// <summary>Seconds in which the darkness fades.</summary>
    private const float FadeTime = 0.15f;

    /// <summary>Seconds in which the next window follows one that was taken away.</summary>
    private const float NextTime = 0.2f;

    /// <summary>If the strongest shade loses more than this in one frame, its window was taken away.</summary>
    private const float LargestFadeStep = 0.2f;

    /// <summary>The part of the light that the picture of a full shade takes.</summary>
    private const float Opacity = 0.76f;

    private readonly List<WindowShade> shades = [];

    /// <summary>The picture below all windows.</summary>
    private ImageView? sheet;

    /// <summary>How much is seen of the strongest shade, 0 to 1.</summary>
    private float shadeStrength;

    /// <summary>How dark shades and sheet are together, 0 to 1.</summary>
    private float darkness;

    /// <summary>Seconds for which the darkness doesn't fade, as another window is awaited.</summary>
    private float holdTime;

    /// <summary>
    /// Keeps it dark because another window opens after a pause. If none comes, the darkness fades after that time.
    /// </summary>
    public static void StayFor(float pause) => Stage.Current.Service<Darkness>().HoldFor(pause + NextTime);

    /// <summary>
    /// Begins with full darkness, because the board that goes now was dark in its own way. What takes its place
    /// brightens from there.
    /// </summary>
    public static void StartFullyDark()
    {
        Stage.Current.Service<Darkness>().darkness = 1;
        StayFor(pause: 0);
    }

    internal void Add(WindowShade shade) => shades.Add(shade);

    internal void Remove(WindowShade shade) => shades.Remove(shade);

    internal void SetSheet(ImageView picture) => sheet = picture;

    protected override void OnLayout()
    {
        // The sheet makes up for what the shades lack in this frame, so they are measured first.
        MeasureShades();
        Fade();
        CountDownHoldTime();
        ShowSheet();
    }

    /// <summary>If a window was taken away, the darkness waits for the next one.</summary>
    private void MeasureShades()
    {
        var before = shadeStrength;
        shadeStrength = StrongestShade();
        var wasWindowTakenAway = before - shadeStrength > LargestFadeStep;
        if (wasWindowTakenAway)
            HoldFor(NextTime);
    }

    private void HoldFor(float time) => holdTime = Math.Max(holdTime, time);

    /// <summary>In real time: windows of services open while the game's own time stands still.</summary>
    private void Fade()
    {
        if (holdTime <= 0)
            darkness -= Stage.RealStepTime / FadeTime;
        // It is never brighter than the strongest shade alone.
        darkness = Math.Max(darkness, shadeStrength);
    }

    private void CountDownHoldTime()
    {
        // The window after a clip between two levels comes when that has ended.
        var isClipShown = ServiceWindow.Newest is ClipScreen;
        if (!isClipShown)
            holdTime = Math.Max(holdTime - Stage.RealStepTime, 0);
    }

    /// <summary>
    /// Shade and sheet lie over each other. Together they take as much light as a single shade would that is as strong
    /// as the whole darkness.
    /// </summary>
    private void ShowSheet()
    {
        // Solves this for the sheet: (1 - Opacity * shade) * (1 - Opacity * sheet) = 1 - Opacity * darkness.
        if (sheet != null)
            sheet.Alpha = (darkness - shadeStrength) / (1 - Opacity * shadeStrength);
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
