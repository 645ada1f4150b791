using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What can be done with one of the four hundred level buttons on the road's ground. In each block of levels the same
/// button stands for another level.
/// </summary>
internal static class RoadButton
{
    /// <summary>New players find a gift at this level, until they have passed it.</summary>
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
    /// Whether a part of a level button is to be seen. All are, but for gifts that were put there when the button stood
    /// for another level.
    /// </summary>
    internal static bool BelongsTo(SceneObject button, SceneObject part)
    {
        var level = button.NumberInName();
        if (part.Name == "FreeGiftBox")
            return UserProfile.LastUnlockedLevel <= FreeGiftLevel && level == FreeGiftLevel;
        if (part.Get<LevelGiftButton>() == null)
            return true;
        // The number in a gift's name is the level that has to be won for it. It stands on the next one.
        var wonLevel = part.NumberInName();
        return level == wonLevel + 1;
    }
}
