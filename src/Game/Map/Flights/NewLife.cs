using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map how a new life comes out of a box, and how its heart flies to the count of lives. The player has it
/// already.
/// </summary>
public sealed class NewLife : Component
{
    /// <summary>Seconds until the box is open, and in which the heart grows and shrinks again.</summary>
    private const float HeartDelay = 1.3f,
        HeartGrow = 1,
        HeartShrink = 0.5f;

    /// <summary>
    /// Seconds from the heart's start until it shrinks, and from then until it arrives, a little before it has its last
    /// size.
    /// </summary>
    private const float ShrinkDelay = 0.6f,
        ArrivalDelay = 0.2f;

    /// <summary>Size of the heart on its way, in a wide and in an upright window, and as it arrives.</summary>
    private const float WideHeartSize = 1,
        UprightHeartSize = 0.6f,
        LastHeartSize = 0.6f;

    [Names(NameOf.Sound)]
    public string LifeAddedSound = "";

    /// <summary>The input and the map's queue wait until <see cref="End"/>.</summary>
    private bool isRunning;

    public void Show() => StartRoutine(OpenBoxAndFly());

    /// <summary>The map may be left before the heart has landed.</summary>
    protected override void OnDisable()
    {
        if (isRunning)
            End();
    }

    private IEnumerator<Wait> OpenBoxAndFly()
    {
        isRunning = true;
        HeartsInFlight.Start();
        InputController.Instance.DisableInput();
        var box = RewardBoxWindow.Open();
        if (box != null)
            box.StartRoutine(new MapRewardBox(box).ShowBoxOfLife());
        yield return Wait.Seconds(HeartDelay);

        var header = Object.Require<MapScreen>().LifeHeader;
        if (header != null && ParticleSpawner.ParticlePool.Spawn("heart-animation-plus-2") is { } heart)
        {
            SendToHeader(heart, header);
            yield return Wait.Seconds(ShrinkDelay);
            heart.DoScale(new Vector3(LastHeartSize, LastHeartSize, 1), HeartShrink);
            yield return Wait.Seconds(ArrivalDelay);
            Land(heart);
        }

        // Also if no heart could fly: the header shows the new life.
        HeartsInFlight.LandAll();
        while (box != null)
            yield return Wait.Frame;
        End();
    }

    private static void SendToHeader(SceneObject heart, SceneObject header)
    {
        var size = OrientationDetector.IsLandscape ? WideHeartSize : UprightHeartSize;
        heart.Position = Vector3.Zero;
        heart.DoScale(new Vector3(size, size, 1), HeartGrow);
        // A little above the count, and in front of it.
        var target = header.Position + new Vector3(0, 0.1f, -50);
        heart.GetOrAdd<HeartFlight>().StartAnimation(heart.Position, target);
    }

    private void Land(SceneObject heart)
    {
        Object.PlaySound(LifeAddedSound);
        ParticleSpawner.ParticlePool.Spawn("life add 1", position: heart.Position - new Vector3(0, 0, 10));
        ParticleSpawner.ParticlePool.Despawn(heart);
    }

    /// <summary>
    /// Opens the input and the map's queue, which have waited for the heart. Without this they would wait for good.
    /// </summary>
    private void End()
    {
        isRunning = false;
        MapQueue.Release();
        HeartsInFlight.LandAll();
        if (InputController.HasInstance)
            InputController.Instance.EnableInput();
        if (MapController.Instance != null && Object.ActiveInTree)
            MapController.Instance.QueueRunner.ShowNext();
    }
}
