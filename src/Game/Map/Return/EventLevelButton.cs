using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The parts of a level button on the map of a tournament or a season.</summary>
/// <param name="Picture">The level itself, with its stars. A tournament hides it while the level is closed.</param>
/// <param name="Shade">Lies over a closed level.</param>
internal sealed record EventLevelButton(SceneObject Picture, SceneObject Shade, SceneObject Number)
{
    /// <summary>Names of the parts in the templates.</summary>
    private const string PictureName = "enable",
        ShadeName = "disable";

    private static string NameOfNumber(int level) => $"txt-level-{level}";

    /// <returns>Null if the ground has no button, or one without a number, for this level.</returns>
    internal static EventLevelButton? Find(int level)
    {
        if (MapController.Instance!.FindLevelButton(level) is not { } button)
            return null;
        if (button.Find(NameOfNumber(level)) is not { } number)
            return null;
        return new EventLevelButton(button.Require(PictureName), button.Require(ShadeName), number);
    }

    internal void SetPicture(string name) => Picture.Require<ImageView>().Sprite = name;

    internal void SetOutline(Color colour) => Number.Require<TextView>().OutlineColor = colour;

    /// <summary>Shows a level of an event that has been won or has just opened.</summary>
    internal static void Show(SceneObject button)
    {
        button.ShowPart(PictureName, true);
        button.ShowPart(NameOfNumber(button.NumberInName()), true);
    }

    /// <param name="place">The part of a level button with the stars.</param>
    /// <param name="count">0 to 3.</param>
    internal static void SetStars(SceneObject place, int count)
    {
        place.ShowPart("places", count > 0);
        for (var star = 1; star <= 3; star++)
            place.ShowPart($"star_{star}", star <= count);
    }

    /// <summary>
    /// Puts the parts of a season's button where they belong. The lock over a closed level is drawn at half the size of
    /// its image file.
    /// </summary>
    internal void ResetPlaces()
    {
        var placeOfShade = new Vector2(1, 5);
        Picture.AnchoredPosition = Vector2.Zero;
        if (Shade.Get<ImageView>() is { NativeSize: { } size } && Shade.Rect is { } rect)
            rect.SetSize(size / 2);
        Shade.AnchoredPosition = placeOfShade;
    }
}
