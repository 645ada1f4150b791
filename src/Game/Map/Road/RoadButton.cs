using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What can be done with one of the four hundred level buttons on the road's ground. In each block of levels the same
/// button stands for another level.
/// </summary>
internal static class RoadButton
{
    /// <summary>
    /// Makes a button stand for another level. Gift boxes stay on the button, and are seen only while it stands for
    /// theirs.
    /// </summary>
    internal static void SetLevel(SceneObject button, int level)
    {
        // NumberInName reads from this which level the button stands for.
        button.Name = $"Level-{level}";
        ShowNumber(button, level);
        foreach (var part in button.Children)
            if (part.Get<LevelGiftButton>() is { } gift)
                part.SetActive(gift.StandsOn(level));
    }

    /// <summary>Whether a part of a button is to be seen: all are, but for gift boxes of other levels.</summary>
    internal static bool IsVisible(SceneObject button, SceneObject part) =>
        part.Get<LevelGiftButton>() is not { } gift || gift.StandsOn(button.NumberInName());

    /// <summary>After the last level the ground goes on without buttons.</summary>
    internal static void ShowNumber(SceneObject button, int level)
    {
        var exists = level <= UserProfile.TotalLevels;
        button.Require<ImageView>().Enabled = exists;
        var number = button.Require("txt-level").Require<TextView>();
        number.Enabled = exists;
        number.Text = level.ToString(CultureInfo.InvariantCulture);
    }

    internal static void SetLook(SceneObject button, string picture, Color stroke)
    {
        button.Require<ImageView>().Sprite = picture;
        button.Require("txt-level").Require<TextView>().OutlineColor = stroke;
    }
}
