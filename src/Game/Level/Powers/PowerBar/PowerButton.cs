using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player sees on the button of a power in the bar: a lock, or a badge with the number that is left. While the
/// power is armed, or the player is reminded of it, rays turn behind it.
/// </summary>
internal static class PowerButton
{
    // Parts of the button in PowerButton.tpl. Of the three badges one is shown at most.
    private const string CountBadge = "power-count-bg",
        CountLabel = CountBadge + "/count",
        ShopBadge = "power-count-plus",
        ClipBadge = "img-Video",
        Lock = "power-lock",
        Picture = "power-img",
        Rays = "Image-rays",
        Dots = "Image-dots",
        PutBackSign = "put-back";

    private const float ShineTime = 0.2f;

    /// <summary>The rays turn by so many degrees in so many seconds, again and again.</summary>
    private const float RaysTurn = -1800,
        RaysTime = 10;

    /// <summary>Players who have none left get one for a clip.</summary>
    internal static bool OffersClip(SceneObject button) => button.Find(ClipBadge) is { ActiveSelf: true };

    internal static void ShowLock(SceneObject button, bool isUnlocked)
    {
        button.ShowPart(Lock, !isUnlocked);
        button.ShowPart(Picture, isUnlocked);
    }

    /// <param name="count">If it is 0, the badge says where to get more.</param>
    /// <param name="isFromClip">More come from a clip, and not from the shop.</param>
    internal static void ShowCount(SceneObject button, bool isUnlocked, int count, bool isFromClip)
    {
        ShowLock(button, isUnlocked);
        if (button.Find(CountLabel) is { } label)
            label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);

        var badgeIfEmpty = isFromClip ? ClipBadge : ShopBadge;
        var badge = count > 0 ? CountBadge : badgeIfEmpty;
        foreach (var one in (string[])[CountBadge, ShopBadge, ClipBadge])
            button.ShowPart(one, isUnlocked && one == badge);
    }

    /// <summary>Draws attention to a count that has changed.</summary>
    internal static void SparkleOnCount(SceneObject button)
    {
        if (button.Find(CountLabel) is { } label)
            Sparkle(label);
    }

    /// <summary>Does nothing if the part has been removed meanwhile.</summary>
    internal static void Sparkle(SceneObject part)
    {
        if (part != null)
            ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", part, part.Position);
    }

    /// <param name="canBeDisarmed">The button says that another tap puts the power back.</param>
    internal static void StartShining(SceneObject? button, bool canBeDisarmed = false)
    {
        if (button == null || button.Find(Rays) is not { } rays)
            return;
        button.ShowPart(Dots, true);
        button.ShowPart(PutBackSign, canBeDisarmed);
        Tween.Stop(rays);
        rays.FadeIn(ShineTime);
        rays.DoLocalRotate(RaysTurn, RaysTime, wholeTurn: true).SetEase(Ease.Linear).LoopForever();
    }

    internal static void StopShining(SceneObject? button)
    {
        if (button == null || button.Find(Rays) is not { } rays)
            return;
        button.ShowPart(Dots, false);
        button.ShowPart(PutBackSign, false);
        if (!rays.ActiveSelf)
            return;
        rays.GetOrAdd<GroupAlpha>()
            .DoFade(0, ShineTime)
            .OnComplete(() =>
            {
                Tween.Stop(rays);
                rays.SetActive(false);
            });
    }
}
