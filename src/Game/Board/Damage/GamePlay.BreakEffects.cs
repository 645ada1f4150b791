using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is seen and heard when covers break, and the small steps that all of damage shares.</summary>
public partial class GamePlay
{
    /// <summary>Effects at a cell stand at this depth, before everything on the board.</summary>
    private const float EffectDepth = -5;

    private const int BoardLayer = 8;

    /// <summary>For what flies or opens above the board.</summary>
    internal const int FlightLayer = 9;

    [PerStep]
    public bool webBlastLowDone, webBlastHighDone, wallnutBreakFullDone, wallnutBreakHalfDone;

    // ---- Stones ----

    /// <summary>The break of a stone: one of its layers, the whole plate, or a wafer of three layers.</summary>
    public IEnumerator<Wait> WallNutDestroyCall(BlockManager b, bool full, bool isTripleLayer, bool isMegaBlast)
    {
        PlayStoneBreak(full, isTripleLayer);
        yield return Wait.Frame;
        var cover = b._BlockOuterSprite;
        if (cover != null) cover.Object.LocalAngle = 0;
        if (isTripleLayer)
        {
            EffectAt(b, "wafer_ThreeLater");
        }
        else if (full)
        {
            HideCover(b);
            EffectAt(b, isMegaBlast ? "megaBlast-double_layer" : "double layer plate");
        }
        else
        {
            ShowCover(b, isMegaBlast ? "MegaBlast1" : "Health_4");
            EffectAt(b, isMegaBlast ? "megaBlast-single_layer" : "4_layer_chocolate");
        }
    }

    /// <summary>Whole breaks sound once in a cascade step, and so do half ones.</summary>
    private void PlayStoneBreak(bool full, bool isTripleLayer)
    {
        if (full || isTripleLayer)
        {
            if (wallnutBreakFullDone) return;
            wallnutBreakFullDone = true;
            StartClip(isTripleLayer ? GamePlaySounds.instance.wallnutBreakThreeLayer : getSound("CakeDishSounds", "CakeDishBreak"));
            return;
        }

        if (wallnutBreakHalfDone) return;
        wallnutBreakHalfDone = true;
        StartClip(getSound("CakeDishSounds", "CakeBreak"));
    }

    // ---- Later effects ----

    public IEnumerator<Wait> delayChangeLayer(SceneObject candySmall)
    {
        yield return Wait.Seconds(0.5f);
        if (candySmall != null) candySmall.SetLayer(FlightLayer, withChildren: true);
    }

    public IEnumerator<Wait> resetLayer(SceneObject objToReset, bool shouldResetRecursively)
    {
        yield return Wait.Seconds(0.5f);
        if (objToReset != null) objToReset.SetLayer(BoardLayer, shouldResetRecursively);
    }

    // ---- Shared steps ----

    /// <summary>An effect at a cell, before everything on the board.</summary>
    internal static SceneObject? EffectAt(BlockManager cell, string name) =>
        ParticleSpawner.ParticlePool.Spawn(name, position: cell._Block.Position with { Z = EffectDepth });

    /// <summary>An effect a little before a cell.</summary>
    internal static SceneObject? EffectOver(BlockManager cell, string name, float above) =>
        ParticleSpawner.ParticlePool.Spawn(name, position: cell._Block.Position with { Z = cell._Block.Position.Z - above });

    /// <summary>Shows an effect a little in front of a sweet. The effect follows the sweet when it falls or is swapped.</summary>
    internal static void AttachEffect(SceneObject candy, string name, float above) =>
        ParticleSpawner.ParticlePool.SpawnFollowing(candy, name, new Vector3(0, 0, -above));

    /// <summary>A part of an object that outlives it: its burst.</summary>
    private void LeaveBurst(SceneObject candy, string part, float above)
    {
        var burst = candy.Part(part);
        if (burst == null) return;
        burst.SetParent(Object);
        burst.Position = candy.Position - new Vector3(0, 0, above);
        burst.SetActive(true);
        Destroy(burst, 3);
    }

    /// <summary>One hit less is left: what was hit gives way, and ticks.</summary>
    private void TickOff(SceneObject? look)
    {
        if (look == null) return;
        Tween.PunchScale(look, new TweenArgs { X = 0.22f, Y = -0.2f, Time = 0.4f });
        StartClip(getSound("HoneyBeeSounds", "bee_jar_count_decrease"), limit: true);
    }

    internal void StartClip(string? clip, float delay = 0, bool limit = false) => StartRoutine(PlayClip(clip, delay, limit));

    private void AddPoints(int points) => AddScore(points, Vector3.Zero);

    internal void AddPoints(int points, BlockManager cell) => AddScore(points, cell._Block.Position);

    internal static void Shake(SceneObject shaken, float time, int vibrato) =>
        shaken.DoShakePosition(time, new Vector3(0.2f, 0, 0), vibrato, 90);

    internal static void ShowCover(BlockManager cell, string picture) => ShowLayer(cell._BlockOuterSprite, picture);

    /// <summary>Shows the jelly of a cell; none hides it.</summary>
    internal static void ShowJelly(BlockManager cell, string? picture) => ShowLayer(cell._BlockInnerSprite, picture);

    internal static void HideCover(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite;
        if (cover == null) return;
        cover.Object.LocalAngle = 0;
        cover.Object.SetActive(false);
    }

    private static void ShowLayer(sp2dSprite? layer, string? picture)
    {
        if (layer == null) return;
        if (picture is not null) layer.SetSprite(picture);
        layer.Object.SetActive(picture is not null);
    }

    internal static void SetPicture(SceneObject? owner, string picture)
    {
        var sprite = owner == null ? null : owner.Get<sp2dSprite>();
        if (sprite != null) sprite.SetSprite(picture);
    }

    internal static void Trigger(SceneObject? owner, string child, string name)
    {
        var found = owner == null ? null : owner.Find(child);
        var animator = found == null ? null : found.Get<StateAnimator>();
        if (animator != null) animator.SetTrigger(name);
    }
}
