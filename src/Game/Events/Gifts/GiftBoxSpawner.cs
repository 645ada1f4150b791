using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes the gift boxes that stand on levels of the map, and lets new ones fall into their places.</summary>
internal static class GiftBoxSpawner
{
    /// <summary>
    /// The templates are called after the kind of box: LevelGiftBox_Wood, _Silver, _Gold and _ThemeReward. Their folder
    /// has a misspelt name.
    /// </summary>
    private const string Folder = "Prefabs/UIScreeens/",
        Template = "LevelGiftBox_";

    /// <summary>The name of a box on the map, such as "LevelGiftBox_Wood-11".</summary>
    /// <param name="level">The level that earns the box.</param>
    public static string NameOf(GiftBoxType kind, int level) => $"{Template}{kind}-{level}";

    /// <param name="level">The level that earns the box.</param>
    /// <param name="parent">What the box moves with.</param>
    public static SceneObject? Make(GiftBoxType kind, int level, SceneObject parent)
    {
        var box = TemplateParts.Spawn(Folder + Template + kind);
        if (box == null)
            return null;
        box.Name = NameOf(kind, level);
        if (box.Get<LevelGiftButton>() is { } button)
            button.Level = level;
        box.SetParent(parent, keepWorldTransform: false);
        return box;
    }

    /// <summary>Lets the box stand in its place from the start, without a fall.</summary>
    public static void PlayIdle(SceneObject box)
    {
        if (box.Get<MapGift>() is { } gift)
            gift.SetIdleAnimation();
    }

    /// <summary>Lets the box fall into its place from above the screen.</summary>
    public static void DropIn(SceneObject box)
    {
        const float height = 2500,
            delay = 0.1f,
            time = 0.5f;
        if (box.Get<MapGift>() is not { } gift)
            return;
        var end = box.LocalPosition.Y;
        box.LocalPosition = box.LocalPosition with { Y = end + height };
        box.DoLocalMoveY(end, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(gift.OnFallDownComplete);
    }
}
