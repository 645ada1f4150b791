using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What can be done with one of the four hundred level buttons on the road's ground. In each block of levels the same
/// button stands for another level.
/// </summary>
internal static class RoadButton
{
    /// <summary>A new player finds a gift at this level.</summary>
    private const int FreeGiftLevel = 4;

    /// <summary>Makes a button stand for another level. Gifts that stood on it for its old one disappear.</summary>
    internal static void SetLevel(SceneObject button, int level)
    {
        button.Name = $"Level-{level}";
        ShowNumber(button, level);
        foreach (var part in button.Children)
        {
            var isGift = part.Get<LevelGiftButton>() != null;
            if (!BelongsTo(button, part))
                part.SetActive(false);
            else if (isGift)
                part.SetActive(true);
        }
    }

    /// <summary>After the last level the ground goes on without buttons.</summary>
    internal static void ShowNumber(SceneObject button, int level)
    {
        var exists = level <= UserProfile.TotalLevels;
        button.Require<ImageView>().Enabled = exists;
        var text = button.Require("txt-level");
        text.Require<TextView>().Text = level.ToString(CultureInfo.InvariantCulture);
        text.LocalScale = new System.Numerics.Vector3(exists ? 1 : 0);
    }

    internal static void SetLook(SceneObject button, string picture, Color stroke)
    {
        button.Require<ImageView>().Sprite = picture;
        button.Require("txt-level").Require<TextView>().OutlineColor = stroke;
    }

    /// <summary>
    /// Whether a part of a level button is to be seen. Only gifts are not, if they are for another level. A gift for
    /// winning a level stands on the next one.
    /// </summary>
    internal static bool BelongsTo(SceneObject button, SceneObject part)
    {
        if (part.Name == "FreeGiftBox")
            return UserProfile.LastUnlockedLevel <= FreeGiftLevel && button.NumberInName() == FreeGiftLevel;
        var isGift = part.Get<LevelGiftButton>() != null;
        return !isGift || button.NumberInName() == part.NumberInName() + 1;
    }
}
