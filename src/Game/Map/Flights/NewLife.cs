using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map how a new life comes out of a box, and how its heart flies to the count of lives. The player has it
/// already. Whoever gives the life has held the map's queue, so that no window opens over the heart.
/// </summary>
public sealed class NewLife : Component
{
    /// <summary>Seconds until the box is open.</summary>
    private const float BoxTime = 1.3f;

    /// <summary>Seconds in which the heart grows on its way, and from its start until it shrinks again.</summary>
    private const float GrowTime = 1,
        WayTime = 0.6f;

    /// <summary>
    /// Seconds in which the heart shrinks at the end of its way, and after which it has arrived: it need not have its
    /// last size by then.
    /// </summary>
    private const float ShrinkTime = 0.5f,
        ArrivalTime = 0.2f;

    /// <summary>Size of the heart on its way in a wide window, in an upright one, and as it arrives.</summary>
    private const float WideSize = 1,
        UprightSize = 0.6f,
        LastSize = 0.6f;

    [Names(NameOf.Sound)]
    public string LifeAddedSound = "";

    public void Show() => StartRoutine(OpenBoxAndFly());

    private IEnumerator<Wait> OpenBoxAndFly()
    {
        HeartsInFlight.Start();
        InputController.Instance.DisableInput();
        try
        {
            var box = RewardBoxWindow.Open();
            if (box != null)
                box.StartRoutine(new MapRewardBox(box).ShowBoxOfLife());
            yield return Wait.Seconds(BoxTime);
            yield return StartRoutine(FlyHeart());
            HeartsInFlight.Land();
            while (box != null)
                yield return Wait.Frame;
        }
        finally
        {
            // Also if the map is left before the heart has landed.
            HeartsInFlight.LandAll();
            MapQueue.Release();
            if (InputController.HasInstance)
                InputController.Instance.EnableInput();
        }

        MapController.Instance!.QueueRunner.ShowNext();
    }

    private IEnumerator<Wait> FlyHeart()
    {
        var header = Object.Require<MapScreen>().LifeHeader;
        if (header == null || ParticleSpawner.ParticlePool.Spawn("heart-animation-plus-2") is not { } heart)
            yield break;
        SendToHeader(heart, header);
        yield return Wait.Seconds(WayTime);
        heart.DoScale(new Vector3(LastSize, LastSize, 1), ShrinkTime);
        yield return Wait.Seconds(ArrivalTime);

        Object.PlaySound(LifeAddedSound);
        ParticleSpawner.ParticlePool.Spawn("life add 1", position: heart.Position - new Vector3(0, 0, 10));
        ParticleSpawner.ParticlePool.Despawn(heart);
    }

    private static void SendToHeader(SceneObject heart, SceneObject header)
    {
        var size = OrientationDetector.IsLandscape ? WideSize : UprightSize;
        heart.Position = Vector3.Zero;
        heart.DoScale(new Vector3(size, size, 1), GrowTime);
        // A little above the count, and in front of it.
        var target = header.Position + new Vector3(0, 0.1f, -50);
        heart.GetOrAdd<HeartFlight>().StartAnimation(heart.Position, target);
    }
}
