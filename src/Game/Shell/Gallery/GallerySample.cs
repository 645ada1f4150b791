using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts one template into a place of the <see cref="Gallery"/>, as large as it fits there and without what it would do
/// in the game.
/// </summary>
internal static class GallerySample
{
    /// <summary>Canvas units of one board unit.</summary>
    internal const float BoardUnit = 88;

    private const float LargestScale = 4;

    /// <summary>Size of the upright canvas for which screens are made.</summary>
    private static readonly Vector2 ScreenSize = new(640, 1136);

    /// <summary>Makes templates nearly flat: the depths of their parts are meant for a whole screen.</summary>
    private const float DepthScale = 0.01f;

    /// <param name="path">The template.</param>
    /// <param name="place">The object of the gallery that gets it.</param>
    /// <param name="room">How large it may become there.</param>
    internal static void Put(string path, SceneObject place, Vector2 room)
    {
        if (Templates.Load(path) is not { } template)
            return;
        var holder = new SceneObject("holder", place);
        holder.GetOrAddRect().SetSize(ScreenSize);

        // Not active before its components are gone: they would begin to act.
        var sample = template.Spawn(holder, active: false);
        TakeComponentsOff(sample);
        if (sample.Rect is null)
            PutOnBoard(sample, holder);
        sample.SetActive(true);

        var size = TemplateSize.Of(sample);
        MoveToMiddle(sample);
        var scale = Math.Min(Math.Min(room.X / size.X, room.Y / size.Y), LargestScale);
        holder.LocalScale = new Vector3(scale, scale, DepthScale);
    }

    /// <summary>
    /// Board objects hang below a board: effects are not enlarged by what is above them, only by their own scale.
    /// </summary>
    private static void PutOnBoard(SceneObject sample, SceneObject holder)
    {
        var board = new SceneObject("board", holder) { LocalScale = new Vector3(BoardUnit, BoardUnit, 1) };
        sample.SetParent(board, keepWorldTransform: false);
    }

    private static void TakeComponentsOff(SceneObject sample)
    {
        foreach (var part in sample.GetAllInChildren<Component>(withInactive: true))
        {
            // A canvas would spread over the whole window.
            if (part is Canvas)
                part.Object.GetOrAddRect().SetSize(ScreenSize);
            if (part is Canvas || ActsInGame(part))
                EngineObject.Destroy(part);
        }
    }

    /// <summary>
    /// Components of the engine stay, as they know nothing of the game, and so do a few of the game that only draw.
    /// </summary>
    private static bool ActsInGame(Component part)
    {
        var isOfGame = part.GetType().Assembly == typeof(Gallery).Assembly;
        return isOfGame && part is not (Visual or LocaleText);
    }

    /// <summary>Screens and other stretched rectangles fill the whole holder already.</summary>
    private static void MoveToMiddle(SceneObject sample)
    {
        if (sample.Rect is { } rect && rect.AnchorMin == rect.AnchorMax)
        {
            rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f);
            // The position is that of the pivot, which may lie beside the middle.
            rect.AnchoredPosition = (rect.Pivot - new Vector2(0.5f)) * rect.Size;
        }
        else
            sample.AnchoredPosition = Vector2.Zero;
    }
}
