using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Small helpers that the whole game uses, for numbers in texts, lists, windows, parts of the scene, and sounds.
/// </summary>
public static class GameExtensions
{
    /// <summary>The depth of a window, in front of map and board: less is nearer to the player.</summary>
    private const float WindowDepth = -600;

    /// <summary>The social windows are in front of all others.</summary>
    private const float SocialWindowDepth = -700;

    // ---- Numbers: bad text never throws ----

    public static int ToIntOrDefault(this string? text, int defaultValue) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    public static long ToLongOrDefault(this string? text, long defaultValue) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    /// <summary>With a decimal point whatever the player's language: "1.5" must not become 15.</summary>
    public static float ToFloatOrDefault(this string? text, float defaultValue) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    /// <summary>For text that is known to be a number; anything else throws.</summary>
    public static float ToFloat(this string text) =>
        float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    // ---- Collections ----

    /// <param name="removes">Takes what was picked out of the list, so that it isn't picked twice.</param>
    /// <returns>Null (or 0) if the list is empty.</returns>
    public static T? GetRandom<T>(this IList<T>? list, bool removes = false)
    {
        if (list is null || list.Count == 0)
            return default;
        var index = Chance.Range(0, list.Count);
        var picked = list[index];
        if (removes)
            list.RemoveAt(index);
        return picked;
    }

    /// <summary>For logs and reports: {level=3,stars=2}.</summary>
    public static string ToText(this IReadOnlyDictionary<string, object?>? values) =>
        values is null
            ? ""
            : "{"
                + string.Join(
                    ",",
                    values.Select(v => v.Key + "=" + Convert.ToString(v.Value, CultureInfo.InvariantCulture))
                )
                + "}";

    public static void CopyToClipboard(this string text) => Clipboard.Copy(text);

    // ---- Windows ----

    /// <returns>Whether the window plays its own opening.</returns>
    public static bool PlayOpening(this SceneObject window)
    {
        var transition = window.Get<WindowTransition>();
        if (transition == null)
            return false;
        transition.Open();
        return true;
    }

    /// <returns>Whether the window closes itself; if not, the caller hides or destroys it.</returns>
    public static bool PlayClosing(this SceneObject? window)
    {
        if (window == null)
            return false;
        var transition = window.Get<WindowTransition>();
        if (transition == null)
            return false;
        transition.Close();
        return true;
    }

    /// <summary>Shows a dark picture that has a <see cref="DarknessFade"/>.</summary>
    public static void FadeInAlpha(this SceneObject darkness, float time, float opacity)
    {
        var fade = darkness.Get<DarknessFade>();
        if (fade == null)
            return;
        darkness.SetActive(true);
        fade.FadeInAlpha(time, opacity);
    }

    /// <summary>Fades out what <see cref="FadeInAlpha"/> has shown, and hides it then.</summary>
    public static void FadeOutAlpha(this SceneObject darkness, float time)
    {
        var fade = darkness.Get<DarknessFade>();
        if (fade != null)
            fade.FadeOutAlpha(time);
    }

    /// <summary>Lets a window that was just made fill the canvas, in front of map and board.</summary>
    public static void PlaceAsWindow(this SceneObject window) => FillParent(window, WindowDepth);

    public static void PlaceAsSocialWindow(this SceneObject window) => FillParent(window, SocialWindowDepth);

    private static void FillParent(SceneObject window, float depth)
    {
        window.LocalPosition = new Vector3(0, 0, depth);
        window.LocalScale = Vector3.One;
        if (window.Rect is { } rect)
            rect.SizeDelta = Vector2.Zero;
    }

    // ---- The scene below an object ----

    public static void SetLayerRecursively(this SceneObject? target, int layer)
    {
        if (target != null)
            target.SetLayer(layer, withChildren: true);
    }

    /// <summary>Shows an object by fading it in.</summary>
    public static void FadeIn(this SceneObject part, float time)
    {
        var look = part.GetOrAdd<GroupAlpha>();
        look.Alpha = 0;
        part.SetActive(true);
        look.DoFade(1, time);
    }

    /// <summary>Shows or hides a part by its path.</summary>
    public static void ShowPart(this SceneObject owner, string path, bool shown)
    {
        var part = shown ? owner.Part(path) : owner.Find(path);
        if (part != null)
            part.SetActive(shown);
    }

    /// <summary>
    /// Finds a part that the owner's template should have. If it is missing the log says so, as nobody might notice.
    /// </summary>
    public static SceneObject? Part(this SceneObject owner, string path)
    {
        var part = owner.Find(path);
        if (part != null)
            return part;
        var place = owner.Parent is { } above ? $"{above.Name}/{owner.Name}" : owner.Name;
        Log.WarnOnce($"{place} has no part \"{path}\".");
        return null;
    }

    public static void RemovePart(this SceneObject? owner, string path)
    {
        var part = owner == null ? null : owner.Find(path);
        if (part != null)
            EngineObject.Destroy(part);
    }

    /// <summary>
    /// Lets all particle effects of an object run out: no new particles come, and those that are seen end by
    /// themselves.
    /// </summary>
    public static void StopEffects(this SceneObject target)
    {
        foreach (var effect in target.GetAllBelow<ParticleView>(withInactive: true))
            effect.Stop();
    }

    // ---- Sound ----

    public static SoundSource? GetSoundSource(this SceneObject target) => target.Get<SoundSource>();

    /// <returns>Whether it was played: not without a source or clip, nor while the player has sounds off.</returns>
    public static bool PlaySound(this SceneObject? target, string? clip)
    {
        if (target == null)
            return false;
        var source = target.GetSoundSource();
        if (source == null && !string.IsNullOrEmpty(clip))
            Log.WarnOnce($"\"{target.Name}\" has no source for the sound \"{clip}\"");
        return PlaySound(source, clip);
    }

    public static bool PlaySound(this SoundSource? source, string? clip)
    {
        if (source == null || string.IsNullOrEmpty(clip) || !AudioManager.IsSoundOn)
            return false;
        source.PlayOnce(clip);
        return true;
    }
}
