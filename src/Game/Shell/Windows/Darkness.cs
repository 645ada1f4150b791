using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps map and board dark from one window to the next. Each window brings a shade of its own that comes and goes with
/// it. Without this it would flash up between two of them. A dark sheet below all windows makes up for what the shades
/// lack, until the next window is there or the darkness has faded.
/// </summary>
public sealed class Darkness : StageService
{
    /// <summary>
    /// Seconds in which a shade fades in, and in which the next window follows one that was taken away.
    /// </summary>
    private const float FadeTime = 0.15f,
        NextTime = 0.2f;

    /// <summary>A larger loss in one frame is no fade: the window was taken away.</summary>
    private const float TakenAway = 0.2f;

    /// <summary>The part of the light that the picture of a full shade takes.</summary>
    private const float Opacity = 0.76f;

    private readonly List<WindowShade> shades = [];

    /// <summary>The picture below all windows.</summary>
    private ImageView? sheet;

    /// <summary>How much is seen of the strongest shade, 0 to 1.</summary>
    private float shown;

    /// <summary>How dark it has to stay, 0 to 1; never less than what is shown.</summary>
    private float kept;

    /// <summary>Seconds for which the darkness doesn't fade, as another window is awaited.</summary>
    private float awaited;

    /// <summary>
    /// Keeps it dark because another window opens after a pause. If none comes, the darkness fades after that time.
    /// </summary>
    public static void StayFor(float pause)
    {
        var darkness = Stage.Current.Service<Darkness>();
        darkness.awaited = Math.Max(darkness.awaited, pause + NextTime);
    }

    /// <summary>
    /// Begins with full darkness, because the board that goes now was dark in its own way. What takes its place
    /// brightens from there.
    /// </summary>
    public static void TakeOver()
    {
        Stage.Current.Service<Darkness>().kept = 1;
        StayFor(0);
    }

    internal void Add(WindowShade shade) => shades.Add(shade);

    internal void Remove(WindowShade shade) => shades.Remove(shade);

    internal void Use(ImageView picture) => sheet = picture;

    protected override void OnLayout()
    {
        var before = shown;
        shown = 0;
        // One that was destroyed in this frame is no longer drawn.
        foreach (var shade in shades)
            if (shade != null)
                shown = Math.Max(shown, shade.Strength);
        if (before - shown > TakenAway)
            awaited = Math.Max(awaited, NextTime);
        // Windows of services open while the game's own time stands still.
        kept = Math.Max(shown, awaited > 0 ? kept : kept - Stage.RealStepTime / FadeTime);
        // The window after a clip between two levels comes when that has ended.
        if (awaited > 0 && ServiceWindow.Newest is not ClipScreen)
            awaited = Math.Max(awaited - Stage.RealStepTime, 0);
        // Shade and sheet lie over each other. Together they take as much light as a single shade of the kept strength.
        if (sheet != null)
            sheet.Alpha = (kept - shown) / (1 - Opacity * shown);
    }
}

/// <summary>
/// Marks the dark picture behind one window for <see cref="Darkness"/>. Templates switch this off where no other window
/// follows: the sheet would darken what is lit above the shade.
/// </summary>
public sealed class WindowShade : Component
{
    private ImageView? picture;

    /// <summary>How much of the picture is seen, 0 to 1, also while the window fades.</summary>
    internal float Strength
    {
        get
        {
            var strength = picture!.Alpha;
            for (var above = Object; above != null && strength > 0; above = above.Parent)
                if (above.Get<GroupAlpha>() is { } group)
                    strength *= group.Alpha;
            return strength;
        }
    }

    protected override void OnEnable()
    {
        picture = Object.Require<ImageView>();
        Stage.Current.Service<Darkness>().Add(this);
    }

    protected override void OnDisable() => Stage.Current.Service<Darkness>().Remove(this);
}

/// <summary>Marks the dark picture that lies below all windows, for <see cref="Darkness"/>.</summary>
public sealed class DarknessSheet : Component
{
    protected override void OnEnable() => Stage.Current.Service<Darkness>().Use(Object.Require<ImageView>());
}
