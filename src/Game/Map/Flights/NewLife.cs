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
    private const float BoxTime = MapRewardBox.MapDelay + 0.8f;

    /// <summary>Seconds for which the heart flies until it begins to shrink, and from then until it arrives.</summary>
    private const float WayTime = HeartFlight.FlightTime - ArrivalTime,
        ArrivalTime = 0.2f;

    /// <summary>Seconds that the heart would need to grow and to shrink wholly. It has less time for each.</summary>
    private const float GrowTime = 1,
        ShrinkTime = 0.5f;

    /// <summary>
    /// Size to which the heart grows in a wide window and in an upright one, and to which it shrinks in the wide one.
    /// </summary>
    private const float WideSize = 1,
        UprightSize = 0.6f,
        LastSize = 0.6f;

    /// <summary>Where the heart arrives: a little above the count of lives, and in front of it.</summary>
    private static readonly Vector3 AboveCount = new(0, 0.1f, -50);

    /// <summary>The burst of the new life is drawn in front of the heart.</summary>
    private static readonly Vector3 InFront = new(0, 0, -10);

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
        ParticleSpawner.ParticlePool.Spawn("life add 1", position: heart.Position + InFront);
        ParticleSpawner.ParticlePool.Despawn(heart);
    }

    private static void SendToHeader(SceneObject heart, SceneObject header)
    {
        var size = OrientationDetector.IsLandscape ? WideSize : UprightSize;
        heart.Position = Vector3.Zero;
        // A heart that has flown before still has the size in which it arrived.
        heart.LocalScale = Vector3.Zero;
        heart.DoScale(new Vector3(size, size, 1), GrowTime);
        heart.GetOrAdd<HeartFlight>().StartAnimation(heart.Position, header.Position + AboveCount);
    }
}
